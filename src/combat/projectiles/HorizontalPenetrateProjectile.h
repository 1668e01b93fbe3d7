#pragma once

#include "combat/projectiles/HorizontalProjectile.h"
#include "combat/units/UnitSet.h"

// A straight shot that nothing stops. It strikes each enemy that it touches once, and is gone after a second.
class HorizontalPenetrateProjectile final : public HorizontalProjectile {
public:
    void OnTriggerEntered(Collider& other) override;

private:
    void ShootEvent() override;
    Routine HorizontalRangeCheck() override;

    UnitSet _duplication;  // those that this shot has struck
};
