#pragma once

#include "tables/BaseTable.h"
#include "tables/items/ItemRows.h"

// What cooked items do.
class Item_Use_Table : public BaseTable<Item_Use_TableData> {
public:
    bool IsUseItem(std::string_view itemTid) const { return TryGetData(itemTid); }
    // The effect as the player reads it: "Attack + 12.5%", or with something else between the two.
    std::string GetCookEffectString(std::string_view itemTid, std::string_view between = " + ") const;
};
