/*
 * Throws an object along a path worked out step by step, then takes it through landing, bubbles
 * and end in one routine. ShootEvent turns the hero's charge into a starting speed, Fall moves the
 * body until it is below the floor, and BlowBubbles asks the hero for the volleys. The landing and
 * the volleys are tied together by an animator state.
 */
#include "combat/heroes/summer_zudur/SummerZudurSkillAProjectile.h"

#include "combat/heroes/kit/HeroEffects.h"
#include "combat/heroes/summer_zudur/SummerZudurUnit.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/physics/Body.h"

void SummerZudurSkillAProjectile::ShootEvent() {
    const auto* hero = dynamic_cast<SummerZudurUnit*>(_shooter.Get());
    if (!hero) return DisableNow();
    constexpr glm::vec3 toss(0, 5, 0);
    if (hero->SkillAHandPos) GetTransform().SetPosition(hero->SkillAHandPos->GetTransform().Position());
    // The last landing left the body kinematic, which would ignore the velocity set in Fall. Its
    // own gravity is off because Fall adds the pull itself.
    _rigidbody->SetKinematic(false);
    _rigidbody->useGravity = false;
    // At a speed of 7 and a charge value of 0.5 it sets off at 3.5 ahead, plus the toss of 5
    // upwards, which the charge doesn't change.
    const glm::vec3 ahead = GetTransform().Forward() * _fowardSpeed * hero->SkillAThrowDistanceValue;

    _anim->SetBool("Ground", false);
    _anim->SetBool("End", false);
    _anim->Rebind();
    HeroEffects::Switch(_attackEffect, false);
    Show({_diveEffect, _landEffect}, false);
    Show(_trailEffect, true);
    StartRoutine(GravityCo(ahead + toss, hero->Position().y));
}

Routine SummerZudurSkillAProjectile::GravityCo(glm::vec3 velocity, float floor) {
    co_await Fall(velocity, floor);
    _rigidbody->SetKinematic(true);
    const glm::vec3 place = GetTransform().Position();
    // The last step of the fall ends at or below the floor, so the height is put right here.
    GetTransform().SetPosition({place.x, floor, place.z});
    _anim->SetBool("Ground", true);
    HeroEffects::PlaySound("sfx_CH_zudur_02_s_skill_a_03");
    Show(_landEffect, true);
    Show(_trailEffect, false);
    // The state is found by its name: unless the animator enters it, neither the bubbles nor the
    // end follow.
    co_await Until(
        [this] { return _anim->CurrentState().name == "ANI_CH_zudur_swimsuit_01_skill_activeA_wepon 0"; });

    co_await BlowBubbles();
    _anim->SetBool("End", true);
    co_await UnitSeconds(2);
    DisableNow();
}

// In her time, which may change on the way.
Routine SummerZudurSkillAProjectile::Fall(glm::vec3 velocity, float floor) {
    constexpr glm::vec3 pull(0, -13.8f, 0);
    const Transform& self = GetTransform();
    if (_checkLayer.Touch(self.Position(), 1)) velocity = glm::vec3(0);
    bool hasMetWall = false;
    do {
        // Only the first wall stops it. Without the flag, a wall still ahead would reset the fall
        // in each step, and it would creep down.
        if (!hasMetWall && _checkLayer.DistanceAhead(self.Position(), self.Forward(), 0.5f)) {
            hasMetWall = true;
            velocity = glm::vec3(0);
        }
        velocity += pull * UnitFixedDeltaTime();
        _rigidbody->SetVelocity(velocity * UnitTimeScale());
        co_await PhysicsStep();
    } while (self.Position().y > floor);
}

Routine SummerZudurSkillAProjectile::BlowBubbles() {
    constexpr float diveTime = 0.5f;
    const float term = PositiveTime(_attackTerm, 0.4f, "_attackTerm of " + Key());
    for (float time = 0, next = 0; time < _attackDuring; time += UnitDeltaTime()) {
        // With 3 s and a term of 0.4, volleys leave at 0, 0.4 and so on to 2.8: eight in all. A
        // long frame makes up for those it missed, and the loop needs a term above zero to end.
        for (; next <= time; next += term) {
            if (auto* hero = dynamic_cast<SummerZudurUnit*>(_shooter.Get()))
                hero->ShootBubble({.skill = _skillData,
                                   .hitIndex = 1,
                                   .count = 3,
                                   .during = 0.2f,
                                   .angle = 90,
                                   .moveSpeed = 5},
                                  *_bubbleSpawnPos);
            HeroEffects::Switch(_attackEffect, true);
            HeroEffects::PlaySound("sfx_CH_zudur_02_s_skill_a_04");
        }
        if (_attackDuring - time < diveTime) Show(_diveEffect, true);
        co_await NextFrame();
    }
}
