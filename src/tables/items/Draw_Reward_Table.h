/*
 * Gives the rows of a reward group from an index that UpdateData fills, so a lookup finds nothing
 * useful until that has run.
 */
#pragma once

#include "tables/BaseTable.h"
#include "tables/items/DrawRows.h"

// What can be drawn, by reward group.
class Draw_Reward_Table : public BaseTable<Draw_Reward_TableData> {
public:
    const RowList<Draw_Reward_TableData>& GetDatas(std::string_view groupId) const {
        return GroupOf(_groups, groupId);
    }

protected:
    void UpdateData() override;

private:
    RowGroups<Draw_Reward_TableData> _groups;
};
