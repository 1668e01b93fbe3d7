/*
 * Starts the pod ahead of the shooter, leaves its travel to the base class and adds one last
 * strike when that travel has run out. The hit index chosen in SetHitTableData also fixes the
 * burst, which takes the row after it. The moving particles run from the shot to the burst, the
 * end particles from the burst until the projectile is disabled.
 */
#include "combat/heroes/dedoze/DedozeActiveAProjectile.h"

#include "combat/heroes/kit/HeroEffects.h"
#include "combat/skills/ParticlePlayData.h"
#include "combat/units/AIModule.h"
#include "engine/animation/ParticleEffect.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/SkillRows.h"

void DedozeActiveAProjectile::SetHitTableData(int) {
    // The second pair also needs row 2 to exist; a skill without it stays with rows 0 and 1.
    const bool hasSecondPair = _shooter->Breakthrough >= 3 && RowAt(2).row;
    ContinueMoveProjectile::SetHitTableData(hasSecondPair ? 2 : 0);
}

void DedozeActiveAProjectile::ShootEvent() {
    const ParticlePlayData* muzzle = _shooter->ParticleSet(Key());
    // The muzzle effect's local z is the distance at which the pod starts; without the effect or
    // its root it starts at her own position.
    const float offset = muzzle && muzzle->Root ? muzzle->Root->GetTransform().LocalPosition().z : 0;
    const glm::vec3 direction = _shooter->GetTransform().Forward();
    _shootPosition = _shooter->Position() + direction * offset;
    _targetPosition = _shootPosition + direction;
    GetTransform().SetPosition(_shootPosition);
    GetTransform().SetLocalScale(glm::vec3(_hitRadius));
    HeroEffects::Switch(_moveParticles, true);
    ContinueMoveProjectile::ShootEvent();
}

Routine DedozeActiveAProjectile::ContiueMove() {
    co_await ContinueMoveProjectile::ContiueMove();
    Explode();
}

void DedozeActiveAProjectile::Explode() {
    StrikeWithOwnSound(RowAt(_hitIndex + 1), Here());
    HeroEffects::Switch(_moveParticles, false);
    HeroEffects::Switch(_endParticles, true);
    if (_shooter) _shooter->PlayCustomSound(_skillTableData->tid);
}

void DedozeActiveAProjectile::DisableEvent() {
    ContinueMoveProjectile::DisableEvent();
    HeroEffects::Switch(_endParticles, false);
}
