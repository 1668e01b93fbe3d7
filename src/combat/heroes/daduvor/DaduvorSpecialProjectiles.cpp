/*
 * Times the strikes and visuals of two standing beams. Each ShootEvent prepares the gate and
 * starts its Active routine, which waits for the shared StrikeOn before it closes the beam and
 * disables the projectile. The order of the waits in Active is the whole schedule.
 */
#include "combat/heroes/daduvor/DaduvorSpecialProjectiles.h"

#include "combat/visuals/EffectTint.h"
#include "engine/animation/Animator.h"
#include "engine/render/Renderer.h"
#include "tables/battle/SkillHitRows.h"

Routine DaduvorBeamProjectile::StrikeOn() const {
    // A row of 5 strikes gives 4 here. The big beam makes the first one itself and reaches 5; the
    // small one stays at 4.
    return Repeat({.count = _skillHitTableData->projectile_loop_count - 1,
                   .interval = _skillHitTableData->projectile_loop_time,
                   .waitsFirst = true,
                   .pace = Series::Pace::CatchesUp},
                  [this](int) { Strike(CarriedRow(), Here()); });
}

void DaduvorBeamProjectile::DisableEvent() {
    for (Object* part : GetObject().Children()) part->SetActive(false);
}

void DaduvorBigSpecialProjectile::ShootEvent() {
    Show(_aniObj, true);
    SetOpen(true);
    StartRoutine(Active());
    PlayAttackSound();
}

Routine DaduvorBigSpecialProjectile::Active() {
    Strike(CarriedRow(), Here());
    co_await StrikeOn();
    Show(_portalEnd, true);
    co_await UnitSeconds(0.116f);
    SetOpen(false);
    co_await Disable(3);
}

void DaduvorBigSpecialProjectile::SetOpen(bool isOpen) const {
    Show({_portalLoop, _beamStart, _flare}, isOpen);
    Show(_beamEnd, !isOpen);
    if (_animator) _animator->SetBool("End", !isOpen);
}

void DaduvorSmallSpecialProjectile::ShootEvent() {
    // The gate is made invisible before its animator is switched on, so it does not flash up
    // before the fade.
    SetGateAlpha(0);
    if (_animator) _animator->SetActive(true);
    StartRoutine(Active());
    PlayAttackSound();
}

Routine DaduvorSmallSpecialProjectile::Active() {
    constexpr float fadeSeconds = 0.25f;
    co_await OverUnitTime(fadeSeconds, [this](float share) { SetGateAlpha(share); });
    Show(_charge, true);
    co_await UnitSeconds(1);
    Show(_charge, false);
    Show(_beam, true);
    co_await StrikeOn();
    Show(_beam, false);
    Show(_beamEnd, true);
    co_await OverUnitTime(fadeSeconds, [this](float share) { SetGateAlpha(1 - share); });
    // The fade has already taken 0.25 of the 3 seconds after the beam's end, so 2.75 are left.
    co_await Disable(3 - fadeSeconds);
}

void DaduvorSmallSpecialProjectile::SetGateAlpha(float alpha) const {
    for (Renderer* renderer : _renderers) SetAlpha(*renderer, alpha);
}
