/*
 * Turns pointer events on a hero card into taps and drags and reports both to the team screen. A
 * press begins on a filled card in OnPointerDown; OnDrag then moves the card with the pointer,
 * OnEntered notes the place it crosses, and OnPointerUp picks between a swap and a tap. EndPress
 * clears the state these handlers share. Init must come first, since the handlers call the screen
 * it stores.
 */
#include "screens/team/TeamSlot.h"

#include "core/Call.h"
#include "core/audio/AudioManager.h"
#include "engine/input/Input.h"
#include "engine/ui/RectSensor.h"
#include "engine/ui/RectTransform.h"
#include "screens/team/HeroCard.h"
#include "screens/team/TeamRules.h"
#include "screens/team/UITeam.h"
#include "state/Shorthands.h"
#include "state/ranking/BossInfo.h"
#include "story/tutorial/TutorialManager.h"

void TeamSlot::Init(UITeam& screen, int index, std::function<void()> dragEnded) {
    _uiTeam = &screen;
    _index = index;
    _onDragEndCallback = std::move(dragEnded);
    _sensor->Entered.Add(this, &TeamSlot::OnEntered);
}

void TeamSlot::SetSlot(std::shared_ptr<SarnInfo> hero, Consts::CONTENTS_TYPE_ID content) {
    // A hero without a table row counts as none, so the code below can read Row() without a check.
    sarnData = hero && hero->Row() ? std::move(hero) : nullptr;
    slotMain->SetActive(sarnData != nullptr);
    if (!sarnData) return;
    const bool isHelper = TeamRules::IsHelper(sarnData);
    _card->ShowRow(*sarnData->Row(), !isHelper);
    _card->ShowGrowth(sarnData.get());
    _supportImage->SetActive(isHelper);
    _isStoryImage->SetActive(sarnData->CharacterUseType == CHARACTER_USE_TYPE::Story);
    _isUsedImage->SetActive(content == Consts::CONTENTS_TYPE_ID::total &&
                            shorthands::Player().TotalInfo.HasFought(sarnData->Tid));
}

void TeamSlot::OnPointerDown(PointerEvent& event) {
    if (event.button != 0) return;
    AudioManager::Instance()->PlayButtonSound();
    _isPress = sarnData != nullptr;
    if (!_isPress) _uiTeam->OnClickTeamSlot(nullptr, _index);
}

void TeamSlot::OnDrag(PointerEvent& event) {
    const TutorialManager* tutorial = TutorialManager::Instance();
    if (!_isPress || event.button != 0 || (tutorial && tutorial->isTutorialing)) return;
    RectTransform& rect = RectTransform::Of(GetObject());
    // Over the other places.
    if (!std::exchange(_isDrag, true)) rect.Parent()->GetObject().SetAsLastSibling();
    // The pointer may give no local point; the card then stays where it was.
    if (const auto point = rect.Parent()->ScreenToLocal(event.position)) rect.SetAnchoredPosition(*point);
}

void TeamSlot::OnEntered(RectSensor& other) {
    const auto* place = other.Get<UITeamCharacterSlot>();
    if (!_isDrag || !place) return;
    _targetIndex = place->SlotIndex();
    _uiTeam->UpdateCharacterSelectSlot(*_targetIndex);
}

void TeamSlot::OnPointerUp(PointerEvent& event) {
    if (event.button != 0 || !_isPress) return;
    // EndPress wipes the drag flag and the target, so both are read before it.
    const bool isTap = !_isDrag && !Input::FocusLost();
    const auto target = _targetIndex;
    EndPress();
    if (target)
        _uiTeam->UpdateChangeTeamSlot(_index, *target);
    else if (isTap)
        _uiTeam->OnClickTeamSlot(sarnData, _index);
}

// Also runs when the card is disabled in the middle of a drag, which would otherwise leave it
// stranded away from its place. A press without a drag doesn't call back.
void TeamSlot::EndPress() {
    if (_isDrag) Call(_onDragEndCallback);
    _isPress = _isDrag = false;
    _targetIndex.reset();
}

void UITeamCharacterSlot::Init(UITeam& screen) {
    _teamSlot->Init(screen, _slotIndex, Guard(this, [this] { SetTeamSlot(); }));
}

void UITeamCharacterSlot::SetTeamSlot() {
    RectTransform::Of(_teamSlot->GetObject()).SetAnchoredPosition({0, 0});
}

void UITeamCharacterSlot::UpdateUI() { _emptySlotLayer->SetActive(!_teamSlot->Hero()); }
