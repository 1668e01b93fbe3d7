#pragma once

#include "tables/BaseTable.h"
#include "tables/battle/StageRows.h"

// The heroes that bring something extra to a stage.
class Stage_Bonus_Table : public BaseTable<Stage_Bonus_TableData> {
public:
    const RowList<Stage_Bonus_TableData>& GetDatas(std::string_view bonusGroupId) const {
        return GroupOf(_groups, bonusGroupId);
    }

protected:
    void UpdateData() override;

private:
    RowGroups<Stage_Bonus_TableData> _groups;
};
