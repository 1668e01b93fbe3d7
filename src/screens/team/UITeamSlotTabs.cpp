/*
 * Ties each button to its position in the row, keeps the chosen position, and redraws the row and
 * reports the choice when a tap changes it.
 */
#include "screens/team/UITeamSlotTabs.h"

#include "core/Call.h"
#include "engine/ui/Button.h"
#include "ui/helpers/Shown.h"

void UITeamButton::ActivateButton(bool isOnClick) { SetShown(_selectObj, isOnClick); }

void UITeamSlotTabs::OnCreated() {
    for (int index = 0; index < std::ssize(_slotButtons); ++index)
        if (auto* button = _slotButtons[index]->Get<Button>())
            button->OnClick.Add([this, index] { OnClicSlotButton(index); });
}

void UITeamSlotTabs::Init(bool isUse, int index, std::function<void(int)> updateSlots) {
    SetActive(isUse);
    _index = index;
    // The first index is only drawn, not reported, so the caller shows that preset itself.
    _updateSlots = std::move(updateSlots);
    if (isUse) UpdateUI();
}

void UITeamSlotTabs::SetCount(int count) { ShowFirst(_slotButtons, count); }

void UITeamSlotTabs::UpdateUI() {
    for (int index = 0; const auto& button : _slotButtons) button->ActivateButton(index++ == _index);
}

void UITeamSlotTabs::OnClicSlotButton(int index) {
    // Stores the new index and compares the old one, so a tap on the chosen button does nothing.
    if (std::exchange(_index, index) == index) return;
    UpdateUI();
    Call(_updateSlots, index);
}
