/*
 * Groups the reward rows by group_id each time the table's data is updated.
 */
#include "tables/items/Draw_Reward_Table.h"

void Draw_Reward_Table::UpdateData() { _groups = GroupBy(DataArray(), &Draw_Reward_TableData::group_id); }
