#pragma once

#include "engine/base/DateTime.h"
#include "engine/base/Fields.h"
#include "state/ranking/RankData.h"

#include <cstdint>
#include <string>
#include <vector>

struct PvP_Tier_TableData;

// A player of the arena and the team that defends him.
struct PvpConfig {
    std::string Name;
    std::string Icon;
    std::string Frame;
    std::string Nation;
    std::string ClanName;
    int CombatPower = 0;
    std::vector<std::string> Team;
    std::vector<int> Levels;
    std::vector<int> Positions;
    std::vector<int> Cards;
    FIELDS(PvpConfig, Name, Icon, Frame, Nation, ClanName, CombatPower, Team, Levels, Positions, Cards)

    // From the server's map; one without a name gives an empty record.
    static PvpConfig From(JToken token);
    // The player as he is now, with a team of his own heroes.
    static PvpConfig OfPlayer(const std::vector<std::string>& team, const std::vector<int>& positions);
};

// The opponents that the player can attack, in parallel lists. Reading past their end gives empty values.
class PvpBattleData {
public:
    static constexpr int NotFought = 0, Won = 1, Lost = 2;

    std::vector<PvpConfig> Configs;
    std::vector<RankData> RankDatas;
    std::vector<int> States;
    std::vector<const PvP_Tier_TableData*> TierDatas;  // none where the tier is unknown
    bool IsChangedCombatPower = false;                 // by the last update

    void Init(std::vector<PvpConfig> configs, std::vector<RankData> rankDatas, std::vector<int> states);
    // Replaces one opponent; his tier row stays.
    void UpdateData(PvpConfig config, RankData rankData, int state, int index);
    // The place of an opponent; 0 also when he is not listed.
    int GetIndex(const std::string& publicKey) const;
    void SetState(int index, int state);

    const PvpConfig& GetConfig(int index) const;
    const RankData& GetRankData(int index) const;
    int GetState(int index) const;
    const PvP_Tier_TableData* GetTierData(int index) const;
    int GetScore(int index) const { return GetRankData(index).Score; }
    int GetRank(int index) const { return GetRankData(index).Rank; }
    const std::string& GetPublicKey(int index) const { return GetRankData(index).PublicKey; }
    const std::string& GetTier(int index) const { return GetRankData(index).Tier; }
    const std::string& GetMainChar(int index) const { return GetConfig(index).Icon; }
    const std::string& GetName(int index) const { return GetConfig(index).Name; }
    int GetCombatPower(int index) const { return GetConfig(index).CombatPower; }
    const std::vector<std::string>& GetTeam(int index) const { return GetConfig(index).Team; }
    const std::vector<int>& GetPositions(int index) const { return GetConfig(index).Positions; }
};

// Those who have attacked the player. The state of each is that of the player's revenge.
class PvpDefenceList : public PvpBattleData {
public:
    std::vector<int> Results;                // not 0: the defence held
    std::vector<std::int64_t> ExpiredTimes;  // ticks of the server's clock

    int GetResult(int index) const;
    std::int64_t GetExpiredTime(int index) const;
    // Negative once it is over.
    TimeSpan GetRemainTime(int index) const;
};

// The player's presets for attacking.
struct PvpOffenceData {
    std::vector<std::vector<std::string>> Teams{3, std::vector<std::string>(5)};
    std::vector<std::vector<int>> Positions{3, std::vector<int>(4, -1)};
    int Index = 0;  // the chosen one
    FIELDS(PvpOffenceData, Teams, Positions, Index)

    const std::vector<std::string>& GetTeam() const;
    const std::vector<int>& GetPositon() const;
};

// When the arena's rewards for a rank are next due.
struct RankReward {
    DateTime Daily;
    DateTime Weekly;
    DateTime Season;
};
