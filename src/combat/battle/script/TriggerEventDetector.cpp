/*
 * Turns the collider on its object into a trigger that reports the selected hero coming and going.
 * OnCreated switches the volume off, and each enabling starts a routine that switches it on at the
 * end of the frame. Entering and leaving pass through the same test, IsTrigger, before they change
 * state and raise an event.
 */
#include "combat/battle/script/TriggerEventDetector.h"

#include "combat/battle/script/EventControllerNode.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "engine/physics/Collider.h"
#include "ui/SceneManager.h"

Collider* TriggerEventDetector::Collider() const { return Get<::Collider>(); }

void TriggerEventDetector::OnCreated() {
    if (Get<EventControllerNode>()) _isOnceOnEnter = true;
    ::Collider* volume = Collider();
    if (!volume) return;
    volume->SetTrigger(true);
    volume->SetEnabled(false);
}

void TriggerEventDetector::OnEnabled() { StartRoutine(Arm()); }

Routine TriggerEventDetector::Arm() {
    co_await EndOfFrame();
    // The collider is looked up afresh after the wait and may be missing.
    if (::Collider* volume = Collider()) volume->SetEnabled(true);
}

bool TriggerEventDetector::IsTrigger(const ::Collider& other) const {
    const SceneState scene = SceneManager::Current();
    // Besides the combat scene, the state None is accepted too.
    if (scene != SceneState::None && scene != SceneState::CombatScene) return false;
    if (_isOnceOnEnter && _isCallOnEnter) return false;
    const AIModule* hero = GameManager::SelectedHero();
    // The objects are compared, so a collider on a child object of the hero doesn't count.
    return hero && &hero->GetObject() == &other.GetObject();
}

void TriggerEventDetector::OnTriggerEntered(::Collider& other) {
    if (!IsTrigger(other)) return;
    _isStay = true;
    _isCallOnEnter = true;
    onEnter.Raise();
}

void TriggerEventDetector::OnTriggerLeft(::Collider& other) {
    if (!IsTrigger(other)) return;
    _isStay = false;
    onExit.Raise();
}
