/*
 * Groups rows by group id for lookup by step.
 */
#include "tables/battle/Skill_Reinforce_Table.h"

void Skill_Reinforce_Table::UpdateData() {
    _groups = GroupBy(DataArray(), &Skill_Reinforce_TableData::group_id);
}
