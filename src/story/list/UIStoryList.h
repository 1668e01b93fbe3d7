#pragma once

#include "core/consts/Content.h"
#include "ui/UIBase.h"
#include "ui/lists/RecordCell.h"

#include <vector>

class ExImage;
class ExTMPUI;
class RecycleScroll;
class UICategory;
class UIContentLcok;
struct Story_Group_TableData;

struct StoryListCellData {
    Consts::CONTENTS_TYPE_ID TypeID{};
    const Story_Group_TableData* StoryGroupData = nullptr;
};

// A chapter of the story list. What it is called and about stands over its episodes.
class StoryListCell final : public RecordCell<StoryListCellData> {
public:
    void OnClickStoryCell();

    FIELDS(StoryListCell, _icon, _numberTMP, _typeTMP, _uiContentLock)
    OPERATIONS(StoryListCell, OnClickStoryCell)

private:
    void ShowRecord(StoryListCellData& chapter) override;

    Ref<ExImage> _icon;
    Ref<ExTMPUI> _numberTMP;
    Ref<ExTMPUI> _typeTMP;
    Ref<UIContentLcok> _uiContentLock;
};

// The library of the stories, in which the player reads again what he has met on his way: the chapters of the
// main story, and those of the events.
class UIStoryList final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;

    void OnClickTab(int index);

    FIELDS(UIStoryList, _tabs, _scroll)
    OPERATIONS(UIStoryList, OnClickTab)

private:
    void ShowChapters();

    std::vector<Ref<UICategory>> _tabs;
    Ref<RecycleScroll> _scroll;
    SharedList<StoryListCellData> _cellDatas;
    int _tabIndex = 0;
};
