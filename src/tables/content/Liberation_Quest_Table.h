#pragma once

#include "tables/BaseTable.h"
#include "tables/content/ContentRows.h"

// The missions of each area that the player liberates.
class Liberation_Quest_Table : public BaseTable<Liberation_Quest_TableData> {
public:
    const RowList<Liberation_Quest_TableData>& GetDatas(std::string_view areaTid) const {
        return GroupOf(_areas, areaTid);
    }
    // The missions that ask for items.
    RowList<Liberation_Quest_TableData> GetItemQuests(std::string_view areaTid) const;

protected:
    void UpdateData() override;

private:
    RowGroups<Liberation_Quest_TableData> _areas;
};
