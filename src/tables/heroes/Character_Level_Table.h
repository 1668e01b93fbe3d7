#pragma once

#include "tables/BaseTable.h"
#include "tables/heroes/GrowthRows.h"

// The experience that heroes need; the first row is level 1.
class Character_Level_Table : public BaseTable<Character_Level_TableData> {
public:
    // The experience from a level to the next. Only heroes, whose character type is 0, gain levels.
    int GetExp(int level, int type) const {
        const auto* row = GetDataByIndex(level - 1);
        return row && type == 0 ? row->character_exp : 0;
    }
    // The experience up to a level.
    int GetCumulativeExp(int level) const {
        const auto* row = GetDataByIndex(level - 1);
        return row ? row->cumulative_exp : 0;
    }
};
