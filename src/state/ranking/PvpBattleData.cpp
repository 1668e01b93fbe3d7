/*
 * Builds arena profiles and keeps the list of opponents, whose profiles, ranks, states and tier
 * rows belong together by index. Init sets all four lists, and UpdateData later swaps the entries
 * of a single opponent. Writes outside a list are dropped and reads go through ItemAt, so callers
 * can pass an index without checking it first.
 */
#include "state/ranking/PvpBattleData.h"

#include "core/TimeHelpers.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/clan/ClanConfig.h"
#include "state/clan/ClanInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/ranking/RankerConfigs.h"
#include "tables/PlainTables.h"

using namespace shorthands;

namespace {

// The signed size lets a negative index compare correctly. For three items, -1 and 3 both leave
// the list as it is.
template <class T>
void ReplaceAt(std::vector<T>& items, int index, T item) {
    if (index >= 0 && index < std::ssize(items)) items[index] = std::move(item);
}

}  // namespace

PvpConfig PvpConfig::From(JToken token) {
    PvpConfig config;
    const ServerMap entry(token);
    // Without a name the team fields aren't read at all.
    if (!ReadRanker(entry, config)) return config;
    entry.Read("CP", config.CombatPower);
    entry.Read("T", config.Team);
    entry.Read("LS", config.Levels);
    entry.Read("P", config.Positions);
    entry.Read("C", config.Cards);
    return config;
}

PvpConfig PvpConfig::OfPlayer(const std::vector<std::string>& team, const std::vector<int>& positions) {
    const AccountInfo& account = Player().AccountInfo;
    const auto member = Player().ClanInfo.GetUserClanConfig();
    PvpConfig config{.Name = account.Name,
                     .Icon = account.IconTid(),
                     .Frame = account.LineTid(),
                     .Nation = account.Nation,
                     .ClanName = member ? member->ClanName : std::string(),
                     .Team = team,
                     .Positions = positions};
    // Adds one level for each id, so Levels stays parallel to the team. An id that isn't in the
    // roster gets level 0 and adds no power.
    for (const std::string& tid : team) {
        const auto hero = Player().CharacterInfo.GetSarn(tid);
        config.CombatPower += hero ? hero->GetTotalCombatPower() : 0;
        config.Levels.push_back(hero ? hero->Level : 0);
    }
    return config;
}

void PvpBattleData::Init(std::vector<PvpConfig> configs, std::vector<RankData> rankDatas,
                         std::vector<int> states) {
    Configs = std::move(configs);
    RankDatas = std::move(rankDatas);
    States = std::move(states);
    TierDatas.clear();
    // GetTier reads RankDatas, so the lists must be in place before this loop. The row is looked
    // up once here and then kept by index.
    for (int i = 0; i < std::ssize(Configs); ++i)
        TierDatas.push_back(Tables().PvP_Tier_Table().TryGetData(GetTier(i)));
}

void PvpBattleData::UpdateData(PvpConfig config, RankData rankData, int state, int index) {
    // Must come before the replacement, or the new power would be compared with itself. Going from
    // 5000 to 5200 sets the flag, and a further update with 5200 clears it.
    IsChangedCombatPower = GetCombatPower(index) != config.CombatPower;
    ReplaceAt(Configs, index, std::move(config));
    ReplaceAt(RankDatas, index, std::move(rankData));
    SetState(index, state);
}

int PvpBattleData::GetIndex(const std::string& publicKey) const {
    // Counts along Configs but takes the key from RankDatas, as both share the index. Of equal
    // keys the first wins.
    for (int i = 0; i < std::ssize(Configs); ++i)
        if (GetPublicKey(i) == publicKey) return i;
    return 0;
}

void PvpBattleData::SetState(int index, int state) { ReplaceAt(States, index, state); }
// The reference is not a copy: don't keep it across Init, which replaces the whole list.
const PvpConfig& PvpBattleData::GetConfig(int index) const { return ItemAt(Configs, index); }
const RankData& PvpBattleData::GetRankData(int index) const { return ItemAt(RankDatas, index); }
int PvpBattleData::GetState(int index) const { return ItemAt(States, index); }
const PvP_Tier_TableData* PvpBattleData::GetTierData(int index) const { return ItemAt(TierDatas, index); }

int PvpDefenceList::GetResult(int index) const { return ItemAt(Results, index); }
std::int64_t PvpDefenceList::GetExpiredTime(int index) const { return ItemAt(ExpiredTimes, index); }

TimeSpan PvpDefenceList::GetRemainTime(int index) const {
    return ExtensionMethod::GetRemainTime(DateTime(GetExpiredTime(index)));
}

// Index picks from both preset lists, so a team and its positions must stand at the same place in
// them.
const std::vector<std::string>& PvpOffenceData::GetTeam() const { return ItemAt(Teams, Index); }
const std::vector<int>& PvpOffenceData::GetPositon() const { return ItemAt(Positions, Index); }
