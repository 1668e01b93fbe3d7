/*
 * Answers which breakthrough level opens a tuning slot.
 */
#include "tables/heroes/Character_Breakthrough_Table.h"

// Counts down on tuning rows only: with those at levels 2 and 5, slot 1 gives 5.
int Character_Breakthrough_Table::GetSlotUnlockBreakthrough(int slotIndex) const {
    for (int level = 0; level < ArrayCount(); ++level)
        if (GetData(level)->tuning == 1 && slotIndex-- == 0) return level;
    return -1;
}

void Character_Breakthrough_Table::UpdateData() {
    for (const auto& level : DataArray()) _totalNeedCost += level.piece_cost;
    _groups = GroupBy(DataArray(), &Character_Breakthrough_TableData::group_id);
}
