#pragma once

#include "combat/projectiles/ProjectileBase.h"
#include "engine/animation/Curve.h"

// A throw without physics: it follows two curves to the ground below its target and bursts there, touching
// nothing on the way.
class FixedParabolaProjectile final : public ProjectileBase {
public:
    FIELDS(FixedParabolaProjectile, _verticalCurve, _horizontalCurve)
    OPTIONAL_FIELDS(FixedParabolaProjectile, _mainParticle, _explosionPoint)

private:
    void DataPreEvent() override { Show(_mainParticle, true); }
    void ShootEvent() override;
    void PreHitEvent() override;
    void DisableEvent() override { Show(_explosionPoint, false); }

    Routine MoveAnimation();

    Ref<Object> _mainParticle, _explosionPoint;
    // Over the share of its time: its height in the world, and the share of its way.
    Curve _verticalCurve;
    Curve _horizontalCurve = Curve::Linear();
};
