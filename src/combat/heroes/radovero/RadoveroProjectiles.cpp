/*
 * Deals damage over time, either while an animation plays or for a set time. The two DotDamage
 * routines turn elapsed time into ticks, after which TickAndEnd disables the projectile;
 * SkillProgressCo takes its times from a hit row and closes with a single burst.
 */
#include "combat/heroes/radovero/RadoveroProjectiles.h"

#include "combat/heroes/kit/HeroArgs.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/base/Numbers.h"

bool RadoveroDotProjectile::IsEffectPlaying() const {
    return _particleAnim && _particleAnim->CurrentState().normalizedTime < 0.95f;
}

void RadoveroDotProjectile::Tick(int hitIndex, const Object* part) const {
    if (part) Strike(RowAt(hitIndex), {part->GetTransform().Position(), part->GetTransform().Rotation()});
}

Routine RadoveroDotProjectile::TickAndEnd() {
    co_await DotDamage(PositiveTime(_damageTurm, 0.05f, "_damageTurm of " + Key()));
    ForceDisable(1);
}

Routine RadoveroActiveAProjectile::DotDamage(float interval) {
    // With a _during of 1 and an interval of 0.25, four ticks are owed. If only three came while
    // the animation played, the fourth follows at its end; if more than four came, the count is
    // below zero and nothing is added.
    int owed = SaturatingCast(_during / interval);
    for (float time = 0; IsEffectPlaying();) {
        for (; time > interval; time -= interval, --owed) Tick(2, _effectTran);
        time += UnitDeltaTime();
        co_await NextFrame();
    }
    for (; owed > 0; --owed) Tick(2, _effectTran);
}

Routine RadoveroActiveCProjectile::DotDamage(float interval) {
    for (float time = 0; IsEffectPlaying();) {
        // A long frame is made up for: 0.12 seconds at an interval of 0.05 give two ticks, and
        // 0.02 carries over.
        for (; time > interval; time -= interval)
            for (const Object* part : _effectTran) Tick(1, part);
        time += UnitDeltaTime();
        co_await NextFrame();
    }
}

Routine RadoveroSpecialProjectile::SkillProgressCo() {
    const HitRow tick = RowAt(1);
    const HitArgs args(tick.row, "the second hit for " + Key());
    const float duringTime = args.Custom(0, 1), term = args.CustomTime(1, 0.2f);
    HeroEffects::Switch(_startParticle, true);
    HeroEffects::Switch(_explosionParticle, false);
    PlaySound("sfx_CH_radovero_s_special_01");
    // Starting at a full term brings the first tick in the first frame that takes any time, not
    // one term later.
    for (float time = 0, sinceTick = term; time < duringTime;) {
        time += UnitDeltaTime();
        for (sinceTick += UnitDeltaTime(); sinceTick > term; sinceTick -= term) Strike(tick, Here());
        co_await NextFrame();
    }

    HeroEffects::Switch(_startParticle, false);
    HeroEffects::Switch(_explosionParticle, true);
    Strike(RowAt(2), Here());
    PlaySound("sfx_CH_radovero_s_special_02");
    co_await RealSeconds(3);
    DisableNow();
}
