/*
 * Finds a ranked boss in the tables that belong to his leaderboard. InStage turns a stage into a
 * leaderboard and a tid and then ends in Find, so both follow one rule: without a row, or without
 * that row's stage, there is no boss. That is what keeps Stage from being null in the bosses they
 * return.
 */
#include "screens/contents/ranked/RankedBoss.h"

#include "state/Shorthands.h"
#include "state/helpers/ContentHelpers.h"
#include "state/ranking/BossInfo.h"
#include "tables/battle/Stage_Table.h"
#include "ui/cells/RankedTables.h"

using namespace shorthands;
using Consts::LEADERBOARDID;

std::optional<RankedBoss> RankedBoss::Find(LEADERBOARDID id, const std::string& tid) {
    return WithRankedTables(
        id, [&](const auto& bosses, const auto&, const auto&) -> std::optional<RankedBoss> {
            const auto* row = bosses.TryGetData(tid);
            const Stage_TableData* stage = row ? Tables().Stage_Table().TryGetData(row->stage_tid) : nullptr;
            if (!stage) return std::nullopt;
            return RankedBoss{id, tid, stage, row->boss_bg, row->level_difficulty};
        });
}

std::optional<RankedBoss> RankedBoss::InStage(const Stage_TableData& stage) {
    const LEADERBOARDID id = ExtensionMethod::ToLeaderboardId(stage.contents_type_id);
    // Stages of other contents are turned away before the ranked tables are searched.
    if (id != LEADERBOARDID::Total && id != LEADERBOARDID::Challenge && id != LEADERBOARDID::Trial)
        return std::nullopt;
    return Find(id, WithRankedTables(id, [&](const auto& bosses, const auto&, const auto&) {
                    return bosses.GetTid(stage.tid);
                }));
}

std::vector<std::string> RankedBoss::Skills() const {
    // The raid's table has no such column; its bosses are looked up among those of the trial.
    return Id == LEADERBOARDID::Challenge ? Tables().Challenge_Table().GetBossSkillList(Tid)
                                          : Tables().Trial_Table().GetBossSkillList(Tid);
}

// The tid of the run is not compared with this boss, so while a raid is open this holds for every
// raid boss.
bool RankedBoss::HasOpenRun() const { return Id == LEADERBOARDID::Total && !Player().TotalInfo.Tid.empty(); }
