#pragma once

#include "combat/projectiles/ProjectileTrigger.h"

// A mortar shot: it rises straight up, and comes straight down over its target, where a circle warns of it.
// It bursts on the ground or on a wall for shots, and passes through units.
class VerticalProjectile final : public ProjectileTrigger {
public:
    void OnTriggerEntered(Collider& other) override;

    FIELDS(VerticalProjectile, _maxHight)

private:
    void ShootEvent() override;
    void PreHitEvent() override;
    void DisableEvent() override;

    Routine VerticalRangeCheck();
    // Shows the circle if there is ground below the target, and says how long the flight will take.
    float WarnOfLanding(float top, float bottom);

    float _maxHight = 5;  // that it climbs
};
