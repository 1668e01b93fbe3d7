/*
 * Sends a missile up for one second, then brings it down near a target and lands its hit.
 * ShootEvent fixes the target, the random offset and the size of the explosion, then starts
 * LaunchRoutine, which moves the missile through Fall and ends in Hit. HitEndEvent reads the size
 * that ShootEvent stored.
 */
#include "combat/heroes/verorov/VerorovMissileProjectile.h"

#include "combat/heroes/kit/HeroEffects.h"
#include "combat/heroes/verorov/VerorovAttackDroneUnit.h"
#include "combat/skills/SkillData.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/base/Random.h"

void VerorovMissileProjectile::Shoot(const std::string& key, const ProjectileLaunch& launch) {
    ProjectileBase::Shoot(key, launch);
    GetTransform().SetRotation(ShooterRotation());
}

void VerorovMissileProjectile::ShootEvent() {
    const auto* drone = dynamic_cast<VerorovAttackDroneUnit*>(_shooter.Get());
    _target = drone ? drone->LockOnTarget() : nullptr;
    // The shift stays within 0.7 of the hit radius: with a radius of 2 the missile lands at most
    // 1.4 from the aimed position.
    const glm::vec2 spread = Random::InsideUnitCircle() * (0.7f * _hitRadius);
    _offset = {spread.x, 0, spread.y};
    _isBig = _skillData->Slot == CharacterState::Skill8 && _hitIndex == 1;
    // The target may be dead by the time that the missile comes down.
    if (_target)
        _targetPosition = _target->Position() + _offset;
    else if (const AIModule* hero = drone ? drone->FollowTarget() : nullptr)
        _targetPosition = hero->Position() + hero->GetTransform().Forward() * _distance + _offset;
    PlayAttackSound();
    StartRoutine(LaunchRoutine());
}

Routine VerorovMissileProjectile::LaunchRoutine() {
    HeroEffects::Switch(_launchParticleSystems, true);
    co_await UnitSeconds(1);
    HeroEffects::Switch(_launchParticleSystems, false);
    Fall(0);
    HeroEffects::Switch(_missileParticleSystems, true);
    co_await OverUnitTime(_endTime, [this](float share) { Fall(share); });
    HeroEffects::Switch(_missileParticleSystems, false);
    Hit();
}

void VerorovMissileProjectile::Fall(float share) {
    constexpr float height = 7;
    // Once the target is inactive the last aim stays, so the missile still finishes its fall.
    if (_target && _target->isActive()) _targetPosition = _target->Position() + _offset;
    GetTransform().SetPosition(glm::mix(_shootPosition, _targetPosition, share));
    if (!_missileObject) return;
    Transform& body = _missileObject->GetTransform();
    // The root slides straight to the landing point while the body hangs above it: 7 at share 0,
    // 3.5 at 0.5, and 0 on landing.
    body.SetLocalPosition({0, height * (1 - share), 0});
    body.SetRotation(LookRotation(body.Position() - _targetPosition));
}

void VerorovMissileProjectile::Hit() {
    // The exchange sets the flag and returns its old value, so a repeated call can't resolve the
    // hit twice.
    if (std::exchange(_isHit, true)) return;
    HitEndEvent();
    GetTransform().SetRotation({1, 0, 0, 0});
}

void VerorovMissileProjectile::HitEndEvent() {
    ProjectileBase::HitEndEvent();
    HeroEffects::Switch(_isBig ? _bigExplosionParticleSystems : _explosionParticleSystems, true);
}

void VerorovMissileProjectile::DisableEvent() {
    for (const auto* effects : {&_launchParticleSystems, &_missileParticleSystems, &_explosionParticleSystems,
                                &_bigExplosionParticleSystems})
        HeroEffects::Switch(*effects, false);
}
