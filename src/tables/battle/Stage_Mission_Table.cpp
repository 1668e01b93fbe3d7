/*
 * Turns a row's three numbered mission columns into a list and counts those in use.
 */
#include "tables/battle/Stage_Mission_Table.h"

std::vector<MissionData> Stage_Mission_Table::GetStageMissionList(std::string_view tid) const {
    const auto* row = TryGetData(tid);
    if (!row) return {};
    // Missions that are `none` keep their place, so index 0 is column 01 whatever the others hold.
    return {{row->stage_clear_mission_type_01, row->stage_clear_mission_value_01},
            {row->stage_clear_mission_type_02, row->stage_clear_mission_value_02},
            {row->stage_clear_mission_type_03, row->stage_clear_mission_value_03}};
}

// An unknown key counts 0, as its list is empty.
int Stage_Mission_Table::GetMissionCount(std::string_view tid) const {
    const auto missions = GetStageMissionList(tid);
    return static_cast<int>(std::count_if(missions.begin(), missions.end(), [](const MissionData& mission) {
        return mission.stage_clear_mission_type != Consts::STAGE_CLEAR_MISSION_TYPE::none;
    }));
}
