#pragma once

#include "engine/base/Log.h"
#include "ui/UIPopup.h"
#include "ui/cells/ChoiceItemCell.h"

// Opens boxes. Where the player picks what is in them, it keeps the sum of his picks for the cells.
class UIPopupUseBox : public UIPopup {
public:
    void Show(const UIOptions&) override { NOT_BUILT(); }

    bool IsChoosing() const { return _choicePopupObj && _choicePopupObj->ActiveSelf(); }
    // How many more may be picked.
    int GetEnableUseCount() const { return _maxUseCount - _selectedCount; }
    void SetMaxUseCount(int count, bool isAdd) {
        _selectedCount += isAdd ? count : -count;
        for (const auto& cell : _choiceItemCells) cell->SetCounterDimd();
    }
    void SetChoicedItems(const std::string& rewardId, int count) {
        if (count == 0)
            _choicedItems.Remove(rewardId);
        else
            _choicedItems.Set(rewardId, count);
    }

protected:
    Ref<Object> _choicePopupObj;
    std::vector<Ref<ChoiceItemCell>> _choiceItemCells;
    OrderedMap<std::string, int> _choicedItems;
    int _maxUseCount = 0;
    int _selectedCount = 0;
};
