/*
 * Tells the shooter that it is her current circle, answers hits with damage up to a limit read
 * when it is shot, and lets go of her at its end.
 */
#include "combat/heroes/raraze/RarazeSpecialProjectile.h"

#include "combat/heroes/raraze/RarazeUnit.h"

void RarazeSpecialProjectile::ShootEvent() {
    _rarazeUnit = dynamic_cast<RarazeUnit*>(_shooter.Get());
    if (_rarazeUnit) _rarazeUnit->SetSpecialProjectile(this);
    _hitCount = _rarazeUnit ? _rarazeUnit->SpecialHitCount() : 0;
    _curHitCount = 0;
    AreaHitProjectile::ShootEvent();
}

void RarazeSpecialProjectile::OnHit(AIModule& unit) {
    if (_curHitCount >= _hitCount) return;
    ++_curHitCount;
    DamageActive(unit);
}

void RarazeSpecialProjectile::DuringEndEvent() {
    // She may have drawn a newer one.
    if (!_rarazeUnit || _rarazeUnit->SpecialProjectile() != this) return;
    _rarazeUnit->ActiveBreakthrough5_Buff(false);
    _rarazeUnit->SetSpecialProjectile(nullptr);
}

// Also for one that is ended before its time.
void RarazeSpecialProjectile::DisableEvent() {
    AreaHitProjectile::DisableEvent();
    // If the end was handled before, she no longer points here and this call does nothing.
    DuringEndEvent();
}
