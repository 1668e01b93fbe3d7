#pragma once

#include "tables/BaseTable.h"
#include "tables/heroes/CharacterRows.h"

// The monsters and bosses.
class Character_Monster_Table : public BaseTable<Character_Monster_TableData> {
public:
    // The monsters of a numbered group.
    const std::vector<std::string>& GetMonsterGroups(int monsterGroup) const {
        return GroupOf(_monsterGroupData, monsterGroup);
    }
    // The monsters of a group that stage tasks name.
    const std::vector<std::string>& GetMonsterGroupIdList(std::string_view taskGroupId) const {
        return GroupOf(_eventControllerMonsterGroup, taskGroupId);
    }

protected:
    void UpdateData() override;

private:
    OrderedMap<int, std::vector<std::string>> _monsterGroupData;
    OrderedMap<std::string, std::vector<std::string>> _eventControllerMonsterGroup;
};
