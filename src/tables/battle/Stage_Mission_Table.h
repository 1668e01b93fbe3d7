#pragma once

#include "tables/BaseTable.h"
#include "tables/battle/StageRows.h"

// One of a stage's missions; each earns a star.
struct MissionData {
    Consts::STAGE_CLEAR_MISSION_TYPE stage_clear_mission_type{};
    int stage_clear_mission_value = 0;
};

// The missions of the stages. Every row has three, of which some may be `none`.
class Stage_Mission_Table : public BaseTable<Stage_Mission_TableData> {
public:
    std::vector<MissionData> GetStageMissionList(std::string_view tid) const;
    // How many of them there really are.
    int GetMissionCount(std::string_view tid) const;
    bool CheckHaveMission(std::string_view tid) const { return TryGetData(tid); }
};
