/*
 * Lets the player pick one tier and hands it on only when it is submitted. A tap changes just the
 * pending choice in _selectItemGrade, while FilterData keeps the confirmed one; Show reads the
 * choice back from there, so a tap that was never submitted is forgotten.
 */
#include "screens/equipment/UIEquipmentTierFilter.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "screens/items/inventory/UIInventoryFilter.h"
#include "state/Shorthands.h"
#include "tables/items/Equipment_Table.h"
#include "ui/helpers/Copies.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

using Consts::EQUIP_GRADE;

void UIEquipmentTierFilter::MakeButtons() {
    if (!_buttons.empty()) return;
    // Tiers are counted from 0, hence the one more: a highest grade of 5 gives six buttons, 0 to
    // 5.
    const auto tiers = static_cast<std::size_t>(ToInt(Tables().Equipment_Table().GetMaxEquipGrade())) + 1;
    ShowCopies(_buttons, *_button, tiers);
    for (int tier = 0; const auto& button : _buttons) {
        button->FilterType = Consts::INVENTORY_FILTER_DATA_TYPE::EquipGrade;
        button->DataIndex = tier;
        button->GetData();
        button->SetText(ExtensionMethod::ToTableArgs("str_ui_equip_filter_toggle_04", {tier}));
        button->IsTextFix = true;
        button->SetCallback([this](const InventoryFilterData& choice) { UpdateFilterList(choice); });
        ++tier;
    }
}

// Each change of the choice ends here, so marks and the dimmed submit button can't drift apart.
void UIEquipmentTierFilter::ShowChoice() {
    MakeButtons();
    for (const auto& button : _buttons) button->InitSelectIamge(button->DataIndex == ToInt(_selectItemGrade));
    if (_submitDimmedImage) _submitDimmedImage->SetActive(_selectItemGrade == EQUIP_GRADE::none);
}

void UIEquipmentTierFilter::Init() {
    _selectItemGrade = EQUIP_GRADE::none;
    ShowChoice();
}

void UIEquipmentTierFilter::Show() {
    SetActive(true);
    _selectItemGrade = FilterData.EquipGradeList.empty() ? EQUIP_GRADE::none : FilterData.EquipGradeList[0];
    ShowChoice();
}

void UIEquipmentTierFilter::UpdateFilterList(const InventoryFilterData& choice) {
    _selectItemGrade = choice.EquipGrede;
    ShowChoice();
}

void UIEquipmentTierFilter::OnClickSubmit() {
    if (_selectItemGrade == EQUIP_GRADE::none) return;
    FilterData.EquipGradeList = {_selectItemGrade};
    if (_filterButtonText)
        _filterButtonText->SetText(
            ExtensionMethod::ToTableArgs("str_ui_inventory_button_04", {ToInt(_selectItemGrade)}));
    // Closing comes first, so whatever the callback does to the panel's visibility lasts.
    Close();
    Call(_onClcikSubmitCallback, FilterData);
}

void UIEquipmentTierFilter::Close() {
    // Show activates only this component's own object, so a target that was hidden here must be
    // shown again by whoever opens the panel.
    if (_closeTargetObj)
        _closeTargetObj->SetActive(false);
    else
        SetActive(false);
}
