/*
 * Turns the server's arena replies into the objects that hold the opponents, the player's defence,
 * the reward times and the ranking. SetPvpData takes the main reply: reward times first, then
 * opponents and defence, and the ready flag last. The getters for presets give empty values as
 * long as no presets are there.
 */
#include "state/ranking/PvpInfo.h"

#include "combat/units/AIModule.h"
#include "core/TimerManager.h"
#include "state/heroes/SarnInfo.h"
#include "state/ranking/PvPTeam.h"
#include "state/ranking/PvpBattleData.h"
#include "state/ranking/RankData.h"
#include "tables/BaseTable.h"

#include <boost/json/value.hpp>

// Both sides and the reward times exist from the start, so GetRankReward and IsSupporter can
// follow these pointers without a check.
PvpInfo::PvpInfo()
    : MyTeam(std::make_shared<PvPTeam>()),
      EnemyTeam(std::make_shared<PvPTeam>()),
      _rankReward(std::make_unique<RankReward>()) {}

// Defined here because destroying the unique_ptr needs the full RankReward, which the header only
// declares.
PvpInfo::~PvpInfo() = default;

void PvpInfo::SetPvpData(JToken token) {
    if (!token) return;
    SetReward(token);
    ReadSection("pvp list", token, [&] {
        const ServerMap result(token);
        result.Read("UR", ReceivedTierRewards);
        // A reply without the list of opponents leaves the earlier BattleData in place.
        if (result.Map("battleList")["C"]) ReadOpponents(result);
        if (const auto config = result.Map("defenceConfig"))
            UserDefenceConfig = std::make_shared<PvpConfig>(PvpConfig::From(config.Token()));
        // Comes last, so an exception while reading doesn't mark the data as ready.
        IsInit = true;
    });
}

void PvpInfo::ReadOpponents(const ServerMap& result) {
    const auto list = result.Map("battleList");
    std::vector<PvpConfig> configs;
    if (const auto* opponents = ExtensionMethod::L_JArray(list["C"]))
        for (const auto& opponent : *opponents)
            configs.push_back(PvpConfig::From(ServerMap::Of(&opponent).Token()));
    std::vector<RankData> ranks;
    if (const JToken entries = result["rankDatas"]; entries && entries->is_array())
        for (const auto& entry : entries->get_array()) ranks.emplace_back(&entry);
    auto states = ExtensionMethod::IntsOf(list["S"]);
    if (DateTime refresh; list.Read("RT", refresh))
        TimerManager::Instance()->StartStopwatchEvent(TimerKey::PvpBattleTimer, refresh, {});

    // The profiles decide the length. With three profiles and two ranks, the third opponent gets
    // an empty rank entry; surplus entries are cut. Missing states become 0, which is NotFought.
    // This has to happen before configs is moved away.
    ranks.resize(configs.size());
    states.resize(configs.size());
    // Makes a new object instead of refilling the old one, so whoever still holds the old pointer
    // keeps a consistent list.
    BattleData = std::make_shared<PvpBattleData>();
    BattleData->Init(std::move(configs), std::move(ranks), std::move(states));
}

void PvpInfo::SetReward(JToken token) {
    ReadSection("pvp rewards", token, [&] {
        const ServerMap result(token);
        result.Read("daily", _rankReward->Daily);
        result.Read("weekly", _rankReward->Weekly);
        result.Read("season", _rankReward->Season);
    });
}

void PvpInfo::SetRankingConfigs(std::vector<PvpConfig> ranks) {
    constexpr int secondsUntilStale = 1800;
    _rankConfigs = std::move(ranks);
    TimerManager::Instance()->StartStopwatchEvent(TimerKey::PvpRankingTimer, secondsUntilStale, {});
}

void PvpInfo::SetRankingRankDatas(std::vector<RankData> rankDatas) { _rankDatas = std::move(rankDatas); }

int PvpInfo::GetOffencePreset() const { return OffenceData ? OffenceData->Index : 0; }

std::vector<std::vector<std::string>> PvpInfo::GetOffenceTeams() const {
    if (!OffenceData) return {};
    return OffenceData->Teams;
}

std::vector<std::vector<int>> PvpInfo::GetOffencePositions() const {
    if (!OffenceData) return {};
    return OffenceData->Positions;
}

// The list is a temporary copy, so the team is returned by value.
std::vector<std::string> PvpInfo::GetOffenceTeam(int index) const { return ItemAt(GetOffenceTeams(), index); }
std::vector<int> PvpInfo::GetOffencePosition(int index) const { return ItemAt(GetOffencePositions(), index); }

bool PvpInfo::IsSupporter(const AIModule& unit) const {
    const auto& supporter = (unit.IsPvPEnemy ? EnemyTeam : MyTeam)->SupporterInfo;
    // Compares ids, not objects, and a side without a supporter gives false.
    return supporter && supporter->Tid == unit.TableKey();
}
