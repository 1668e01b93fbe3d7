/*
 * Lists a hero's tuning options in slots and opens the popup that rolls one of them anew. A click
 * on an open slot passes its index to ShowMainPopup, and the popup's callback redraws the slots
 * when a run ends.
 */
#include "screens/character/tuning/UICharacterRebalance.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Slider.h"
#include "screens/character/tuning/UICharacterRebalanceMainPopup.h"
#include "screens/equipment/UIEquipEngraveInfoPopup.h"
#include "state/Shorthands.h"
#include "state/heroes/SarnInfo.h"
#include "tables/heroes/Character_Breakthrough_Table.h"
#include "ui/helpers/Shown.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UICharacterRebalanceSlot::UpadateUI(const OptionInfo& option) {
    // An empty option means a slot that isn't open yet. Its option texts are left alone, since
    // their layer is hidden.
    _isLock = option.IsEmpty();
    _lockLayer->SetActive(_isLock);
    _unLockLayer->SetActive(!_isLock);
    const int opensAt = Tables().Character_Breakthrough_Table().GetSlotUnlockBreakthrough(_slotIndex);
    _lockText->SetText(ExtensionMethod::ToTableArgs("str_ui_char_tuning_lock_msg_02", {opensAt}));
    if (_isLock) return;
    _optionTypeText->SetText(option.OptionName());
    _optionValueText->SetText(option.ValueString);
    _optionVaSlider->SetValue(option.GetBaseValue());
}

void UICharacterRebalanceSlot::OnClickButton() {
    // A locked slot only tells which breakthrough opens it.
    if (!_isLock) return Call(_onClickCallback, _slotIndex);
    const int opensAt = Tables().Character_Breakthrough_Table().GetSlotUnlockBreakthrough(_slotIndex);
    Toast(ExtensionMethod::ToTableArgs("str_ui_char_tuning_lock_msg_01", {opensAt}));
}

void UICharacterRebalance::OnCreated() {
    for (const auto& slot : _rebalanceSlotArr) slot->SetCallback([this](int index) { ShowMainPopup(index); });
    _rebalanceMainPopup->SetRebalanceSuccessCallback([this] { UpdateSlotUI(); });
}

void UICharacterRebalance::Show(const std::string& tid) {
    UICharacterBase::Show(tid);
    UpdateSlotUI();
    _rebalanceMainPopup->UpdateUI();
}

void UICharacterRebalance::Close() {
    // Puts the popups away before the page itself closes.
    StartOver();
    UICharacterBase::Close();
}

void UICharacterRebalance::UpdateSlotUI() {
    SetShown(_rebalanceSlotArr, _charInfo != nullptr);
    if (!_charInfo) return;
    // Options go by the slot's place in the array, while a click reports the slot's own
    // _slotIndex, so the layout has to keep the two equal, counting from 0.
    for (int index = 0; const auto& slot : _rebalanceSlotArr)
        if (const OptionInfo* option = _charInfo->GetRebalanceOption(index++)) slot->UpadateUI(*option);
}

void UICharacterRebalance::ShowMainPopup(int slotIndex) {
    if (_charInfo) _rebalanceMainPopup->Show(_charInfo, slotIndex);
}

void UICharacterRebalance::OnClickShowOptionDescPopup() {
    if (_infoPop) _infoPop->Show();
}

void UICharacterRebalance::PopupOff() {
    _rebalanceMainPopup->Close();
    SetShown(_infoPop, false);
}
