/*
 * Runs the filter panel on two lists: FilterData, which was last submitted, and
 * _currentFilterData, the draft. Show copies the first into the second and sets the buttons from
 * it. A click flips the button and sends its value to UpdateFilterList, which changes the draft.
 * OnClickSubmit makes the draft the new filter and reports it; closing without it leaves
 * FilterData as it was.
 */
#include "screens/items/inventory/UIInventoryFilter.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "state/helpers/ItemHelpers.h"
#include "tables/items/EquipmentRows.h"
#include "ui/helpers/Shown.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/widgets/ExTMPUI.h"

namespace {

std::string LabelOf(const InventoryFilterData& data) {
    using namespace ExtensionMethod;
    switch (data.SendData) {
        using enum Consts::INVENTORY_FILTER_DATA_TYPE;
        case ItemType: return ToTableText(ItemTypeString(data.ItemType));
        case CookType: return data.CookType != 0 ? "완요(로컬" : "요재(로컬";
        case EquipState:
            return ToTableText(data.EquipState == Consts::EQUIP_FILTER_TYPE::islock
                                   ? "str_ui_equip_filter_toggle_02"
                                   : "str_ui_equip_filter_toggle_03");
        case EquipGrade: return EquipGradeString(data.EquipGrede);
        // Leaves the switch for the lookup below, where a set without a row gives an empty label.
        case SetType: break;
    }
    const auto* set = GetEquipmentSetData(data.SetType);
    return set ? ToTableText(set->set_effect_str) : "";
}

}  // namespace

void UIInventoryFilterButton::GetData() {
    // DataIndex is one number for all kinds; FilterType decides which field it goes to and so how
    // it is read. The label is made from the finished data, so it comes last.
    _filterData.SendData = FilterType;
    switch (FilterType) {
        using enum Consts::INVENTORY_FILTER_DATA_TYPE;
        case ItemType: _filterData.ItemType = Consts::ITEM_TYPE{DataIndex}; break;
        case CookType: _filterData.CookType = DataIndex; break;
        case EquipState: _filterData.EquipState = Consts::EQUIP_FILTER_TYPE{DataIndex}; break;
        case SetType: _filterData.SetType = DataIndex; break;
        case EquipGrade: _filterData.EquipGrede = Consts::EQUIP_GRADE{DataIndex}; break;
    }
    SetText(LabelOf(_filterData));
}

void UIInventoryFilterButton::SetText(const std::string& text) {
    // Such a button keeps the text of its layout.
    if (IsTextFix) return;
    for (const auto& label : _typeText) label->SetText(text);
}

void UIInventoryFilterButton::Toggle() { InitSelectIamge(!isSelect); }

void UIInventoryFilterButton::OnClickCell() {
    // The button flips itself first, then reports its value without saying whether it is on. The
    // receiver has to toggle too, and stays in step because both started from the same list.
    Toggle();
    Call(_callback, _filterData);
}

// A panel is filled before its buttons have ever been in sight.
void UIInventoryFilterButton::Refresh(const InventoryFilterDataList& dataList) {
    GetData();
    // GetData must have run before this, since the data says which list to look in.
    InitSelectIamge(dataList.Contains(_filterData));
}

std::vector<UIInventoryFilterButton*> UIInventoryFilter::Buttons() const {
    return GetObject().GetAllInChildren<UIInventoryFilterButton>();
}

void UIInventoryFilter::Show(Consts::INVENTORY_TAB_TYPE type, const InventoryFilterDataList* filterData) {
    SetActive(true);
    // Without a filter the one submitted last is shown again.
    if (filterData) FilterData = *filterData;
    _currentFilterData = FilterData;
    for (UIInventoryFilterButton* button : Buttons()) {
        button->Refresh(_currentFilterData);
        button->SetCallback(Guard(this, [this](const InventoryFilterData& data) { UpdateFilterList(data); }));
    }
    SetFilterButtons(type);
    if (_layoutGroup) _layoutGroup->UpdateLayoutGroup();
}

void UIInventoryFilter::SetFilterButtons(Consts::INVENTORY_TAB_TYPE type) {
    // The groups of all other tabs are hidden, so that one group's buttons don't linger after a
    // change of tab.
    for (const auto& [tab, group] : _itemTypeObj) SetShown(group, tab == type);
}

// The tier is chosen elsewhere.
void UIInventoryFilter::UpdateFilterList(const InventoryFilterData& data) {
    if (data.SendData != Consts::INVENTORY_FILTER_DATA_TYPE::EquipGrade) _currentFilterData.Toggle(data);
}

void UIInventoryFilter::OnClickSubmit() {
    // Stored before the callback runs, so a listener that reads FilterData already finds the new
    // filter.
    FilterData = _currentFilterData;
    Call(_onClcikSubmitCallback, FilterData);
    Close();
}

// Empties the draft and unmarks the buttons together, or the next click would flip them apart.
// FilterData stays until OnClickSubmit.
void UIInventoryFilter::OnClickClear() {
    AllButtonDisable();
    _currentFilterData.FilterClear();
}

void UIInventoryFilter::AllButtonDisable() {
    for (UIInventoryFilterButton* button : Buttons()) button->InitSelectIamge(false);
}
