/*
 * Keeps missions grouped by area, so picking the item missions filters one area's group rather
 * than the whole table.
 */
#include "tables/content/Liberation_Quest_Table.h"

void Liberation_Quest_Table::UpdateData() {
    _areas = GroupBy(DataArray(), &Liberation_Quest_TableData::liberation_chapter);
}

RowList<Liberation_Quest_TableData> Liberation_Quest_Table::GetItemQuests(std::string_view areaTid) const {
    return Where(GetDatas(areaTid), [](const auto& row) { return row.liberation_quest_type == "Item"; });
}
