/*
 * Shows the sorting controls over an item list and passes clicks on to callbacks of the owner.
 * `Init` stores the callbacks and starts with the default option of the tab in `SortType`;
 * `UpdateSortType` later changes the tab. A chosen menu entry comes back through the lambda that
 * `UpdateSortButton` gives it and ends in `UpdateSort`, which keeps the option, tells the owner
 * and closes the menu.
 */
#include "ui/widgets/UIItemFilterButtons.h"

#include "state/helpers/ItemHelpers.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

void UIItemSortTypeButton::SetData(Consts::INVENTORY_FILTER_SORT_OPTION option, Callback callback) {
    SetActive(true);
    _filterType = option;
    _callback = std::move(callback);
    _sortTypeText->SetLocalizeID(ExtensionMethod::GetTableString(option));
}

void UIItemSortTypeButton::OnClickButton() {
    if (_callback) _callback(_filterType);
}

void UIItemFilterButtons::Init(bool isAsc, std::function<void(bool)> onClickAscButton,
                               std::function<void()> onClickFilterButton,
                               std::function<void(SortOption)> onClickSortTypeButton) {
    _onClickAscButton = std::move(onClickAscButton);
    _onClickFilterButton = std::move(onClickFilterButton);
    _onClickSortTypeButton = std::move(onClickSortTypeButton);
    SetAscState(isAsc);
    UpdateSortType(SortType, true);
}

void UIItemFilterButtons::UpdateSortType(Consts::INVENTORY_TAB_TYPE type, bool initSort) {
    SortType = type;
    // Without `initSort` the option that was chosen before stays the current one, and its text is
    // shown again.
    if (initSort) _currentSortOption = ExtensionMethod::GetDefaultOption(type);
    UpdateSortButton();
    UpdateSortText();
    ShowMenu(false);
}

void UIItemFilterButtons::UpdateSortButton() {
    // The entry from the layout is itself entry 0; the copies only follow it.
    if (_sortButtons.empty()) _sortButtons.push_back(_sortButton);
    // `SetData` shows again the entries that are in use. After a tab with five options, one with
    // three leaves two hidden, not showing old texts.
    for (const auto& button : _sortButtons) button->SetActive(false);
    std::size_t shown = 0;
    for (const SortOption option : ExtensionMethod::GetFilterData(SortType)) {
        // Copies are kept for later tabs, so the list only grows up to the longest menu shown.
        if (shown == _sortButtons.size())
            _sortButtons.emplace_back(&Instantiate(*_sortButton, _sortButton->GetObject().Parent()));
        _sortButtons[shown++]->SetData(option, [this](SortOption chosen) { UpdateSort(chosen); });
    }
}

void UIItemFilterButtons::UpdateSortText() {
    _currentOptionText->SetLocalizeID(ExtensionMethod::GetTableString(_currentSortOption));
}

void UIItemFilterButtons::UpdateSort(SortOption option) {
    _currentSortOption = option;
    UpdateSortText();
    // The option is stored first, so an owner that asks `CurrentSortOption` in the callback gets
    // the new one.
    if (_onClickSortTypeButton) _onClickSortTypeButton(option);
    ShowMenu(false);
}

void UIItemFilterButtons::SetAscState(bool isAsc) {
    _isAsc = isAsc;
    _ascIcon->GetTransform().SetLocalEulerAngles({isAsc ? 180 : 0, 0, 0});
}

void UIItemFilterButtons::OnClickAscButton() {
    SetAscState(!_isAsc);
    if (_onClickAscButton) _onClickAscButton(_isAsc);
}

void UIItemFilterButtons::OnClickFilterButton() {
    if (_onClickFilterButton) _onClickFilterButton();
}

void UIItemFilterButtons::ShowMenu(bool shown) {
    _sortButtonLayer->SetActive(shown);
    if (_sortButtonBg) _sortButtonBg->SetActive(shown);
}
