/*
 * One routine carries a whirlpool through its life: Play opens it and strikes, Loop repeats the
 * strike, and Disable fades it out. ActiveB adds hits from outside that routine, called by a
 * VodidereLinker. _isEnd joins them: Play clears it, Disable sets it, and from then on a stir does
 * nothing.
 */
#include "combat/heroes/vodidere/VodidereNormalProjectile.h"

#include "combat/heroes/kit/HeroEffects.h"
#include "combat/units/AIModule.h"
#include "engine/render/Renderer.h"
#include "tables/battle/SkillHitRows.h"

void VodidereNormalProjectile::ShootEvent() {
    HitScanProjectile::ShootEvent();
    _skillHitTableData2 = {RowAt(2).row, _hitIndex + 1};
    if (_shooter) _shooter->CustomUnitEvent("NormalActive");
}

void VodidereNormalProjectile::StrikeHere(HitRow hit) const {
    StrikeWithOwnSound(hit, {_selectPoint, GetTransform().Rotation()});
}

Routine VodidereNormalProjectile::Play() {
    const auto open = [this](float share) {
        HeroEffects::SetShare(_startRenderer, "_Alpha", _startCurve1(share));
        HeroEffects::SetShare(_startRenderer, "_main", _startCurve2(share));
    };
    _isEnd = false;
    open(0);
    HeroEffects::Show(_startRenderer, true);
    Show(_idleEffect, true);
    PlayAttackSound();
    StrikeHere(CarriedRow());
    co_await OverUnitTime(1, open);
    co_await Loop();
}

Routine VodidereNormalProjectile::Loop() {
    if (_loopWaitTime > 0) co_await UnitSeconds(_loopWaitTime);
    // The opening takes one second, so with no extra wait, a count of 3 and a time of 0.5, these
    // hits fall at 1, 1.5 and 2 seconds.
    for (int i = 0; i < _skillHitTableData->projectile_loop_count; ++i) {
        PlayAttackSound();
        StrikeHere(CarriedRow());
        HeroEffects::Replay(_hitParticle);
        co_await UnitSeconds(_skillHitTableData->projectile_loop_time);
    }
    while (_activeBCoroutine.Running()) co_await NextFrame();
    co_await Disable(0);
}

void VodidereNormalProjectile::ActiveB() {
    if (_isEnd) return;
    // Each stir starts the half second anew. Loop waits for this slot before it closes, so only a
    // stir near the end keeps the whirlpool open longer.
    _activeBCoroutine.Restart(*this, UnitSeconds(0.5f));
    StrikeHere(_skillHitTableData2);
    HeroEffects::Replay(_activeBHitParticle);
    PlayHitSound();
}

Routine VodidereNormalProjectile::Disable(float) {
    // A second call ends here, so the shooter is told of the closing once.
    if (std::exchange(_isEnd, true)) co_return;
    const auto close = [this](float share) {
        HeroEffects::SetShare(_endRenderer, "_Alpha", _endCurve1(share));
    };
    if (_shooter) _shooter->CustomUnitEvent("NormalUnActive");
    HeroEffects::Show(_startRenderer, false);
    Show(_idleEffect, false);
    // Set before the renderer is shown, or it could appear with the alpha left from an earlier
    // closing.
    close(0);
    HeroEffects::Show(_endRenderer, true);
    co_await OverUnitTime(1, close);
    DisableNow();
}

void VodidereNormalProjectile::DisableEvent() {
    HitScanProjectile::DisableEvent();
    HeroEffects::Show(_startRenderer, false);
    HeroEffects::Show(_endRenderer, false);
    Show({_activeBHitParticle, _hitParticle}, false);
}

void VodidereLinker::Active() const {
    if (_projectile) _projectile->ActiveB();
}
