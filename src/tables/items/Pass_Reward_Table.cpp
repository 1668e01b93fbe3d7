/*
 * Groups the level rows by pass and sorts each group by pass_lv, because GetDataByLevel reads
 * level 3 from index 2 and so needs levels 1, 2, 3 without gaps.
 */
#include "tables/items/Pass_Reward_Table.h"

#include "engine/base/Sort.h"

void Pass_Reward_Table::UpdateData() {
    _groups = GroupBy(DataArray(), &Pass_Reward_TableData::group_id);
    for (auto& [groupId, rows] : _groups)
        StableSort(rows, [](const auto* a, const auto* b) { return a->pass_lv < b->pass_lv; });
}

std::vector<std::string> Pass_Reward_Table::GetTidListByGroupId(std::string_view groupId) const {
    return ColumnOf(GetDatasByGroupId(groupId), &Pass_Reward_TableData::tid);
}
