/*
 * Turns what a flying sphere touches into the shot's hit, and switches its parts between flight
 * and burst. InitEvent settles the body and the sphere, then each shot switches the collider and
 * the trails on and sizes the sphere. A contact goes through PreHit to the base's Hit, which comes
 * back to PreHitEvent for the change of looks and, with _hitStop, the stop. Launch and FlyToRange
 * serve the kinds that fly.
 */
#include "combat/projectiles/ProjectileTrigger.h"

#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/SphereCollider.h"

void ProjectileTrigger::InitEvent() {
    if (!_rigidbody) _rigidbody = Get<Body>();
    if (!_rigidbody) {
        _rigidbody = &GetObject().Add<Body>();
        _rigidbody->useGravity = false;
    }
    if (!_collider) _collider = Get<SphereCollider>();
}

void ProjectileTrigger::DataPreEvent() {
    ColliderSwitch(true);
    SetEmission(true);
    MainParticleActive(true);
    ExplosionPointActive(false);
}

void ProjectileTrigger::PreShootEvent() {
    if (_collider) _collider->SetRadius(_hitRadius);
}

void ProjectileTrigger::UpdateSimulationSpeed(float timeScale) {
    ProjectileBase::UpdateSimulationSpeed(timeScale);
    // Scaling by 0 would lose the velocity for good, so it and _lastTimeScale stay as they are.
    // Going from 1 through 0 to 0.5 then halves the speed just once.
    if (timeScale == 0) return;
    _rigidbody->SetVelocity(_rigidbody->Velocity() * (timeScale / _lastTimeScale));
    _lastTimeScale = timeScale;
}

void ProjectileTrigger::OnTriggerEntered(Collider& other) {
    const AIModule* unit = Utils::GetAiModule(other);
    // The condition covers both checks: an active unit must be an enemy, and anything else must
    // lie on the layer of walls for shots.
    if (unit && unit->isActive() ? IsEnemy(unit) : IsShotWall(other)) PreHit();
}

void ProjectileTrigger::PreHitEvent() {
    if (_hitStop) {
        ColliderSwitch(false);
        StopBody();
    }
    MainParticleActive(false);
    ExplosionPointActive(true);
    SetEmission(false);
}

void ProjectileTrigger::DisableEvent() { ExplosionPointActive(false); }

void ProjectileTrigger::ColliderSwitch(bool on) {
    if (_collider) _collider->SetEnabled(on);
}

void ProjectileTrigger::SetEmission(bool isOn) {
    if (_particleSystem) _particleSystem->SetEmission(isOn);
    for (const Ref<ParticleEffect>& trail : _loopParticels) trail->SetEmission(isOn);
}

void ProjectileTrigger::Launch(glm::vec3 impulse) {
    // Kinematic goes off first, as a kinematic body takes no impulse. Zeroing the velocity then
    // drops what an earlier flight left.
    _rigidbody->SetKinematic(false);
    _rigidbody->SetVelocity(glm::vec3(0));
    _rigidbody->Add(impulse * UnitTimeScale(), Push::Impulse);
}

void ProjectileTrigger::StopBody() { _rigidbody->SetKinematic(true); }

float ProjectileTrigger::MostFlightTime(float distance) const {
    constexpr float spareSeconds = 5;
    // A distance of 10 at speed 5 gives 5 + 2 * 10 / 5 = 9 seconds. Without a speed just the spare
    // seconds remain.
    return spareSeconds + (_speed > 0 ? 2 * distance / _speed : 0);
}

Routine ProjectileTrigger::FlyToRange(std::function<void(float)> step) {
    for (float time = 0; time < MostFlightTime(std::sqrt(_realRange)); time += UnitFixedDeltaTime()) {
        co_await PhysicsStep();
        const glm::vec3 way = GetTransform().Position() - _shootPosition;
        const float distance = glm::dot(way, way);
        // Called before the range check, so the step also sees the distance that ends the flight.
        if (step) step(distance);
        if (distance >= _realRange) co_return;
    }
}

bool ProjectileTrigger::IsOnLayer(const Collider& collider, int layer) {
    return collider.GetObject().Layer() == layer;
}

bool ProjectileTrigger::IsShotWall(const Collider& collider) {
    return IsOnLayer(collider, Consts::Layer::ProjectileOnlyCollider);
}
