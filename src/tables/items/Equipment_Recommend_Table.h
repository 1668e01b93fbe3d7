/*
 * Groups the recommendations by hero, then filters a hero's rows by the kind of recommendation on
 * each lookup.
 */
#pragma once

#include "tables/BaseTable.h"
#include "tables/items/EquipmentRows.h"

// The equipment sets that suit each hero.
class Equipment_Recommend_Table : public BaseTable<Equipment_Recommend_TableData> {
public:
    const Equipment_Recommend_TableData* GetCharacterRecommendData(std::string_view charTid,
                                                                   Consts::RECOMMEND_TYPE_ID type) const {
        // If several rows match, the first in the group wins. The filtered list is temporary, but
        // the result points to a row of the table.
        return ItemAt(
            Where(GroupOf(_groups, charTid), [&](const auto& row) { return row.recommend_type_id == type; }),
            0);
    }

protected:
    void UpdateData() override { _groups = GroupBy(DataArray(), &Equipment_Recommend_TableData::group_id); }

private:
    RowGroups<Equipment_Recommend_TableData> _groups;
};
