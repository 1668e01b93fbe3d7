#pragma once

#include "core/SharedList.h"
#include "ui/UIPopup.h"

class RecycleScroll;
struct ItemCellData;
struct Stage_TableData;
struct StarRewardCellData;

// The rewards for the stars of a chapter at one difficulty, each with the button that takes it. The arrow
// keys scroll the list.
//
// Options: Tid (any of its stages).
class UIPopupStarReward final : public UIPopup {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void OnFrame() override;

    FIELDS(UIPopupStarReward, _scroll)

private:
    void AddSteps(const Stage_TableData& stage);

    Ref<RecycleScroll> _scroll;
    SharedList<StarRewardCellData> _datas;
    int _focusedLine = 0;
};

// All that a sweep has brought.
//
// Options: List (a SharedList<ItemCellData>).
class UIPopupFinalReward final : public UIPopup {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    // Marks one tile and no other.
    void OnClickCell(int index);

    FIELDS(UIPopupFinalReward, _scroll)

private:
    Ref<RecycleScroll> _scroll;
    SharedList<ItemCellData> _cellDatas;
};
