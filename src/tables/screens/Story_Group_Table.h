#pragma once

#include "tables/BaseTable.h"
#include "tables/screens/StoryGroupRows.h"

// The chapters of the story list.
class Story_Group_Table : public BaseTable<Story_Group_TableData> {
public:
    const RowList<Story_Group_TableData>& GetDatas(std::string_view mainGroupTid) const {
        return GroupOf(_mainGroups, mainGroupTid);
    }
    // The row of a chapter number; an empty row when there is none.
    const Story_Group_TableData& GetData(int themeId) const {
        return OrEmpty(LastWith(&Story_Group_TableData::theme_id, themeId));
    }

protected:
    void UpdateData() override;

private:
    RowGroups<Story_Group_TableData> _mainGroups;
};
