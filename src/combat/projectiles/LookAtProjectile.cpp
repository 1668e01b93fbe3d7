/*
 * Launches a shot towards its target point, then waits in a routine kept in _flight until it has
 * flown its range.
 */
#include "combat/projectiles/LookAtProjectile.h"

void LookAtProjectile::ShootEvent() {
    AddForce();
    _flight.Restart(*this, HorizontalRangeCheck());
}

void LookAtProjectile::AddForce() { AddForce(SafeNormalize(_targetPosition - _shootPosition)); }

void LookAtProjectile::AddForce(glm::vec3 dir) {
    GetTransform().SetRotation(ShooterRotation());
    Launch(dir * _speed);
}

Routine LookAtProjectile::HorizontalRangeCheck() {
    MainParticleActive(true);
    co_await FlyToRange();
    StopBody();
    if (_distanceEndHit) co_return Hit();
    if (_hitStop) ColliderSwitch(false);
    MainParticleActive(false);
    ForceDisable(1);
}

void LookAtProjectile::PreHitEvent() {
    ProjectileTrigger::PreHitEvent();
    // A hit on the way stops the range check here, before that check can end the shot again.
    _flight.Stop();
}
