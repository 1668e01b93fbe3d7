#pragma once

#include "combat/projectiles/HorizontalProjectile.h"

// A straight shot that leaves at an angle to the shooter's facing: one rib of a fan.
class AngleProjectile final : public HorizontalProjectile {
public:
    void SetAngle(float angle) { _angle = angle; }

    FIELDS(AngleProjectile, _angle)

private:
    void AddForce() override;

    float _angle = 30;
};
