#pragma once

#include "tables/BaseTable.h"
#include "tables/content/AccountRows.h"

// The levels of the player's account in order.
class UserAccount_Level_Table : public BaseTable<UserAccount_Level_TableData> {
public:
    // The row of a level; levels past the table give the last one.
    const UserAccount_Level_TableData* GetDataByLevel(int level) const {
        return GetDataByIndex(std::min(level, ArrayCount()) - 1);
    }
    // The row of exactly this level.
    const UserAccount_Level_TableData* GetData(int level) const {
        return TryGetData("account_level_" + std::to_string(level));
    }
};
