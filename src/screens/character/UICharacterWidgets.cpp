/*
 * Holds the small parts of the hero's screen: tab buttons, the touch area over the model and the
 * name label. The touch area remembers where each finger last was, turns the way moved since then
 * into rotation or zoom, and passes it on through callbacks without knowing the viewer.
 */
#include "screens/character/UICharacterWidgets.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "state/Shorthands.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/widgets/ExTMPUI.h"

#include <glm/geometric.hpp>

using namespace shorthands;

Animator* UICharacterMenuTab::Anim() {
    // Looked up on first use and then kept; a tab without an animator just switches its two looks.
    if (!_anim) _anim = Get<Animator>();
    return _anim;
}

void UICharacterMenuTab::SetToggle(bool isOn) {
    _isOn = isOn;
    _selectedButton->SetActive(isOn);
    _unselectedButton->SetActive(!isOn);
    if (Anim()) _anim->Play(State());
}

void UICharacterMenuTab::PlayEndStateAnim() {
    // Starts the clip at 1, its end, so no movement is seen.
    if (Anim()) _anim->Play(State(), 0, 1);
}

void UICharacterMenuTab::OnClickButton() { Call(OnClickCallback, _menuType); }

float UICharacterModelTouchBox::Distance() const {
    if (_touchStartPosDict.size() < 2) return _touchSpaceDistance;
    const auto first = _touchStartPosDict.begin();
    return glm::distance(first->second, std::next(first)->second);
}

void UICharacterModelTouchBox::OnPointerDown(PointerEvent& event) {
    const std::size_t fingers = Input::Touches().size();
    if (fingers > 2) return;
    _rotAble = fingers < 2;  // what is left of a pinch turns nothing
    _touchStartPosDict.Set(event.id, event.position);
    if (fingers == 2) _touchSpaceDistance = Distance();
}

void UICharacterModelTouchBox::OnPointerUp(PointerEvent& event) { _touchStartPosDict.Remove(event.id); }

void UICharacterModelTouchBox::OnDrag(PointerEvent& event) {
    const std::size_t fingers = Input::Touches().size();
    if (fingers > 2 || !_touchStartPosDict.Contains(event.id)) return;
    const glm::vec2 moved = event.position - _touchStartPosDict.Get(event.id);
    if (fingers == 2) {
        // The stored position moves along, so each event reports just the way since the last one.
        _touchStartPosDict.Set(event.id, event.position);
        const float before = std::exchange(_touchSpaceDistance, Distance());
        // Only the direction counts: fingers going from 100 to 120 apart give -20 * 0.05 = -1, and
        // so a step of -2.
        Call(ChangeZoomCallback, (before - _touchSpaceDistance) * ZoomMagnification < 0 ? -2.0f : 2.0f);
    } else if (_rotAble) {
        _touchStartPosDict.Set(event.id, event.position);
        // Moving up or down turns the model about X, sideways about Y; 10 units at 0.05 give 0.5.
        Call(ChangeRotXValueCallback, moved.y * RotXMagnification);
        Call(ChangeRotYValueCallback, moved.x * RotYMagnification);
    }
}

// Fingers still down at this moment may never report their lifting here, and their old positions
// would spoil the next touch.
void UICharacterModelTouchBox::OnDisabled() { _touchStartPosDict.clear(); }

void UICharacterName::UpdateUI(const std::string& tid) {
    const auto* row = Tables().Character_PC_Table().TryGetData(tid);
    // An unknown id hides the label instead of leaving the last name on it.
    SetActive(row != nullptr);
    if (row) _nameTMP->SetText(ExtensionMethod::ToTableText(row->str));
}
