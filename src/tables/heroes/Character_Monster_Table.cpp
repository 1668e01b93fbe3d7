/*
 * Prepares each monster after loading and files its id under its event group and, above zero, its
 * numbered group.
 */
#include "tables/heroes/Character_Monster_Table.h"

void Character_Monster_Table::UpdateData() {
    for (auto& monster : Rows()) {
        monster.UpdateATTRIBUTE();
        // The flag is inverted in place, so a second pass over the same rows would turn it back.
        monster.superarmor_display = !monster.superarmor_display;
        if (!monster.ec_group_id.empty())
            _eventControllerMonsterGroup[monster.ec_group_id].push_back(monster.tid);
        if (monster.monster_group > 0) _monsterGroupData[monster.monster_group].push_back(monster.tid);
    }
}
