#include "combat/heroes/vedodudir/VedodudirContinueMoveProjectile.h"

#include "combat/units/AIModule.h"
#include "core/scene/SceneHelpers.h"

void VedodudirContinueMoveProjectile::ShootEvent() {
    const glm::vec3 direction = _ignoreRotation ? _shooter->GetTransform().Forward()
                                                : SafeNormalize(_shootPosition - _shooter->Position());
    SetOff(ExtensionMethod::Vector2(direction));
}

void VedodudirContinueMoveProjectile::CheckHit(int index) {
    if (ShooterIsDead()) return;
    // Each row has its own volume, but what is dealt is always the step's second hit.
    HitQuery query = Query({RowAt(index == 0 ? _hitIndex : _hitIndex + 1).row, 1}, Here());
    query.origin = {_shootPosition, GetTransform().Rotation()};
    query.useHitSound = _useHitSoundPlay;
    if (Strike(query) > 0) PlayHitSound();
}
