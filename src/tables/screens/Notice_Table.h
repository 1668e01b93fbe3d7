#pragma once

#include "tables/BaseTable.h"
#include "tables/items/PostRows.h"

// The lobby's notices and banners, grouped by the pop-up that shows them.
class Notice_Table : public BaseTable<Notice_TableData> {
public:
    const std::vector<std::string>& GetTidListByGroupId(std::string_view groupId) const {
        return GroupOf(_groups, groupId);
    }

protected:
    void UpdateData() override;

private:
    ValueGroups<> _groups;
};
