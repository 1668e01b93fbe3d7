#pragma once

#include "tables/BaseTable.h"
#include "tables/heroes/CollectionRows.h"

// The missions of the hero collection. Every query gives the missions' ids.
class Collection_Mission_Table : public BaseTable<Collection_Mission_TableData> {
public:
    const std::vector<std::string>& GetCharacterMissionTidsByType(
        std::string_view groupId, std::string_view characterTid,
        Consts::MISSION_CLEAR_CONDITION_TYPE type) const {
        return GroupOf(GroupOf(GroupOf(_groups, groupId), characterTid), type);
    }
    // The missions of all types, type by type.
    std::vector<std::string> GetCharacterMissionTids(std::string_view groupId,
                                                     std::string_view characterTid) const;

protected:
    void UpdateData() override;

private:
    using TidsByType = ValueGroups<std::string, Consts::MISSION_CLEAR_CONDITION_TYPE>;
    OrderedMap<std::string, OrderedMap<std::string, TidsByType>> _groups;
};
