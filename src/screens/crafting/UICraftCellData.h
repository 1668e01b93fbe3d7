#pragma once

#include "core/consts/Combat.h"
#include "tables/items/Store_Table.h"

#include <string>
#include <vector>

// A recipe in the list of what can be crafted.
struct UICraftCellData {
    std::string StoreTid;           // the row with its price
    std::string ItemTid;            // what it makes
    Consts::STAT_APPLY StatType{};  // that a dish raises
    std::vector<MaterialData> MaterialDataList;
    bool IsCraftAble = false;
};
