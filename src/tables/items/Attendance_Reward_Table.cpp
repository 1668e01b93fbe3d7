/*
 * Groups the daily rewards by board group and puts each group in the order of its days.
 */
#include "tables/items/Attendance_Reward_Table.h"

#include "engine/base/Sort.h"

void Attendance_Reward_Table::UpdateData() {
    _groups = GroupBy(DataArray(), &Attendance_Reward_TableData::group_id);
    // Callers read the list day by day, so the order of the sheet must not matter.
    for (auto& [group, days] : _groups)
        StableSort(days,
                   [](const auto* a, const auto* b) { return a->attendance_date < b->attendance_date; });
}
