/*
 * Throws a body along a path worked out before launch and brings it to height zero at a fixed
 * time. PlanFlight sets force, gravity and duration together, ShootEvent launches with them, and
 * OnPhysicsStep applies the gravity and counts the time. FlightEnd is called again on later steps
 * until Land clears _isShoot.
 */
#include "combat/projectiles/ThrownProjectile.h"

#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "core/scene/SceneHelpers.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "tables/battle/SkillRows.h"
#include "tables/battle/Skill_Hit_Table.h"

void ThrownProjectile::PreShootEvent() {
    PlanFlight(SafeNormalize(ExtensionMethod::Vector2(ShooterRotation() * glm::vec3(0, 0, 1))), 0);
}

void ThrownProjectile::PlanFlight(glm::vec3 direction, float slack) {
    const float slope = std::tan(glm::radians(_skillHitTableData->projectile_angle));
    const auto groundDistance = [&](glm::vec3 to) {
        return glm::length(ExtensionMethod::Vector2(to - _shootPosition));
    };
    const bool aimed = _skillTableData->target_type != Consts::TARGET_TYPE::nontarget;
    const float distance = groundDistance(_targetPosition);
    // The range is measured from the shooter but the flight from the muzzle, so the gap between
    // them comes off.
    const float reach = _distance - groundDistance(_shooter->Position()) + slack;
    // With a reach of 10, a target 3 away gives 0.3 of the full time and rise; the floor of 0.1
    // keeps very near throws from shrinking to nothing.
    const float ratio = aimed ? std::max(Clamp01(distance / reach), 0.1f) : 1;

    // At least one physics step, because the time is a divisor below.
    _resultTime = std::max(_endTime * ratio, Clock::PhysicsStep());
    const float rise = _speed * ratio * slope;
    _force = direction * (aimed ? distance / _resultTime : _speed) + glm::vec3(0, rise, 0);
    // Without a target the fall is reckoned as if it were thrown at 45 degrees.
    _acceleration =
        2 * (-(aimed ? rise : _speed) * _resultTime - _shootPosition.y) / (_resultTime * _resultTime);
    for (const Ref<ParticleEffect>& trail : _mainModuleParticles) trail->startLifetime = _resultTime;
}

void ThrownProjectile::ShootEvent() {
    // The engine's gravity would add to the planned one and bring the body down too early.
    _rigidbody->useGravity = false;
    Launch(_force * _rigidbody->mass);
    _isShoot = true;
    _localTime = 0;
}

void ThrownProjectile::OnPhysicsStep() {
    if (!_isShoot) return;
    _localTime += UnitFixedDeltaTime();
    // Gravity grows with the square of the time.
    _rigidbody->Add({0, _acceleration * UnitTimeScale() * UnitTimeScale(), 0}, Push::Acceleration);
    FlightStep();
    if (_localTime >= _resultTime) FlightEnd();
}

void ThrownProjectile::Land() {
    StopBody();
    _isShoot = false;
}

void ThrownProjectile::PreHitEvent() {
    Land();
    ProjectileTrigger::PreHitEvent();
}

bool ThrownProjectile::IsEnemyBody(const Collider& other) const {
    return (IsOnLayer(other, Consts::Layer::Unit) || IsOnLayer(other, Consts::Layer::GhostUnit)) &&
           IsEnemy(ExtensionMethod::GetAiModule(other.GetObject()));
}
