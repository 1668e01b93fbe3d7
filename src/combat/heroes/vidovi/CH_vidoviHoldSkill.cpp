/*
 * Drives the held fire of VidoviUnit. Holding starts her fire and TimeCheck, which strikes at her
 * attack rate and feeds her the growing speeds; releasing clears the hold in her animator and her
 * state.
 */
#include "combat/heroes/vidovi/CH_vidoviHoldSkill.h"

#include "combat/heroes/vidovi/VidoviUnit.h"
#include "tables/battle/SkillHitRows.h"

void CH_vidoviHoldSkill::CustomSkillStart(glm::vec3 targetPos) {
    // Without a VidoviUnit the skill doesn't start, which is why the other methods use the pointer
    // unchecked.
    _master = dynamic_cast<VidoviUnit*>(_aiModule.Get());
    if (_master) HeldCustomSkill::CustomSkillStart(targetPos);
}

void CH_vidoviHoldSkill::OnHeld() {
    _master->SetBool("Hold", true);
    _master->ActiveAStart();
    _master->DisplayActiveA();
    _timeCheck.Restart(*_master, TimeCheck());
}

void CH_vidoviHoldSkill::OnReleased() {
    _master->SetBool("Hold", false);
    _master->ActiveAEnd();
}

Routine CH_vidoviHoldSkill::TimeCheck() {
    constexpr float maxTime = 5, hitDelay = 0.2f;
    VidoviUnit& hero = *_master;
    const AiState driver = hero.GetAiState();
    hero.AddActiveASpeedValue(0, 0);
    // The timer starts at the delay itself, so the first hit comes once a little time has passed.
    // The delay is subtracted rather than cleared, which keeps the rest: at double speed this
    // gives ten hits a second.
    for (float sinceHit = hitDelay; _localTime < maxTime && hero.GetAiState() == driver;) {
        if (sinceHit > hitDelay) {
            sinceHit -= hitDelay;
            hero.PlayAttackSound(_skillHitTableData->tid);
            hero.CheckOnHit({.skill = _skillData.get(),
                             .row = _skillHitTableData,
                             .hitIndex = hero.Breakthrough >= 3 ? 1 : 0,
                             .aggro = 100});
            // The hit may have ended the battle, and the hold with it.
            if (!_ing) co_return;
        }
        if (const float ramp = _localTime / hero.Breakthrough5ReachTime(); hero.Breakthrough >= 5)
            hero.AddActiveASpeedValue(ramp, ramp);
        _localTime += hero.UnitDeltaTime();
        if (hero.ActiveAAttackAble()) sinceHit += hero.UnitDeltaTime() * hero.ActiveAAttackSpeed();
        co_await NextFrame();
    }
    ExitCustomEvent();
}
