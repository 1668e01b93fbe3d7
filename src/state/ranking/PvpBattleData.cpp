#include "state/ranking/PvpBattleData.h"

#include "core/TimeHelpers.h"
#include "state/ranking/RankerConfigs.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"

namespace {

template <class T>
void ReplaceAt(std::vector<T>& items, int index, T item) {
    if (index >= 0 && index < std::ssize(items)) items[index] = std::move(item);
}

}  // namespace

PvpConfig PvpConfig::From(JToken token) {
    PvpConfig config;
    const ServerMap entry(token);
    if (!ReadRanker(entry, config)) return config;
    entry.Read("CP", config.CombatPower);
    entry.Read("T", config.Team);
    entry.Read("LS", config.Levels);
    entry.Read("P", config.Positions);
    entry.Read("C", config.Cards);
    return config;
}

void PvpBattleData::Init(std::vector<PvpConfig> configs, std::vector<RankData> rankDatas,
                         std::vector<int> states) {
    Configs = std::move(configs);
    RankDatas = std::move(rankDatas);
    States = std::move(states);
    TierDatas.clear();
    for (int i = 0; i < std::ssize(Configs); ++i)
        TierDatas.push_back(TableManager::Instance()->PvP_Tier_Table().TryGetData(GetTier(i)));
}

void PvpBattleData::UpdateData(PvpConfig config, RankData rankData, int state, int index) {
    IsChangedCombatPower = GetCombatPower(index) != config.CombatPower;
    ReplaceAt(Configs, index, std::move(config));
    ReplaceAt(RankDatas, index, std::move(rankData));
    SetState(index, state);
}

int PvpBattleData::GetIndex(const std::string& publicKey) const {
    for (int i = 0; i < std::ssize(Configs); ++i)
        if (GetPublicKey(i) == publicKey) return i;
    return 0;
}

void PvpBattleData::SetState(int index, int state) { ReplaceAt(States, index, state); }
const PvpConfig& PvpBattleData::GetConfig(int index) const { return ItemAt(Configs, index); }
const RankData& PvpBattleData::GetRankData(int index) const { return ItemAt(RankDatas, index); }
int PvpBattleData::GetState(int index) const { return ItemAt(States, index); }
const PvP_Tier_TableData* PvpBattleData::GetTierData(int index) const { return ItemAt(TierDatas, index); }

int PvpDefenceList::GetResult(int index) const { return ItemAt(Results, index); }
std::int64_t PvpDefenceList::GetExpiredTime(int index) const { return ItemAt(ExpiredTimes, index); }

TimeSpan PvpDefenceList::GetRemainTime(int index) const {
    return ExtensionMethod::GetRemainTime(DateTime(GetExpiredTime(index)));
}

const std::vector<std::string>& PvpOffenceData::GetTeam() const { return ItemAt(Teams, Index); }
const std::vector<int>& PvpOffenceData::GetPositon() const { return ItemAt(Positions, Index); }
