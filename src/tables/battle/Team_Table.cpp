/*
 * Sorts the fixed heroes into teams by slot.
 */
#include "tables/battle/Team_Table.h"

void Team_Table::UpdateData() {
    for (const auto& row : DataArray()) {
        auto& team = _teams[row.team_group_tid];
        // With two slots filled, the next free one is 2.
        team.Set(row.team_change_type == 0 ? row.team_slot : static_cast<int>(team.size()), &row);
    }
}
