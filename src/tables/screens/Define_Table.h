#pragma once

#include "tables/BaseTable.h"
#include "tables/screens/DefineRows.h"

// The game's constants: limits, prices, times and default items that belong to no other sheet. The reader of
// a key knows which of its columns counts, and in which unit.
class Define_Table : public BaseTable<Define_TableData> {
public:
    // An empty row when there is none.
    const Define_TableData& Get(std::string_view key) const { return OrEmpty(TryGetData(key)); }
};
