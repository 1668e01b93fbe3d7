/*
 * Groups the tids of the notice rows by their pop-up group.
 */
#include "tables/screens/Notice_Table.h"

void Notice_Table::UpdateData() {
    _groups = GroupBy(DataArray(), &Notice_TableData::popup_group_id, &Notice_TableData::tid);
}
