#include "core/input/Joystick.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/GameManager.h"
#include "engine/ui/EventSystem.h"

#include <glm/geometric.hpp>

#include <algorithm>

namespace {

// The other modes leave the hero who is played to the player.
bool IsOnAutomaticPlay() {
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    return battle && battle->AutoControllMode() == AutoControllState::AllAuto;
}

}  // namespace

// A boss's entrance and a story end in front of it, and the thumb may be there before.
void Joystick::OnFrame() {
    EventSystem* events = _pointer ? nullptr : EventSystem::Current();
    PointerEvent* waiting = events ? events->FindWaiting(GetObject()) : nullptr;
    if (!waiting) return;
    waiting->pressed = waiting->dragged = &GetObject();
    OnPointerDown(*waiting);
}

// Only a push ends automatic play: a tap may have been meant for a story that has just ended.
void Joystick::OnPointerDown(PointerEvent& event) {
    if (_pointer)
        event.dragged = nullptr;
    else if (!IsOnAutomaticPlay())
        OnDrag(event);
}

void Joystick::OnDrag(PointerEvent& event) {
    if (_pointer.value_or(event.id) != event.id) return;
    _pointer = event.id;
    const RectTransform& rect = RectTransform::Of(GetObject());
    const auto point = rect.ScreenToLocal(event.position);
    if (!point || rect.Width() <= 0) return;
    const glm::vec2 direction = (*point - rect.Area().Centre()) / (rect.Width() / 2);
    Push(direction / std::max(glm::length(direction), 1.0f));
}

void Joystick::OnPointerUp(PointerEvent& event) {
    if (event.id == _pointer) Rest();
}

// A thumb that stays there through a story waits for the stick, too.
void Joystick::OnDisabled() {
    if (EventSystem* events = _pointer ? EventSystem::Current() : nullptr) events->LetGo(*_pointer);
    Rest();
}

void Joystick::Rest() {
    _pointer.reset();
    Push(glm::vec2(0));
}

void Joystick::Push(glm::vec2 direction) {
    _direction = direction;
    ShowDirection(direction);
}

void Joystick::ShowDirection(glm::vec2 direction) {
    if (_handle) _handle->SetAnchoredPosition(direction * (RectTransform::Of(GetObject()).Width() / 2));
}
