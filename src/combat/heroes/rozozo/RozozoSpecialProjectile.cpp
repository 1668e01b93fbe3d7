/*
 * Keeps a healing field going for _duringTime and then shows its end before it disables itself,
 * with SkillProgressCo setting the pace and Heal doing one pulse, to which breakthrough 6 adds the
 * buff.
 */
#include "combat/heroes/rozozo/RozozoSpecialProjectile.h"

#include "combat/heroes/kit/HeroEffects.h"
#include "combat/heroes/kit/HeroUnit.h"
#include "engine/animation/ParticleEffect.h"

Routine RozozoSpecialProjectile::SkillProgressCo() {
    const float term = PositiveTime(_healTerm, 0.8f, "_healTerm of " + Key());
    HeroEffects::Switch(_startParticle, true);
    HeroEffects::Switch(_endParticle, false);
    HeroEffects::Switch(_healParticle, false);
    for (float time = 0, sinceHeal = 0; time < _duringTime;) {
        time += UnitDeltaTime();
        // What is left over carries on to the next frame, and a long frame heals more than once:
        // with a term of 0.8, 1.7 seconds give two heals and leave 0.1. A term of 0 would never
        // let this loop end.
        for (sinceHeal += UnitDeltaTime(); sinceHeal > term; sinceHeal -= term) Heal();
        co_await NextFrame();
    }
    HeroEffects::Switch(_startParticle, false);
    HeroEffects::Switch(_endParticle, true);
    co_await RealSeconds(_particleDisableTime);
    DisableNow();
}

void RozozoSpecialProjectile::Heal() {
    HeroEffects::Switch(_healParticle, true);
    if (!_shooter) return;
    const std::vector<AIModule*> healed = _shooter->CheckOnHit(Query(RowAt(1), Here()));
    if (_shooter->Breakthrough < 6 || _healBuffTid.empty()) return;
    const Buff_TableData* buff = HeroUnit::BuffRow(_healBuffTid);
    for (AIModule* unit : healed)
        unit->AddBuff({.row = buff, .skillInfo = _skillData->GetSkillInfo(), .source = unit});
}
