/*
 * Launches at a random angle about the vertical axis and leaves the steering to the GuidedLerp
 * routine, which follows the enemy nearest at the moment of the shot. Without an enemy it is
 * disabled before anything is launched.
 */
#include "combat/projectiles/VaruvaProjectile.h"

#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "engine/base/Random.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

void VaruvaProjectile::SetTarget(AIModule* target) { _target = target; }

bool VaruvaProjectile::IsStronger() const { return _shooter && _shooter->InfinityCustomBool1; }

void VaruvaProjectile::UpdateSimulationSpeed(float timeScale) {
    // A scale of zero isn't passed on, so the shot flies on while its shooter's time stands still.
    if (timeScale != 0) GuidedLerpProjectile::UpdateSimulationSpeed(timeScale);
}

void VaruvaProjectile::ShootEvent() {
    SetTarget(NearestEnemy());
    if (!_target) return DisableNow();
    ResetFlight();
    AddForce();
    Show(_projectileParticles, true);
    StartRoutine(GuidedLerp(_target));
}

void VaruvaProjectile::AddForce() {
    Launch(Euler({0, Random::Range(0.0f, 360.0f), 0}) * GetTransform().Forward() * _speed);
}

void VaruvaProjectile::OnTriggerEntered(Collider& other) {
    const AIModule* unit = Utils::GetAiModule(other);
    // The condition spans the whole chain: the active target is asked whether it is an enemy,
    // anything else only whether it is a wall.
    if (unit && unit == _target && unit->isActive() ? IsEnemy(unit) : IsShotWall(other)) PreHit();
}

void VaruvaProjectile::Hit() {
    if (_isHit) return;
    GuidedLerpProjectile::Hit();
    const std::size_t burst = IsStronger() ? 1 : 0;
    // A list without a second entry shows no burst for the stronger shot.
    if (burst < _endParticles.size()) Show(_endParticles[burst], true);
    Show(_projectileParticles, false);
    _rigidbody->SetVelocity(glm::vec3(0));
}

void VaruvaProjectile::HitEndEvent() {
    Strike(IsStronger() ? RowAt(_hitIndex + 1) : CarriedRow(), Here());
    ForceDisable(1);
}

void VaruvaProjectile::DisableEvent() {
    GuidedLerpProjectile::DisableEvent();
    Show(_endParticles, false);
    _target = nullptr;
}
