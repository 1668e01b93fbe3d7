/*
 * Strikes seven times from one spot while a ground mark fades in and out beside it. The shooter
 * hears of the start and the end, and PreDisableEvent sends the latter.
 */
#include "combat/heroes/virezid/VirezidContinueProjectile.h"

#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "engine/render/Renderer.h"

void VirezidContinueProjectile::ShootEvent() {
    ContinueProjectile::ShootEvent();
    _shooter->CustomUnitEvent("activeB_start", _pivot->GetTransform());
}

Routine VirezidContinueProjectile::ContinueHit() {
    StartRoutine(ShowMark());
    if (_waitTime > 0) co_await UnitSeconds(_waitTime);
    // Each strike uses a row of its own: from a hit index of 2 they are rows 2 to 8.
    co_await Repeat({.count = 7, .interval = 0.1f}, [this](int index) { CheckHit(index); });
    PreDisableEvent();
}

void VirezidContinueProjectile::CheckHit(int index) {
    const HitRow hit{_skillData->GetSkillHitTableData(0, _hitIndex + index), _hitIndex + index};
    // A dead shooter stops the damage, but the strikes are still counted through to the end.
    if (!ShooterIsDead() && StrikeWithOwnSound(hit, Here()) > 0) PlayHitSound();
}

void VirezidContinueProjectile::PreDisableEvent() {
    ContinueProjectile::PreDisableEvent();
    if (_shooter) _shooter->CustomUnitEvent("activeB_end");
}

Routine VirezidContinueProjectile::ShowMark() {
    const bool fades = _startIndicatorFade > 0;
    _indicator->fade = fades ? 0 : 1;
    // Without a fade time the mark stays at full strength.
    if (!fades) co_return;
    co_await OverUnitTime(_startIndicatorFade, [this](float share) { _indicator->fade = share; });
    co_await UnitSeconds(_waitIndicatorTime);
    co_await OverUnitTime(_startIndicatorFade, [this](float share) { _indicator->fade = 1 - share; });
}
