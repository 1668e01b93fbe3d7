/*
 * Answers queries about contents from two groupings, by type and by tab, that UpdateData builds
 * from the rows. Until it has run, lookups by type or tab have nothing to find, while
 * GetDataByChapter scans all rows.
 */
#include "tables/content/Content_Table.h"

std::string Content_Table::GetData(Consts::CONTENTS_TYPE_ID type, int chapterId, int difficulty) const {
    const auto found = Where(GetDataByTypeID(type), [&](const auto& row) {
        return row.content_chapter_id == chapterId &&
               (difficulty == -1 || row.content_chapter_group == difficulty);
    });
    // When several rows match, the last one in the group wins; no match gives an empty text.
    return found.empty() ? std::string() : found.back()->str;
}

RowList<Content_TableData> Content_Table::GetDataByChapter(int chapter) const {
    return Where([&](const auto& row) { return row.content_chapter_id == chapter; });
}

RowList<Content_TableData> Content_Table::GetDataByContentTab(
    std::span<const Consts::CONTENTS_TAB_TYPE> tabs) const {
    RowList<Content_TableData> contents;
    for (const auto tab : tabs) {
        const auto& rows = GroupOf(_tabs, tab);
        contents.insert(contents.end(), rows.begin(), rows.end());
    }
    return contents;
}

std::vector<Consts::CONTENTS_TAB_TYPE> Content_Table::GetContentTypes() const {
    auto tabs = KeysOf(_tabs);
    // Rows without a tab are grouped as well, under none, which is not a tab to list.
    std::erase(tabs, Consts::CONTENTS_TAB_TYPE::none);
    return tabs;
}

void Content_Table::UpdateData() {
    _types = GroupBy(DataArray(), &Content_TableData::contents_type_id);
    _tabs = GroupBy(DataArray(), &Content_TableData::contents_tab_type);
}
