/*
 * Groups the bonus rows by their group id for GetDatas.
 */
#include "tables/battle/Stage_Bonus_Table.h"

void Stage_Bonus_Table::UpdateData() {
    _groups = GroupBy(DataArray(), &Stage_Bonus_TableData::bonus_group_id);
}
