#pragma once

#include "core/SharedList.h"
#include "engine/base/Fields.h"
#include "engine/base/Ordered.h"
#include "engine/object/Object.h"
#include "screens/items/DecompositionRewardData.h"

#include <functional>
#include <string>

class ExTMPUI;
class ItemCell;
class RecycleScroll;
class UICounter;

// What is picked to be taken apart or sold, and what the player gets for it.
class UIInventoryDecompositionRewardPopup final : public Component {
public:
    void Show(bool isEquipTab);
    void UpdateData(const OrderedMap<std::string, int>& picks, const OrderedMap<std::string, int>& rewards);

    FIELDS(UIInventoryDecompositionRewardPopup, _tabTypeDescText, _descText, _matScroll, _rewardScroll)

private:
    struct List {
        bool isOfPicks;
        SharedList<DecompositionRewardData> data = {};
        bool isReady = false;

        void Fill(RecycleScroll& scroll, const std::vector<DecompositionRewardData>& rows);
    };

    Ref<ExTMPUI> _tabTypeDescText;
    Ref<ExTMPUI> _descText;
    Ref<RecycleScroll> _matScroll;
    Ref<RecycleScroll> _rewardScroll;
    List _matData{true};
    List _rewardData{false};
};

// Asks how many of a stack.
class UIInventoryDecompositionAmountPopup final : public Component {
public:
    // One of the two callbacks runs, the second also when the panel is closed in any other way.
    void Show(const std::string& key, int held, std::function<void(int count)> submitCallback,
              std::function<void()> closeCallback);
    void OnClickSubmitButton();
    void OnClickCloseButton() { Close(); }
    void Close() { SetActive(false); }

    void OnDisabled() override;

    FIELDS(UIInventoryDecompositionAmountPopup, _titleText, _itemCell, _counter)
    OPERATIONS(UIInventoryDecompositionAmountPopup, OnClickSubmitButton, OnClickCloseButton)

private:
    void ShowCount(const std::string& key, int count);

    Ref<ExTMPUI> _titleText;
    Ref<ItemCell> _itemCell;
    Ref<UICounter> _counter;
    std::function<void(int)> _submitCallback;
    std::function<void()> _closeCallback;
};
