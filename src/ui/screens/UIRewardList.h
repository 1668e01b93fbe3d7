#pragma once

#include "core/SharedList.h"
#include "ui/UIBase.h"

#include <functional>

class ItemCell;
class RecycleScroll;
struct ItemCellData;

// Shows what the player has just been given, one tile after the other. In a battle that plays by itself it
// also closes by itself.
//
// Options: List (`std::vector<ItemCellData>`), Callback (runs when it closes).
class UIRewardList final : public UIBase {
public:
    void Init() override;
    void Show(const UIOptions& options) override;
    void Close(bool needCached = true) override;
    void UpdateCellData();

    FIELDS(UIRewardList, _recycleScroll, _delayTime)

private:
    Routine Reveal();

    Ref<RecycleScroll> _recycleScroll;
    float _delayTime = 0.05f;  // between two tiles
    std::vector<Ref<ItemCell>> _cellList;
    SharedList<ItemCellData> _cellDataList;
    std::function<void()> _closeCallback;
    RoutineSlot _reveal;
};
