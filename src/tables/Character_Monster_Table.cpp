/*
 * Collects monster tids into two indexes while the table loads, by group number and by event
 * controller group, and answers lookups from them; an unknown group gives an empty list.
 */
#include "tables/Character_Monster_Table.h"

const std::vector<std::string>& Character_Monster_Table::GetMonsterGroups(int monsterGroup) const {
    return GroupOf(_monsterGroupData, monsterGroup);
}

const std::vector<std::string>& Character_Monster_Table::GetMonsterGroupIdList(
    std::string_view taskGroupId) const {
    return GroupOf(_eventControllerMonsterGroup, taskGroupId);
}

void Character_Monster_Table::UpdateData() {
    for (auto& monster : Rows()) {
        monster.UpdateATTRIBUTE();
        // The flag is inverted in place, so a second run would turn it back, and the indexes below
        // would get their tids twice.
        monster.superarmor_display = !monster.superarmor_display;
        if (!monster.ec_group_id.empty())
            _eventControllerMonsterGroup[monster.ec_group_id].push_back(monster.tid);
        if (monster.monster_group > 0) _monsterGroupData[monster.monster_group].push_back(monster.tid);
    }
}
