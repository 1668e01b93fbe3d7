/*
 * Groups the pass rows by group_id, so that one lookup gives all variants of a pass.
 */
#include "tables/items/Pass_Table.h"

void Pass_Table::UpdateData() { _groups = GroupBy(DataArray(), &Pass_TableData::group_id); }

std::vector<std::string> Pass_Table::GetTidListByGroupId(std::string_view groupId) const {
    return ColumnOf(GroupOf(_groups, groupId), &Pass_TableData::tid);
}

RowList<Pass_TableData> Pass_Table::GetPassDataList() const {
    RowList<Pass_TableData> passes;
    // front() needs at least one row, which a group built from rows has.
    for (const auto& [groupId, rows] : _groups) passes.push_back(rows.front());
    return passes;
}
