/*
 * Computes badge numbers from depth and sibling places, and follows the parent links in both
 * directions. Parents come from the badge's own row, while children are found by searching the
 * rows for those that name it. The queries for parent rows and places build on the one for parent
 * ids.
 */
#include "tables/screens/RedDot_Table.h"

int RedDot_Table::SetRedDotKeys(std::string_view tid) const {
    const auto* row = TryGetData(tid);
    if (!row) return 0;
    // Depth 2 gives 100. std::pow works in floating point, so the result is rounded to a whole
    // number.
    const int level = RoundToInt(std::pow(10.0, row->rd_level));
    if (row->parent_tids.empty()) return level * 10 + row->rd_index;
    const auto* parent = TryGetData(row->parent_tids.front());
    // Depth 2, parent place 3 and own place 4 give (100 + 3) * 10 + 4 = 1034.
    return parent ? (level + parent->rd_index) * 10 + row->rd_index : 0;
}

int RedDot_Table::GetParentRedDotKey(std::string_view tid) const {
    const auto* row = TryGetData(tid);
    if (!row || row->parent_tids.empty()) return 0;
    const auto* parent = TryGetData(row->parent_tids.front());
    return parent && !parent->parent_tids.empty() ? SetRedDotKeys(parent->tid) : 0;
}

std::vector<std::string> RedDot_Table::GetParentIds(std::string_view tid) const {
    // The set drops a parent that the row names twice.
    OrderedSet<std::string> parents;
    if (const auto* row = TryGetData(tid))
        for (const std::string& parent : row->parent_tids) parents.Add(parent);
    return {parents.begin(), parents.end()};
}

RowList<RedDot_TableData> RedDot_Table::GetParentDataList(std::string_view tid) const {
    RowList<RedDot_TableData> parents;
    for (const std::string& parentTid : GetParentIds(tid))
        if (const auto* parent = TryGetData(parentTid)) parents.push_back(parent);
    return parents;
}

RowList<RedDot_TableData> RedDot_Table::GetChildDataList(std::string_view tid) const {
    return Where([&](const auto& row) {
        return std::find(row.parent_tids.begin(), row.parent_tids.end(), tid) != row.parent_tids.end();
    });
}

OrderedMap<std::string, int> RedDot_Table::GetParentInfo(std::string_view tid) const {
    OrderedMap<std::string, int> places;
    for (const auto* parent : GetParentDataList(tid)) places.Set(parent->tid, parent->rd_index);
    return places;
}
