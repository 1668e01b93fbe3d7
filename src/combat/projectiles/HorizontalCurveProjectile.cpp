/*
 * Launches at rest and lets the range check set the speed in each step. The curve must therefore
 * not begin at 0, or the shot would stay where it is.
 */
#include "combat/projectiles/HorizontalCurveProjectile.h"

#include "engine/physics/Body.h"

void HorizontalCurveProjectile::AddForce() {
    GetTransform().SetRotation(ShooterRotation());
    Launch(glm::vec3(0));
}

Routine HorizontalCurveProjectile::HorizontalRangeCheck() {
    MainParticleActive(true);
    co_await FlyToRange([this](float distance) {
        // Both values are squared, so halfway along the curve is read at 0.25.
        if (distance < _realRange)
            _rigidbody->SetVelocity(GetTransform().Forward() * _speed * UnitTimeScale() *
                                    _curve(distance / _realRange));
    });
    StopBody();
    Hit();
}
