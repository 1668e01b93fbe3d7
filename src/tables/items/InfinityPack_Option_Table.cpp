/*
 * Groups the option rows by group_id; GetTableData then uses the level as a position.
 */
#include "tables/items/InfinityPack_Option_Table.h"

void InfinityPack_Option_Table::UpdateData() {
    _groups = GroupBy(DataArray(), &InfinityPack_Option_TableData::group_id);
}
