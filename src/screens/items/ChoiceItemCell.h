#pragma once

#include "core/consts/Item.h"
#include "ui/lists/RecordCell.h"

class ExTMPUI;
class ItemCell;
class UIUseBoxCounter;

struct ChoiceItemCellData {
    Consts::ITEM_TYPE ItemType{};
    std::string ItemId;
    int RewardAmount = 0;  // for one choice
    std::string BoxId;
    std::string RewardId;  // under which the pop-up notes the choice
    int ChoiceCount = 0;

    void SetChoiceCount(int count, bool isAdd) { ChoiceCount += isAdd ? count : -count; }
};

// A reward that the player can pick from a box, with buttons for how often. The box's pop-up keeps the sum of
// all picks; a button that would go past a limit is covered.
class ChoiceItemCell final : public RecordCell<ChoiceItemCellData> {
public:
    void SetItemHoldTMP();
    // Shows the count, and tells the pop-up.
    void SetCounterTMP();
    void SetCounterDimd();
    void UpdateUseBoxCounter(int count, bool isAdd);

    void OnClickMin() { Choose(Record() ? -Record()->ChoiceCount : 0); }
    void OnClickMinus() { Choose(-1); }
    void OnClickPlus() { Choose(1); }
    void OnClickMax();

    // Back to 0; only the first tells the pop-up.
    void ResetChoiceItemCells();
    void ResetCounterTMP();
    void SetResetItemCell();

    FIELDS(ChoiceItemCell, _itemCell, _nameTMP, _holdTMP, _counter)
    OPERATIONS(ChoiceItemCell, OnClickMin, OnClickMinus, OnClickPlus, OnClickMax)

private:
    void ShowRecord(ChoiceItemCellData& reward) override;
    void Choose(int change);

    Ref<ItemCell> _itemCell;
    Ref<ExTMPUI> _nameTMP;
    Ref<ExTMPUI> _holdTMP;
    Ref<UIUseBoxCounter> _counter;
};
