/*
 * Keeps a display-ordered list of the draws and answers questions about single draws straight from
 * the rows.
 */
#include "tables/items/Draw_Table.h"

#include "engine/base/Sort.h"

void Draw_Table::UpdateData() {
    for (const auto& row : DataArray()) _sorted.push_back(&row);
    // A stable sort keeps draws with the same draw_list_order in table order.
    StableSort(_sorted, [](const auto* a, const auto* b) { return a->draw_list_order < b->draw_list_order; });
}

std::string Draw_Table::GetRewardTypeByGroupId(std::string_view groupId) const {
    return OrEmpty(FirstWith(&Draw_TableData::draw_reward_group_id, groupId)).draw_reward_type;
}

// An unknown tid gives an empty list. Otherwise the counts become running totals: columns of 10,
// 20 and 30 come back as 10, 30 and 60.
std::vector<DrawPointReward> Draw_Table::GetPointRewardList(std::string_view tid) const {
    const auto* row = TryGetData(tid);
    if (!row) return {};
// The step is pasted into the field names, so it needs its leading zero: 01 reads draw_count_01.
#define DRAW_POINT(row, step)                                                            \
    {row->draw_count_##step, row->draw_count_reward_##step, row->draw_count_icon_##step, \
     row->draw_count_value_##step},
    std::vector<DrawPointReward> rewards = {
        FOR_EACH(DRAW_POINT, row, 01, 02, 03, 04, 05, 06, 07, 08, 09, 10)};
#undef DRAW_POINT
    // The columns count from the reward before.
    for (std::size_t i = 1; i < rewards.size(); ++i) rewards[i].NeedCount += rewards[i - 1].NeedCount;
    return rewards;
}
