/*
 * Packs the ten numbered star steps of each whole-chapter row into two lists, filed by chapter and
 * difficulty.
 */
#include "tables/battle/Stage_Star_Table.h"

void Stage_Star_Table::UpdateData() {
    for (const auto& row : DataArray()) {
        if (row.stage_id != 0) continue;
        StarInfo info{row.tid, {}, {}};
        // The lists are read by the same index, which relies on each step having both a count and
        // a reward, or neither.
        const auto add = [&](int stars, const std::string& reward) {
            if (stars > 0) info.StarCounts.push_back(stars);
            if (!reward.empty()) info.StarRewards.push_back(reward);
        };
#define ADD_STAR_REWARD(row, step) \
    add(row.stage_clear_mission_position_##step, row.stage_clear_reward_id_##step);
        FOR_EACH(ADD_STAR_REWARD, row, 01, 02, 03, 04, 05, 06, 07, 08, 09, 10)
#undef ADD_STAR_REWARD
        _chapters[row.theme_id].Add(row.level_difficulty, std::move(info));
    }
}
