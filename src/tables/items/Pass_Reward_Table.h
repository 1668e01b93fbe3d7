#pragma once

#include "tables/BaseTable.h"
#include "tables/items/PassRows.h"

// The rewards of each season pass, in the order of its levels.
class Pass_Reward_Table : public BaseTable<Pass_Reward_TableData> {
public:
    const RowList<Pass_Reward_TableData>& GetDatasByGroupId(std::string_view groupId) const {
        return GroupOf(_groups, groupId);
    }
    std::vector<std::string> GetTidListByGroupId(std::string_view groupId) const;
    // The row of a level, counted from 1.
    const Pass_Reward_TableData* GetDataByLevel(std::string_view groupId, int level) const {
        return ItemAt(GetDatasByGroupId(groupId), level - 1);
    }

protected:
    void UpdateData() override;

private:
    RowGroups<Pass_Reward_TableData> _groups;
};
