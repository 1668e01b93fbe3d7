/*
 * Groups the missions by minigame and draws the list of tids from one such group.
 */
#include "tables/content/Minigame_Mission_Table.h"

void Minigame_Mission_Table::UpdateData() {
    _groups = GroupBy(DataArray(), &Minigame_Mission_TableData::game_group);
}

std::vector<std::string> Minigame_Mission_Table::GetTidsByGroupId(std::string_view gameGroupId) const {
    return ColumnOf(GetDatasByGroupId(gameGroupId), &Minigame_Mission_TableData::tid);
}
