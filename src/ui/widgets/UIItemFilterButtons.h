#pragma once

#include "core/consts/Item.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <functional>
#include <vector>

class ExImage;
class ExTMPUI;

// One entry of the sort menu.
class UIItemSortTypeButton final : public Component {
public:
    using Callback = std::function<void(Consts::INVENTORY_FILTER_SORT_OPTION)>;

    void SetData(Consts::INVENTORY_FILTER_SORT_OPTION option, Callback callback);
    void OnClickButton();

    FIELDS(UIItemSortTypeButton, _sortTypeText)
    OPERATIONS(UIItemSortTypeButton, OnClickButton)

private:
    Ref<ExTMPUI> _sortTypeText;
    Consts::INVENTORY_FILTER_SORT_OPTION _filterType{};
    Callback _callback;
};

// The bar over an item list: the direction of the sorting, what it goes by, and the filter. What can be
// sorted by depends on the tab of the inventory.
class UIItemFilterButtons final : public Component {
public:
    using SortOption = Consts::INVENTORY_FILTER_SORT_OPTION;

    Consts::INVENTORY_TAB_TYPE SortType{};

    void Init(bool isAsc, std::function<void(bool)> onClickAscButton,
              std::function<void()> onClickFilterButton,
              std::function<void(SortOption)> onClickSortTypeButton);
    // With `initSort` the list is sorted as the tab is at first.
    void UpdateSortType(Consts::INVENTORY_TAB_TYPE type, bool initSort);
    void UpdateSort(SortOption option);
    void SetAscState(bool isAsc);
    SortOption CurrentSortOption() const { return _currentSortOption; }

    void OnClickAscButton();
    void OnClickFilterButton();
    void OnClickShowSortButtons() { ShowMenu(!_sortButtonLayer->ActiveSelf()); }
    void OnClickCloseSortbutton() { ShowMenu(false); }

    FIELDS(UIItemFilterButtons, SortType, _ascIcon, _currentOptionText, _sortButtonLayer, _sortButton)
    OPTIONAL_FIELDS(UIItemFilterButtons, _sortButtonBg)
    OPERATIONS(UIItemFilterButtons, OnClickAscButton, OnClickFilterButton, OnClickShowSortButtons,
               OnClickCloseSortbutton)

private:
    void ShowMenu(bool shown);
    void UpdateSortButton();
    void UpdateSortText();

    Ref<ExImage> _ascIcon;
    Ref<ExTMPUI> _currentOptionText;
    Ref<Object> _sortButtonLayer;           // the menu
    Ref<Object> _sortButtonBg;              // what lies behind it and closes it
    Ref<UIItemSortTypeButton> _sortButton;  // the first entry, from which the others are copied
    std::vector<Ref<UIItemSortTypeButton>> _sortButtons;
    std::function<void(bool)> _onClickAscButton;
    std::function<void()> _onClickFilterButton;
    std::function<void(SortOption)> _onClickSortTypeButton;
    bool _isAsc = false;
    SortOption _currentSortOption{};
};
