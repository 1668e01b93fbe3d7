/*
 * Groups the attendance boards by attendance_manager after loading, and gives the boards of one
 * such key.
 */
#pragma once

#include "tables/BaseTable.h"
#include "tables/screens/LobbyRows.h"

// The attendance boards.
class Attendance_Table : public BaseTable<Attendance_TableData> {
public:
    const RowList<Attendance_TableData>& GetDatas(std::string_view attendanceManager) const {
        return GroupOf(_groups, attendanceManager);
    }

protected:
    // Each update replaces the groups, so no board is listed twice.
    void UpdateData() override { _groups = GroupBy(DataArray(), &Attendance_TableData::attendance_manager); }

private:
    RowGroups<Attendance_TableData> _groups;
};
