#pragma once

#include "engine/base/Event.h"
#include "engine/object/Component.h"

class AIModule;

// One of Canna's threads on a unit, or its burst. Either shows for three seconds.
class CannaThreadObject final : public Component {
public:
    // It stays with the unit.
    void SetThreadEffect(AIModule& target) { _duringCo.Restart(*this, During(target, true)); }
    void SetExplosionEffect(AIModule& target) { _duringCo.Restart(*this, During(target, false)); }

    Event<CannaThreadObject&> OnEndEvent;

private:
    Routine During(AIModule& unit, bool follows);

    RoutineSlot _duringCo;
};

// Slides the weapon that Canna throws three units forward, in her time.
class CannaUnitWeaponMovement final : public Component {
public:
    void Move(const AIModule& canna) { _moveCo.Restart(*this, Slide(canna)); }

private:
    Routine Slide(const AIModule& canna);

    RoutineSlot _moveCo;
};
