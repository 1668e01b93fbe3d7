/*
 * Keeps the rows grouped by `chapter_maingroup_tid`, ready for `GetDatas`.
 */
#include "tables/screens/Story_Group_Table.h"

void Story_Group_Table::UpdateData() {
    _mainGroups = GroupBy(DataArray(), &Story_Group_TableData::chapter_maingroup_tid);
}
