/*
 * Keeps a list of numbered slots, a detail popup and a totem in step with one hero's breakthrough
 * level. A click on a slot or on the quick button opens the popup at an index, and the popup
 * reports success or closing through callbacks that both redraw the page. Show sets all of this up
 * for a hero; without one it hides the slots and puts the totem away.
 */
#include "screens/character/limit/UICharacterLimitbreak.h"

#include "core/Call.h"
#include "engine/base/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "screens/character/limit/UICharacterLimitObject.h"
#include "screens/character/limit/UICharacterLimitbreakDetailPopup.h"
#include "state/heroes/SarnInfo.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

void UICharacterLimitSlot::UpdateUI(const SarnInfo& hero) {
    _slotIndexText->SetText(Format("{0:00}", _index + 1));
    // Indices count from 0 and levels from 1: at breakthrough 2, the slots with index 0 and 1 take
    // the colour of reached ones.
    ActiveSlot(_index < hero.Breakthrough());
}

void UICharacterLimitSlot::ActiveSlot(bool isReached) {
    const char* colour = isReached ? "#9B8CFF" : "#EEEFF2";
    ExtensionMethod::SetColor(*_slotIndexText, colour);
    ExtensionMethod::SetColor(*_slotActiveImage, colour);
}

void UICharacterLimitSlot::OnClickSlot() { Call(OnClickCallback, _index); }

void UICharacterLimitbreak::OnCreated() {
    for (const auto& slot : _slotList) slot->OnClickCallback = [this](int index) { OnClickSlot(index); };
    _detailInfoPopup->OnLimitSuccessCallback = _detailInfoPopup->OnCloseCallback = [this] { UpdateUI(); };
}

void UICharacterLimitbreak::Show(const std::string& tid) {
    UICharacterBase::Show(tid);
    // Comes before the totem is shown, because closing can start a glide back to the whole view.
    // The totem's own Show then stops that glide and sets the view at once.
    _detailInfoPopup->Close();
    SetShown(_slotList, _charInfo != nullptr);
    if (!_charInfo) return CloseLimitObject();
    if (LimitObject()) _limitObject->Show(_charInfo->Breakthrough());
    UpdateUI();
    if (_scrollRect) _scrollRect->SetNormalisedPosition({1, 1});
}

void UICharacterLimitbreak::Close() {
    UICharacterBase::Close();
    CloseLimitObject();
}

void UICharacterLimitbreak::UpdateUI() {
    if (!_charInfo) return;
    for (const auto& slot : _slotList) slot->UpdateUI(*_charInfo);
    if (_quickSelect) _quickSelect->SetActive(!_charInfo->GetIsMaxLimit());
    // Uses the field and not LimitObject(), so that a mere refresh doesn't make a totem.
    if (_limitObject) _limitObject->UpdateUI(_charInfo->Breakthrough());
}

void UICharacterLimitbreak::OnClickSlot(int index) {
    if (_charInfo) _detailInfoPopup->Show(_charInfo, index);
}

void UICharacterLimitbreak::OnClickQuickSelectButton() {
    // The level reached is also the index of the next slot: at breakthrough 2, index 2 opens level
    // 3. At the highest level there is no next slot to open.
    if (_charInfo && !_charInfo->GetIsMaxLimit()) OnClickSlot(_charInfo->Breakthrough());
}

UICharacterLimitObject* UICharacterLimitbreak::LimitObject() {
    return CameraProp::Needed(_limitObject, "UICharacterLimitObject");
}

void UICharacterLimitbreak::CloseLimitObject() {
    if (_limitObject) _limitObject->Close();
}
