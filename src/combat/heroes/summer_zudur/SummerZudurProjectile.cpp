/*
 * Carries one bubble from launch to burst. ShootParticle loads a volley's data and launches, then
 * a routine brakes the body and raises the damage with the time flown. A hit or the end of that
 * time leads to ProjectileCoEnd, which stops the flight and lets the follow-up volley go.
 */
#include "combat/heroes/summer_zudur/SummerZudurProjectile.h"

#include "combat/heroes/kit/DamageBonus.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "combat/heroes/summer_zudur/SummerZudurUnit.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/physics/Body.h"

SummerZudurUnit* SummerZudurProjectile::ZudurUnit() const {
    return dynamic_cast<SummerZudurUnit*>(_shooter.Get());
}

void SummerZudurProjectile::SetEndCallback(AIModule& shooter,
                                           std::function<void(SummerZudurProjectile&)> endCallback) {
    _shooter = &shooter;
    SetOnReturn([this, endCallback = std::move(endCallback)] { endCallback(*this); });
}

void SummerZudurProjectile::ShootParticle(const BubbleVolley& volley,
                                          SummerZudurAfterProjectileData afterProjectile) {
    // The skill and its rows must stand before DataPreEvent, and the speed before ShootEvent,
    // whose routine takes the drift speed from it.
    BeginShot({}, _shooter);
    _skillData = volley.skill;
    _skillTableData = _skillData->GetSkillTableData(volley.progressIndex);
    SetHitTableData(volley.hitIndex);
    _speed = volley.moveSpeed;
    _afterData = std::move(afterProjectile);
    DataPreEvent();
    Launch(GetTransform().Forward() * _speed);
    ShootEvent();
    ShotInit();
}

void SummerZudurProjectile::ShootEvent() {
    // A bubble is used again and again, so the last flight's bonus has to go first.
    _curMulValue = 0;
    HeroEffects::Switch(_endParticleArr, false);
    HeroEffects::Switch(_bubbleParticle, true);
    _projectileStartCo.Restart(*this, ProjectileCoStart());
}

Routine SummerZudurProjectile::ProjectileCoStart() {
    constexpr float brake = 0.9f;          // in each step
    const float driftSpeed = _speed / 20;  // in her time
    co_await EndOfFrame();
    co_await EndOfFrame();
    for (float time = 0; time < _duringTime; time += UnitFixedDeltaTime()) {
        // With a maximum of 0.5 reached after 2 s, a bubble carries 0.25 at 1 s and stays at 0.5
        // from 2 s on.
        if (const SummerZudurUnit* hero = ZudurUnit())
            _curMulValue = hero->BubbleMulMaxValue() * Clamp01(time / hero->BubbleMulMaxDuring());
        // Shot at 10, it drifts at 0.5 or less, which takes 29 steps of braking at a time scale of
        // 1.
        if (time > _moveStopTime && glm::length(_rigidbody->Velocity()) > driftSpeed * UnitTimeScale())
            _rigidbody->SetVelocity(_rigidbody->Velocity() * brake);
        co_await PhysicsStep();
    }
    ProjectileCoEnd();
}

void SummerZudurProjectile::HitEndEvent() {
    constexpr const char* key = "bubbleMulValue";
    // The skill data is shared with the other bubbles, so this one's bonus is there for its own
    // strike alone.
    if (_curMulValue != 0) SetDamageBonus(_skillData.get(), key, _curMulValue);
    Strike(CarriedRow(), Here());
    RemoveDamageBonus(_skillData.get(), key);
    ProjectileCoEnd();
    HeroEffects::PlaySound(_bubbleSoundType == 0
                               ? "sfx_CH_zudur_02_h_normal_01_0" + std::to_string(Random::Range(1, 9))
                               : "sfx_CH_zudur_02_h_normal_02_01");
}

void SummerZudurProjectile::ProjectileCoEnd() {
    // After a hit the routine is still counting. Left running, it would end the bubble again and
    // send a second follow-up volley.
    _projectileStartCo.Stop();
    // What has burst touches nothing more.
    ColliderSwitch(false);
    StopBody();
    if (SummerZudurUnit* hero = ZudurUnit(); hero && _afterData) hero->ShootBubble(*_afterData, GetObject());
    HeroEffects::Switch(_bubbleParticle, false);
    HeroEffects::Switch(_endParticleArr, true);
    ForceDisable(0.5f);
}
