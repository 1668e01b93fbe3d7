/*
 * Holds a thread at a unit for three seconds and slides a thrown weapon forward.
 */
#include "combat/heroes/canna/CannaThreadObject.h"

#include "combat/units/AIModule.h"
#include "engine/base/Clock.h"
#include "engine/object/Object.h"

Routine CannaThreadObject::During(AIModule& unit, bool follows) {
    const Ref<AIModule> target = &unit;
    for (float time = 0; time < 3; time += Clock::DeltaTime()) {
        // Without following, only the first pass places it. The height stays its own.
        if (target && (follows || time == 0))
            GetTransform().SetPosition(
                {target->Position().x, GetTransform().Position().y, target->Position().z});
        co_await NextFrame();
    }
    OnEndEvent(*this);
}

Routine CannaUnitWeaponMovement::Slide(const AIModule& canna) {
    constexpr float speed = 6;
    const Ref<const AIModule> thrower = &canna;
    Transform& place = GetTransform();
    // Ends after 3 units, half a second at this speed in the thrower's time, or once the thrower
    // is gone.
    for (const glm::vec3 start = place.Position(); thrower && glm::distance(place.Position(), start) < 3;) {
        co_await PhysicsStep();
        if (thrower)
            place.SetPosition(place.Position() + place.Forward() * (speed * thrower->UnitFixedDeltaTime()));
    }
}
