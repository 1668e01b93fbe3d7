#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "state/ranking/PvpBattleData.h"
#include "state/ranking/RankData.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

class SarnInfo;

// One side of a battle in the arena: its heroes, where they stand, and whose they are. The supporter comes in
// when the side loses its first hero.
class PvPTeam {
public:
    using Heroes = OrderedMap<int, std::shared_ptr<SarnInfo>>;
    static constexpr int SupporterPosition = 12;

    // The heroes of a team that a scene makes up, and their level.
    std::vector<std::string> _sarnTids;
    int _level = 1;
    FIELDS(PvPTeam, _sarnTids, _level)

    std::vector<std::string> Teams;  // by slot; an empty one has no id
    std::vector<int> Positions;      // by slot: the cell of the formation board
    // By slot, without the supporter's; an empty slot may have an entry without a hero. None until it is set.
    std::optional<Heroes> SarnInfos;
    std::shared_ptr<SarnInfo> SupporterInfo;
    std::string Name;
    std::string Publickey;
    int CombatPower = 0;
    std::optional<PvpConfig> Config;
    std::optional<::RankData> RankData;

    void SetConfig(const PvpConfig& config, const ::RankData& rankData);
    void SetTeam(Heroes sarnInfos, std::shared_ptr<SarnInfo> support, std::vector<std::string> teams,
                 std::vector<int> positions, int combatPower);
    // Fills it with the made-up heroes. The fifth is the supporter, except on lines, where there is none.
    void SetupDummy(bool isLine);

    // As they are shown: what is unknown is empty, or a dash.
    std::string GetName() const { return Config ? Config->Name : std::string(); }
    std::string GetNation() const { return Config ? Config->Nation : std::string(); }
    std::string GetClanName() const { return Config && !Config->ClanName.empty() ? Config->ClanName : "-"; }
    std::string GetTier() const { return RankData ? RankData->Tier : std::string(); }
    std::string GetRank() const { return IsRanked() ? std::to_string(RankData->Rank) : "-"; }
    int GetScore() const { return IsRanked() ? RankData->Score : 0; }

    // The supporter's slot, or -1.
    int GetSupportIndex() const;
    bool IsAllEmpty() const;
    // The player's own heroes count as they are in the roster now.
    int GetCombatPower(bool isEnemy) const;

private:
    bool IsRanked() const { return RankData && RankData->Rank != 0; }
    std::vector<const SarnInfo*> EntriesAndSupporter() const;
};
