#pragma once

#include "tables/BaseTable.h"
#include "tables/screens/LobbyRows.h"

// The daily rewards of the attendance boards.
class Attendance_Reward_Table : public BaseTable<Attendance_Reward_TableData> {
public:
    // The rewards of a group, day by day.
    const RowList<Attendance_Reward_TableData>& GetDatas(std::string_view group) const {
        return GroupOf(_groups, group);
    }

protected:
    void UpdateData() override;

private:
    RowGroups<Attendance_Reward_TableData> _groups;
};
