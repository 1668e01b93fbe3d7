/*
 * Hands out the record entries of one group, from groups that UpdateData must have built first.
 */
#pragma once

#include "tables/BaseTable.h"
#include "tables/content/ProfileRows.h"

// The entries of the heroes' record books.
class Record_Group_Table : public BaseTable<Record_Group_TableData> {
public:
    const RowList<Record_Group_TableData>& GetGroupData(std::string_view groupId) const {
        return GroupOf(_groups, groupId);
    }

protected:
    void UpdateData() override;

private:
    // Refers to the table's rows, which must outlive it.
    RowGroups<Record_Group_TableData> _groups;
};
