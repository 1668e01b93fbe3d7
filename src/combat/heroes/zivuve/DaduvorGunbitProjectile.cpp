/*
 * Keeps the last enemy that entered the shot's trigger before its hit, and when the hit ends,
 * strikes and passes itself to Zivuve's ActiveBGunbit.
 */
#include "combat/heroes/zivuve/DaduvorGunbitProjectile.h"

#include "combat/heroes/zivuve/ZivuveUnit.h"
#include "combat/units/UnitHelpers.h"

AIModule* DaduvorGunbitProjectile::Target() const { return _target; }

void DaduvorGunbitProjectile::PreShootEvent() {
    HorizontalProjectile::PreShootEvent();
    _target = nullptr;
    LocalActiveTime = 0;
    LocalActiveCount = 0;
}

void DaduvorGunbitProjectile::OnTriggerEntered(Collider& other) {
    if (_isHit) return;
    // Set before the base class handles the trigger, because HitEndEvent reads it.
    if (AIModule* unit = Utils::GetAiModule(other); IsEnemy(unit)) _target = unit;
    HorizontalProjectile::OnTriggerEntered(other);
}

void DaduvorGunbitProjectile::HitEndEvent() {
    Strike(CarriedRow(), Here());
    auto* zivuve = dynamic_cast<ZivuveUnit*>(_shooter.Get());
    // SitOnTarget uses the gun bits' row without asking whether there is one, so a shot without it
    // must not reach her.
    if (zivuve && _target && HitTableData())
        zivuve->ActiveBGunbit(*this);
    else
        ProjectileBase::ForceDisable(1);
}

void DaduvorGunbitProjectile::ForceDisable() {
    Show(_markStart, false);
    Show(_markEnd, true);
    ProjectileBase::ForceDisable(1);
}

void DaduvorGunbitProjectile::DisableEvent() {
    HorizontalProjectile::DisableEvent();
    Show({_markStart, _markEnd}, false);
}
