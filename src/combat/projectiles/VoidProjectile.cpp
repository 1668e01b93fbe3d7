/*
 * Moves a rift forward from a point one unit ahead of the shooter, striking on the checks of the
 * base class and resizing its particles as it goes. When the base's move routine is over, Explode
 * hides them and may strike once more.
 */
#include "combat/projectiles/VoidProjectile.h"

#include "combat/units/AIModule.h"

void VoidProjectile::UpdateSimulationSpeed(float timeScale) {
    if (timeScale != 0) ContinueMoveProjectile::UpdateSimulationSpeed(timeScale);
}

void VoidProjectile::ShootEvent() {
    const glm::vec3 direction = _shooter->GetTransform().Forward();
    _shootPosition = _shooter->Position() + direction;
    GetTransform().SetPosition(_shootPosition);
    ActiveMoveParticle(true);
    SetOff(direction);
}

void VoidProjectile::CheckHit(int) {
    // This has to come before the shooter's fields are read, here and in Explode.
    if (ShooterIsDead()) return;
    StrikeWith(_shooter->InfinityCustomInt1 == 2 ? RowAt(_hitIndex + 2) : CarriedRow());
}

void VoidProjectile::StrikeWith(HitRow hit) const {
    if (StrikeWithOwnSound(hit, Here()) > 0) PlayHitSound();
}

Routine VoidProjectile::ContiueMove() {
    co_await ContinueMoveProjectile::ContiueMove();
    Explode();
}

void VoidProjectile::OnMoved(float shareOfTime) {
    for (Object* part : _moveParticles)
        part->GetTransform().SetLocalScale(glm::vec3(_scaleCurve(shareOfTime)));
}

void VoidProjectile::Explode() {
    ActiveMoveParticle(false);
    // The moving particles are hidden in any case; the last strike, its particles and its sound
    // need a living shooter with the flag set.
    if (ShooterIsDead() || !_shooter->InfinityCustomBool1) return;
    StrikeWith(RowAt(_hitIndex + 1));
    ActiveEndParticle(true);
    _shooter->PlayCustomSound("CH_dedoze_01_skill_activeA_01");
}

void VoidProjectile::DisableEvent() {
    ContinueMoveProjectile::DisableEvent();
    ActiveEndParticle(false);
}
