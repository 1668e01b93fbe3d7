/*
 * Steers a seed to one chosen unit. SetTarget has to come before the shot, and DisableEvent clears
 * the target so that the next shot can't inherit it.
 */
#include "combat/heroes/dedoze/DedozeNormalProjectile.h"

#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"

void DedozeNormalProjectile::SetTarget(AIModule* target) { _target = target; }

void DedozeNormalProjectile::ShootEvent() {
    if (!_target) return DisableNow();
    ResetFlight();
    AddForce();
    StartRoutine(GuidedLerp(_target));
}

void DedozeNormalProjectile::OnTriggerEntered(Collider& other) {
    const AIModule* unit = Utils::GetAiModule(other);
    // Touching the target counts only while it is an enemy; any other collider ends the flight
    // only if it is a shot wall.
    if (unit && unit == _target.Get() ? IsEnemy(unit) : IsShotWall(other)) PreHit();
}

void DedozeNormalProjectile::PreHitEvent() {
    GuidedLerpProjectile::PreHitEvent();
    StopBody();
}

void DedozeNormalProjectile::DisableEvent() {
    GuidedLerpProjectile::DisableEvent();
    _target = nullptr;
}
