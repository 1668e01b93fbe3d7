/*
 * Strikes once on arrival, then waits for the animator and has the hero blow a stream that her
 * stacks pay for. Breakthrough sets the size and the row of the strike, while the stack level sets
 * the stream's count and length.
 */
#include "combat/heroes/summer_zudur/SummerZudurSpecialProjectile.h"

#include "combat/heroes/kit/DamageBonus.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "combat/heroes/summer_zudur/SummerZudurUnit.h"
#include "engine/animation/Animator.h"

void SummerZudurSpecialProjectile::ShootEvent() {
    constexpr float reach = 4;
    const bool isLarge = _shooter->Breakthrough >= 3;
    _sizeTr->GetTransform().SetLocalScale(glm::vec3(isLarge ? 1 : 0.5f));
    const glm::vec3 from = _shooter->Position(), forward = _shooter->GetTransform().Forward();
    // The distance is measured from the hero, not from this object. With no wall within reach it
    // stays where it was put.
    if (const auto wall = _checkLayer.DistanceAhead(from, forward, reach))
        GetTransform().SetPosition(from + forward * *wall);

    // Taken off before the strike below, which would otherwise carry the bonus of the last
    // special.
    RemoveDamageBonus(_skillData.get(), _mulString);
    Show({_shootParticle, _endParticle}, false);
    _anim->SetBool("End", false);
    Strike(RowAt(isLarge ? 3 : 2), Here());
    HeroEffects::PlaySound("sfx_CH_zudur_02_s_special_02");
    StartRoutine(SpecialCo());
}

Routine SummerZudurSpecialProjectile::SpecialCo() {
    co_await Until(
        [this] { return _anim->CurrentState().name == "ANI_CH_zudur_swimsuit_01_skill_special_wepon_02"; });
    // Without the hero there is no stream, but the ending still plays and the object is still
    // disabled.
    if (auto* hero = dynamic_cast<SummerZudurUnit*>(_shooter.Get())) {
        Show(_shootParticle, true);
        co_await UnitSeconds(StartStream(*hero));
    }
    Show(_shootParticle, false);
    _anim->SetBool("End", true);
    HeroEffects::PlaySound("sfx_CH_zudur_02_s_special_04");
    co_await UnitSeconds(0.1f);
    Show(_endParticle, true);
    ForceDisable(3);
}

float SummerZudurSpecialProjectile::StartStream(SummerZudurUnit& hero) {
    // The bonus stays until her next special, so that bubbles which drift for long still carry it.
    if (hero.Breakthrough >= 3 && hero.SpecialStack() >= hero.MaxUseStack())
        SetDamageBonus(_skillData.get(), _mulString, hero.AwakenSpecialMaxMul());
    // Read once and before the stacks are spent, so that count, length and price agree. Level 2
    // blows for 3 s.
    const int level = hero.GetSpecialBubbleLevel();
    const auto during = static_cast<float>(level + 1);
    hero.ShootBubble({.skill = _skillData,
                      .hitIndex = 1,
                      .count = hero.GetShootBuggleCount(level),
                      .during = during,
                      .angle = 120,
                      .moveSpeed = 10},
                     *_shootPos);
    hero.RemoveSpecialStack(level);
    return during;
}
