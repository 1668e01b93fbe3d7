/*
 * Files each item row under its attribute, then its class.
 */
#include "tables/battle/Skill_Reinforce_Item_Table.h"

void Skill_Reinforce_Item_Table::UpdateData() {
    for (const auto& row : DataArray()) _kinds[row.char_pc_attribute][row.char_pc_class].push_back(&row);
}
