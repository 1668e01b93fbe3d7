/*
 * Shows the chapters of the main story or of the events, one kind for each tab. Choosing a tab
 * stores its index and rebuilds the list that Init handed to the cells. A tap on a chapter opens
 * UIStoryInfo with the chapter's row and its kind, which that screen needs to look up the
 * episodes.
 */
#include "story/list/UIStoryList.h"

#include "core/text/TextHelpers.h"
#include "state/Shorthands.h"
#include "story/list/UIStoryInfo.h"
#include "tables/battle/Stage_Table.h"
#include "tables/screens/Story_Group_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UICategory.h"
#include "ui/widgets/UIContentLcok.h"

#include <algorithm>
#include <array>

using namespace shorthands;
using Consts::CONTENTS_TYPE_ID;

namespace {

// The position here is the index that OnClickTab gets, so the order must match that of the tab
// buttons.
constexpr std::array Tabs = {CONTENTS_TYPE_ID::story_main, CONTENTS_TYPE_ID::story_event};

}  // namespace

void StoryListCell::ShowRecord(StoryListCellData& chapter) {
    const Story_Group_TableData& row = *chapter.StoryGroupData;
    ExtensionMethod::SetSprite(*_icon, row.chapter_icon_id);
    _numberTMP->SetLocalizeID(row.str_chapter);
    _typeTMP->SetLocalizeID(row.chapter_str);
    // The cover keeps the lock of the last chapter unless it is told of none.
    _uiContentLock->TID = row.open_value_tid;
    _uiContentLock->ContentStateUpdate();
}

void StoryListCell::OnClickStoryCell() {
    if (const auto chapter = Record())
        UIManager::Instance()->Show<UIStoryInfo>(
            {{UIOption::Data, chapter->StoryGroupData}, {UIOption::EnumType, chapter->TypeID}});
}

void UIStoryList::Init() {
    UIBase::Init();
    _scroll->Init();
    for (const auto& cell : _scroll->GetCellToList<StoryListCell>()) cell->SetCellDatas(_cellDatas);
    // The smaller count is the limit, since the number of buttons comes from the layout and may
    // differ from that of the kinds.
    for (std::size_t i = 0; i < std::min(_tabs.size(), Tabs.size()); ++i) {
        const bool isMain = Tabs[i] == CONTENTS_TYPE_ID::story_main;
        _tabs[i]->SetCategory(GameInfoManager::GetStroyGroupName(Tabs[i]),
                              isMain ? "UI_Story_Category_Main_Icon" : "UI_Story_Category_Event_Icon", {});
        // A kind without chapters in the table gets no tab.
        _tabs[i]->SetActive(!Tables().Story_Group_Table().GetDatas(NameOf(Tabs[i])).empty());
    }
}

void UIStoryList::Show(const UIOptions&) { OnClickTab(0); }

void UIStoryList::Refresh() {
    UIBase::Refresh();
    _scroll->UpdateAllActivedCellData();
}

void UIStoryList::OnClickTab(int index) {
    _tabIndex = index;
    for (int i = 0; i < std::ssize(_tabs); ++i) _tabs[i]->Active(i == index);
    ShowChapters();
}

void UIStoryList::ShowChapters() {
    // An index beyond the two kinds throws here instead of reading past the array.
    const CONTENTS_TYPE_ID type = Tabs.at(static_cast<std::size_t>(_tabIndex));
    _cellDatas.clear();
    // Asked for a kind alone, the stage table gives theme numbers; UIStoryInfo also passes a theme
    // and gets stages.
    for (const int theme : Tables().Stage_Table().GetStoryDatas(type)) {
        const Story_Group_TableData& chapter = Tables().Story_Group_Table().GetData(theme);
        // Rows with an empty tid and disabled chapters get no cell.
        if (!chapter.tid.empty() && chapter.story_disable == 0)
            _cellDatas.push_back(std::make_shared<StoryListCellData>(StoryListCellData{type, &chapter}));
    }
    _scroll->ActivateCells(static_cast<int>(_cellDatas.size()));
    _scroll->FocusLine(0);
}
