/*
 * Files mission ids by collection group, hero and clear condition, and joins the conditions' lists
 * again when a hero's whole list is asked for.
 */
#include "tables/heroes/Collection_Mission_Table.h"

std::vector<std::string> Collection_Mission_Table::GetCharacterMissionTids(
    std::string_view groupId, std::string_view characterTid) const {
    std::vector<std::string> all;
    // Within a type the ids keep the order of the sheet.
    for (const auto& [type, tids] : GroupOf(GroupOf(_groups, groupId), characterTid))
        all.insert(all.end(), tids.begin(), tids.end());
    return all;
}

void Collection_Mission_Table::UpdateData() {
    // Ids are appended to what is there, so a second run would list them twice.
    for (const auto& mission : DataArray())
        _groups[mission.collection_tid][mission.char_tid][mission.mission_clear_condition_type].push_back(
            mission.tid);
}
