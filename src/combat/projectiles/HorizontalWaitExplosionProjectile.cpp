/*
 * Splits the hit into two strikes from the same place. Its `HitEndEvent()` replaces the base's,
 * which would disable the shot after the first one; here `WaitExplosion()` does so after the
 * second.
 */
#include "combat/projectiles/HorizontalWaitExplosionProjectile.h"

void HorizontalWaitExplosionProjectile::Hit() {
    if (_isHit) return;
    PreHitEvent();
    Transform& place = GetTransform();
    const glm::vec3 position = place.Position();
    // Raised to the ground if it sank below, and with its rotation reset, before `Here()` is read
    // for the strikes.
    place.SetPosition({position.x, std::max(position.y, 0.0f), position.z});
    place.SetRotation({1, 0, 0, 0});
    _isHit = true;
    PlayAllSound();
    HitEndEvent();
}

void HorizontalWaitExplosionProjectile::HitEndEvent() {
    Strike(CarriedRow(), Here());
    StartRoutine(WaitExplosion());
}

Routine HorizontalWaitExplosionProjectile::WaitExplosion() {
    co_await UnitSeconds(_waitTime);
    Show(_waitExplosion, true);
    co_await UnitSeconds(0.25f);
    Strike(RowAt(_hitIndex + 1), Here());
    co_await Disable(1);
}

void HorizontalWaitExplosionProjectile::DisableEvent() {
    HorizontalProjectile::DisableEvent();
    Show(_waitExplosion, false);
}
