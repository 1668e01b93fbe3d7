#pragma once

#include "tables/BaseTable.h"
#include "tables/items/PassRows.h"

// The season passes on sale. A pass is a group with one row for each variant that can be bought; its first
// row speaks for the whole pass.
class Pass_Table : public BaseTable<Pass_TableData> {
public:
    std::vector<std::string> GetTidListByGroupId(std::string_view groupId) const;
    const Pass_TableData* GetPassData(std::string_view groupId) const {
        return ItemAt(GroupOf(_groups, groupId), 0);
    }
    RowList<Pass_TableData> GetPassDataList() const;

protected:
    void UpdateData() override;

private:
    RowGroups<Pass_TableData> _groups;
};
