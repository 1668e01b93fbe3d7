#pragma once

#include "tables/BaseTable.h"
#include "tables/content/AccountRows.h"

// Supply levels. Supplies pile up while the player is away, and clearing certain stages raises their level.
class Supplies_Table : public BaseTable<Supplies_TableData> {
public:
    // The row of the stage that unlocks a level, or of the level itself; an empty row when there is none.
    const Supplies_TableData& GetData(std::string_view stageTid) const;
    const Supplies_TableData& GetData(int level) const;
    bool IsLvUpStage(std::string_view stageTid) const;
    // How many supplies can pile up, and the three reward groups that they come from, of which some may be
    // empty. Level 0 counts as level 1.
    int GetTimeValue(int level) const;
    std::vector<std::string> GetItemList(int level) const;
};
