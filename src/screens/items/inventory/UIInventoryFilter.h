#pragma once

#include "core/consts/Item.h"
#include "engine/base/Ordered.h"
#include "screens/items/inventory/InventoryFilterData.h"
#include "screens/team/UIFilter.h"

#include <functional>
#include <vector>

class ExTMPUI;
class UILayoutGroup;

// The objects that show on one tab of the inventory only.
using ItemTypeObj = OrderedMap<Consts::INVENTORY_TAB_TYPE, std::vector<Ref<Object>>>;

// One value of the inventory's filter. Its layout names the kind and the value.
class UIInventoryFilterButton final : public UIFilterButtonBase {
public:
    using Callback = std::function<void(const InventoryFilterData&)>;

    Consts::INVENTORY_FILTER_DATA_TYPE FilterType{};
    int DataIndex = 0;
    bool IsTextFix = false;  // the owner writes the label

    void Init() override { GetData(); }
    // Takes over the kind and the value.
    void GetData();
    void SetText(const std::string& text);
    void Toggle() override;
    void OnClickCell();
    // Shows whether the filter holds the value.
    void Refresh(const InventoryFilterDataList& dataList);
    void SetCallback(Callback callback) { _callback = std::move(callback); }

    FIELDS(UIInventoryFilterButton, FilterType, DataIndex, IsTextFix, _typeText)
    OPERATIONS(UIInventoryFilterButton, OnClickCell)

private:
    std::vector<Ref<ExTMPUI>> _typeText;
    Callback _callback;
    InventoryFilterData _filterData;
};

// The filter panel of the inventory and of the lists of equipment. Its buttons change a working copy, which
// counts only when the player confirms it. How a filter works on a list is up to its owner.
class UIInventoryFilter final : public Component {
public:
    using Submit = std::function<void(const InventoryFilterDataList&)>;

    InventoryFilterDataList FilterData;  // as it was last confirmed

    void SetCallback(Submit submitCallback) { _onClcikSubmitCallback = std::move(submitCallback); }
    // Opens the panel with the buttons of a tab, and with the last filter unless another is given.
    void Show(Consts::INVENTORY_TAB_TYPE type, const InventoryFilterDataList* filterData = nullptr);
    void SetFilterButtons(Consts::INVENTORY_TAB_TYPE type);
    void UpdateFilterList(const InventoryFilterData& data);

    void OnClickSubmit();
    // Only the working copy; nothing is confirmed by it.
    void OnClickClear();
    void OnClickClose() { Close(); }
    void AllButtonDisable();
    void ResetFilter() { FilterData.FilterClear(); }
    void Close() { SetActive(false); }

    FIELDS(UIInventoryFilter, _itemTypeObj)
    OPTIONAL_FIELDS(UIInventoryFilter, _layoutGroup)
    OPERATIONS(UIInventoryFilter, OnClickSubmit, OnClickClear, OnClickClose)

private:
    std::vector<UIInventoryFilterButton*> Buttons() const;

    ItemTypeObj _itemTypeObj;
    Ref<UILayoutGroup> _layoutGroup;
    InventoryFilterDataList _currentFilterData;
    Submit _onClcikSubmitCallback;
};
