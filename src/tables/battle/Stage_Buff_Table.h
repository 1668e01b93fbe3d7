#pragma once

#include "tables/BaseTable.h"
#include "tables/battle/StageRows.h"

// What a stage does to the heroes that meet its conditions.
class Stage_Buff_Table : public BaseTable<Stage_Buff_TableData> {
public:
    const RowList<Stage_Buff_TableData>& GetGroupData(std::string_view groupId) const {
        return GroupOf(_groups, groupId);
    }
    // The buffs of a row.
    std::vector<std::string> GetBuffList(std::string_view tid) const;

protected:
    void UpdateData() override;

private:
    RowGroups<Stage_Buff_TableData> _groups;
};
