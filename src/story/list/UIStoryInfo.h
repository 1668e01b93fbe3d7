#pragma once

#include "core/consts/Content.h"
#include "ui/UIBase.h"
#include "ui/lists/RecordCell.h"

class ExTMPUI;
class ItemCell;
class RecycleScroll;
class UIContentLcok;
struct Stage_TableData;
struct Story_Group_TableData;

struct StoryEpisodeCellData {
    const Stage_TableData* Data = nullptr;
};

// An episode of a chapter. The player reads it, or fights it; the first time gives a reward.
class StoryEpisodeCell final : public RecordCell<StoryEpisodeCellData> {
public:
    void OnClickEnterStory();

    FIELDS(StoryEpisodeCell, _epTMP, _titleTMP, _itemCell, _battleIcon, _uiContentLock)
    OPERATIONS(StoryEpisodeCell, OnClickEnterStory)

private:
    void ShowRecord(StoryEpisodeCellData& episode) override;

    Ref<ExTMPUI> _epTMP;
    Ref<ExTMPUI> _titleTMP;
    Ref<ItemCell> _itemCell;
    Ref<Object> _battleIcon;
    Ref<UIContentLcok> _uiContentLock;
};

// The episodes of one chapter of the story list. It opens at the one that the player reads next.
class UIStoryInfo final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;
    // An episode has been read.
    void UpdateUI();

    FIELDS(UIStoryInfo, _scroll, _typeTMP, _numberTMP, _titleTMP, _descTMP)

private:
    Ref<RecycleScroll> _scroll;
    Ref<ExTMPUI> _typeTMP;
    Ref<ExTMPUI> _numberTMP;
    Ref<ExTMPUI> _titleTMP;
    Ref<ExTMPUI> _descTMP;
    SharedList<StoryEpisodeCellData> _cellDatas;
};
