#pragma once

#include "tables/BaseTable.h"
#include "tables/heroes/AffectionRows.h"

// The affection levels in order; level 1 is the first row.
class LikeAbility_Level_Table : public BaseTable<LikeAbility_Level_TableData> {
public:
    int GetMaxLevel() const { return ArrayCount(); }
    // The row of a level; levels outside the table give its first or last row.
    const LikeAbility_Level_TableData* GetDataByLevel(int level) const;
    const LikeAbility_Level_TableData* GetDataByTotalExp(int totalExp) const {
        return GetDataByLevel(GetLevelByTotalExp(totalExp));
    }
    // The level that a total of affection reaches; 0 before the first.
    int GetLevelByTotalExp(int totalExp) const;
    // The affection of a level, of the next one, and where a level begins; 0 for levels outside the table.
    int GetExpByLevel(int level) const { return OrEmpty(GetDataByIndex(level - 1)).likeability_exp; }
    int GetNeedExpByLevel(int level) const { return OrEmpty(GetDataByIndex(level)).likeability_exp; }
    int GetTotalExpByLevel(int level) const {
        return OrEmpty(GetDataByIndex(level - 1)).likeability_cumulative_exp;
    }
};
