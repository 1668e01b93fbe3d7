#pragma once

#include "tables/BaseTable.h"
#include "tables/content/ContentRows.h"

#include <span>

// The contents of the game with their chapters.
class Content_Table : public BaseTable<Content_TableData> {
public:
    const RowList<Content_TableData>& GetDataByTypeID(Consts::CONTENTS_TYPE_ID type) const {
        return GroupOf(_types, type);
    }
    // The text id of a chapter's name; the difficulty -1 stands for any.
    std::string GetData(Consts::CONTENTS_TYPE_ID type, int chapterId, int difficulty) const;
    RowList<Content_TableData> GetDataByChapter(int chapter) const;
    // The contents of several tabs, tab by tab.
    RowList<Content_TableData> GetDataByContentTab(std::span<const Consts::CONTENTS_TAB_TYPE> tabs) const;
    // The tabs that have contents.
    std::vector<Consts::CONTENTS_TAB_TYPE> GetContentTypes() const;

protected:
    void UpdateData() override;

private:
    RowGroups<Content_TableData, Consts::CONTENTS_TYPE_ID> _types;
    RowGroups<Content_TableData, Consts::CONTENTS_TAB_TYPE> _tabs;
};
