#pragma once

#include "tables/BaseTable.h"
#include "tables/content/ContentRows.h"

// The tasks of the stage scripts. A script is known by its stage number; its tasks stand in groups, and the
// script runs one group after another.
class EventController_Table : public BaseTable<EventController_TableData> {
public:
    // The tasks of one group, or all groups of a script, in row order.
    const RowList<EventController_TableData>& GetGroupList(std::string_view stageNumber,
                                                           std::string_view group) const;
    const RowGroups<EventController_TableData>& GetGroupData(std::string_view stageNumber) const {
        return GroupOf(_stages, stageNumber);
    }
    RowList<EventController_TableData> GetStageEventControllerList(std::string_view stageNumber) const;

    // The units that a script's spawn tasks place, by the task that places them. A spawn task names its unit
    // in `ec_value_01`.
    OrderedMap<std::string, std::string> GetEventControllerSpawnNameList(std::string_view stageNumber) const;
    // The teams that a script changes to, and the stories that it plays.
    std::vector<std::string> GetChangeTeamGroupIdList(std::string_view stageNumber) const;
    std::vector<std::string> GetSequenceKeyList(std::string_view stageNumber) const;

protected:
    void UpdateData() override;

private:
    RowList<EventController_TableData> Tasks(std::string_view stageNumber,
                                             Consts::EC_FUNCTION_TYPE type) const;

    OrderedMap<std::string, RowGroups<EventController_TableData>> _stages;
};
