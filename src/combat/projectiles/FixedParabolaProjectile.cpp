/*
 * Writes the position by hand over `_endTime` instead of using a body, and hits when that time is
 * up. The hit swaps the flying effect for the burst.
 */
#include "combat/projectiles/FixedParabolaProjectile.h"

#include "engine/base/Numbers.h"

void FixedParabolaProjectile::ShootEvent() {
    _targetPosition.y = 0;
    if (_indicatorType == Consts::INDICATOR_TYPE::circle_projectile)
        ShowCircleIndicator({_targetPosition, GetTransform().Rotation()});
    StartRoutine(MoveAnimation());
}

Routine FixedParabolaProjectile::MoveAnimation() {
    co_await OverUnitTime(_endTime, [this](float share) {
        // A curve may leave 0 to 1, and without the clamp the mix would overshoot either end.
        const glm::vec3 place = glm::mix(_shootPosition, _targetPosition, Clamp01(_horizontalCurve(share)));
        GetTransform().SetPosition({place.x, _verticalCurve(share), place.z});
        _indicators.SetPrograss(share);
    });
    _indicators.StopAll();
    // The curves need not end on the target, so it is put there before it hits.
    GetTransform().SetPosition(_targetPosition);
    Hit();
}

void FixedParabolaProjectile::PreHitEvent() {
    Show(_mainParticle, false);
    Show(_explosionPoint, true);
}
