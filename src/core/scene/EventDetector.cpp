/*
 * Polls whether the selected hero is near and raises an event only when that changes. One routine
 * starts with the component, waits until some hero is selected, then compares each reading with
 * the last.
 */
#include "core/scene/EventDetector.h"

#include "combat/units/AIModule.h"
#include "core/GameManager.h"

#include <glm/geometric.hpp>

void DistanceEventDetector::OnStarted() { StartRoutine(Watch()); }

// Nobody selected counts as far away.
bool DistanceEventDetector::IsHeroNear() const {
    const AIModule* hero = GameManager::SelectedHero();
    return hero && glm::distance(hero->GetTransform().Position(), GetTransform().Position()) <= _distance;
}

Routine DistanceEventDetector::Watch() {
    constexpr float pause = 0.1f;
    bool isInside = false;
    co_await Until([] { return GameManager::SelectedHero() != nullptr; });
    for (;;) {
        co_await RealSeconds(pause);
        const bool isNear = IsHeroNear();
        if (isNear == isInside) continue;
        // With _isOnceOnEnter the second entry ends the routine, so onExit is not raised again
        // either.
        if (isNear && _isOnceOnEnter && _isCallOnEnter) co_return;
        isInside = isNear;
        if (isNear) _isCallOnEnter = true;
        (isNear ? onEnter : onExit).Raise();
    }
}
