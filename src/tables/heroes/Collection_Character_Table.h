/*
 * Sorts the collection's rows into groups by affiliation_type once they are loaded, and answers
 * the queries from those groups. The groups refer to the table's own rows, so they must be built
 * anew whenever the rows are replaced.
 */
#pragma once

#include "tables/BaseTable.h"
#include "tables/heroes/CollectionRows.h"

// The hero collection: the heroes of each group.
class Collection_Character_Table : public BaseTable<Collection_Character_TableData> {
public:
    const RowList<Collection_Character_TableData>& GetDataList(std::string_view groupId) const {
        return GroupOf(_groups, groupId);
    }
    // Gives the tids of the collection rows, not the heroes' ids, which are in character_tid.
    std::vector<std::string> GetTidsByGroupId(std::string_view groupId) const {
        return ColumnOf(GetDataList(groupId), &Collection_Character_TableData::tid);
    }
    bool ContainsGroupId(std::string_view groupId) const { return _groups.Contains(groupId); }
    std::vector<std::string> GetGroupIds() const { return KeysOf(_groups); }
    int GetGroupCount() const { return static_cast<int>(_groups.size()); }
    // The text id of a group's name.
    std::string GetGroupName(std::string_view groupId) const {
        // The group's first row supplies the name; the names in its other rows are not looked at.
        return OrEmpty(ItemAt(GetDataList(groupId), 0)).affiliation_name;
    }

protected:
    void UpdateData() override {
        // Assigning replaces the former groups, so a repeated update leaves no duplicates.
        _groups = GroupBy(DataArray(), &Collection_Character_TableData::affiliation_type);
    }

private:
    RowGroups<Collection_Character_TableData> _groups;
};
