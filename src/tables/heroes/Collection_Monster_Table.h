/*
 * Groups the monsters of the collection by affiliation_type after loading, and hands out one group
 * or the whole map.
 */
#pragma once

#include "tables/BaseTable.h"
#include "tables/heroes/CollectionRows.h"

// The monster collection.
class Collection_Monster_Table : public BaseTable<Collection_Monster_TableData> {
public:
    // The reference leads into the table's own groups, so copy the list before changing or keeping
    // it across a reload.
    const RowList<Collection_Monster_TableData>& GetDataList(std::string_view type) const {
        return GroupOf(_groups, type);
    }
    // The monsters of every group.
    const RowGroups<Collection_Monster_TableData>& GetDic() const { return _groups; }

protected:
    void UpdateData() override {
        // The key is the group, not the monster's tid.
        _groups = GroupBy(DataArray(), &Collection_Monster_TableData::affiliation_type);
    }

private:
    RowGroups<Collection_Monster_TableData> _groups;
};
