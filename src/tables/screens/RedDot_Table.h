#pragma once

#include "tables/BaseTable.h"
#include "tables/screens/RedDotRows.h"

// The tree of badges that point the player to something new. A badge may hang below several others; the first
// is its main parent.
class RedDot_Table : public BaseTable<RedDot_TableData> {
public:
    // The number under which the red-dot manager files a badge, made of its place and its main parent's; 0
    // when one of them has no row.
    int SetRedDotKeys(std::string_view tid) const;
    // The number of the badge's main parent, if that has a parent itself; otherwise 0.
    int GetParentRedDotKey(std::string_view tid) const;

    std::vector<std::string> GetParentIds(std::string_view tid) const;
    RowList<RedDot_TableData> GetParentDataList(std::string_view tid) const;
    RowList<RedDot_TableData> GetChildDataList(std::string_view tid) const;
    // The parents with their places among their siblings.
    OrderedMap<std::string, int> GetParentInfo(std::string_view tid) const;
};
