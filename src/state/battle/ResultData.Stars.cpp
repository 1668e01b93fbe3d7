/*
 * Rates a finished battle: the play time comes from the clock, and the stage's missions are
 * checked against it, the deaths and the outcome.
 */
#include "state/battle/ResultData.h"

#include "engine/base/Numbers.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Mission_Table.h"
#include "tables/battle/Stage_Table.h"

// A clock that counts down from 10:00 shows 08:29 after 90.5 seconds, so these are 91.
int ResultData::PlaySeconds() const {
    const auto* stage = TableManager::Instance()->Stage_Table().TryGetData(StageTid);
    const int clock = SaturatingCast(RemainTime);
    // limit_time is in milliseconds: 600000 / 1000 - 509 = 91.
    return stage && stage->limit_time > 0 ? stage->limit_time / 1000 - clock : clock;
}

std::vector<int> ResultData::GetAchieveStarCount(int deathCount) const {
    const TableManager& tables = *TableManager::Instance();
    const auto* stage = tables.Stage_Table().TryGetData(StageTid);
    if (!stage || !tables.Stage_Mission_Table().CheckHaveMission(stage->stage_mission)) return {0, 0, 0};

    const int elapsed = PlaySeconds();
    std::vector<int> stars;
    for (const auto [type, value] : tables.Stage_Mission_Table().GetStageMissionList(stage->stage_mission)) {
        using enum Consts::STAGE_CLEAR_MISSION_TYPE;
        // With a value of 1, die is met only without a death, while time_limit still accepts the
        // exact second: 91 passes a limit of 91.
        stars.push_back((type == die && deathCount < value) || (type == time_limit && elapsed <= value) ||
                        (type == clear && ResultType == ResultType::Victory));
    }
    return stars;
}

void PvPResultInfo::SetMvp(const std::string& heroTid) {
    MvpTid = heroTid;
    // Drops the id's first two characters; the min keeps substr from throwing on an id shorter
    // than that.
    IllustKey = "myeongbu_illust" + heroTid.substr(std::min<std::size_t>(2, heroTid.size()));
}
