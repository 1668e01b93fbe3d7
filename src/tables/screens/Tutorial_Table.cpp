/*
 * Prepares each tutorial's steps in playing order, so that `IsFirst` only compares with the first
 * tid.
 */
#include "tables/screens/Tutorial_Table.h"

#include "engine/base/Sort.h"

void Tutorial_Table::UpdateData() {
    for (auto& [groupId, steps] : GroupBy(DataArray(), &Tutorial_TableData::group_id)) {
        // Read before the sort: the group's first row decides here, not the one with the lowest
        // `group_order`.
        if (steps.front()->out_tutorial_type == 0) _normalTutorials.push_back(groupId);
        auto sorted = steps;
        StableSort(sorted, [](const auto* a, const auto* b) { return a->group_order < b->group_order; });
        _tutorials.Set(groupId, ColumnOf(sorted, &Tutorial_TableData::tid));
    }
}

bool Tutorial_Table::IsFirst(std::string_view tid) const {
    const auto* row = TryGetData(tid);
    return row && ItemAt(GetTidsByGroupId(row->group_id), 0) == tid;
}
