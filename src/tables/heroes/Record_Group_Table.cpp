/*
 * Groups the record entries by their group_id after loading.
 */
#include "tables/heroes/Record_Group_Table.h"

void Record_Group_Table::UpdateData() { _groups = GroupBy(DataArray(), &Record_Group_TableData::group_id); }
