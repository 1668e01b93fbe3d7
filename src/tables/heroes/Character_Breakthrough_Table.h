#pragma once

#include "tables/BaseTable.h"
#include "tables/heroes/GrowthRows.h"

// The breakthrough levels of the heroes; the row's position is the level.
class Character_Breakthrough_Table : public BaseTable<Character_Breakthrough_TableData> {
public:
    // The pieces that all levels cost together.
    int GetMaxLimit() const { return _totalNeedCost; }
    // The highest level.
    int GetMaxLimitAble() const { return ArrayCount() - 1; }
    const Character_Breakthrough_TableData* GetData(int level) const { return GetDataByIndex(level); }
    // The level that unlocks a tuning slot, counted from 0; -1 when none does.
    int GetSlotUnlockBreakthrough(int slotIndex) const;
    const RowGroups<Character_Breakthrough_TableData>& CharacterBreakthroughDataGroup() const {
        return _groups;
    }

protected:
    void UpdateData() override;

private:
    int _totalNeedCost = 0;
    RowGroups<Character_Breakthrough_TableData> _groups;
};
