#pragma once

#include "combat/projectiles/HorizontalProjectile.h"
#include "engine/animation/Curve.h"

// A straight shot that speeds up or slows down on its way.
class HorizontalCurveProjectile final : public HorizontalProjectile {
public:
    FIELDS(HorizontalCurveProjectile, _curve)

private:
    void AddForce() override;
    Routine HorizontalRangeCheck() override;

    Curve _curve;  // the share of its speed, over the share of the squared range that it has flown
};
