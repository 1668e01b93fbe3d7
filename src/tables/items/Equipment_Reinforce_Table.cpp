/*
 * Groups the reinforcement rows by grade and searches within a grade by level.
 */
#include "tables/items/Equipment_Reinforce_Table.h"

void Equipment_Reinforce_Table::UpdateData() {
    _grades = GroupBy(DataArray(), &Equipment_Reinforce_TableData::group_id);
}

const Equipment_Reinforce_TableData* Equipment_Reinforce_Table::GetData(Consts::EQUIP_GRADE grade,
                                                                        int reinforce) const {
    // Compares the reinforce_level column, so a level is found whatever its position in the group.
    return ItemAt(Where(GetDatas(grade), [&](const auto& row) { return row.reinforce_level == reinforce; }),
                  0);
}

int Equipment_Reinforce_Table::GetMaxReinforce(Consts::EQUIP_GRADE grade) const {
    // Starting from 0 makes a grade without rows report level 0.
    int highest = 0;
    for (const auto* row : GetDatas(grade)) highest = std::max(highest, row->reinforce_level);
    return highest;
}
