#pragma once

#include "combat/projectiles/ProjectileBase.h"

// Strikes nobody itself, but sends out the projectiles of the next hit row all around it, one after another
// like the spokes of a wheel. Its own row says how many, and how fast.
class CircleParabolaProjectile final : public ProjectileBase {
public:
    FIELDS(CircleParabolaProjectile, _startAngle, _rotationAngle)

private:
    void ShootEvent() override { StartRoutine(CircleLoop()); }

    Routine CircleLoop();
    void ShootSpoke(HitRow spoke, HitOrigin hub, float angle) const;

    // Only their difference counts: the first spoke always goes straight ahead.
    float _startAngle = 0;
    float _rotationAngle = 360;
};
