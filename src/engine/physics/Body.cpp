/*
 * Gathers what is asked of a body between physics steps and applies it in Step, which empties the
 * pushes and the pending pose each time.
 */
#include "engine/physics/Body.h"

#include "engine/physics/CharacterMotor.h"
#include "engine/physics/CollisionWorld.h"

void Body::SetVelocity(glm::vec3 velocity) {
    if (!kinematic) _velocity = velocity;
}

void Body::Add(glm::vec3 push, Push kind) {
    if (kinematic) return;
    // The lower limit keeps a mass of zero from dividing by zero. With mass 2, a force of 10 adds
    // 5 to the acceleration, an impulse of 10 adds 5 to the velocity.
    const float weight = std::max(mass, 1e-6f);
    switch (kind) {
        case Push::Force: _acceleration += push / weight; break;
        case Push::Acceleration: _acceleration += push; break;
        case Push::Impulse: _velocityChange += push / weight; break;
        case Push::VelocityChange: _velocityChange += push; break;
    }
}

void Body::SetKinematic(bool on) {
    kinematic = on;
    if (on) Halt();
}

// A pending MoveTo is kept.
void Body::Halt() { _velocity = _velocityChange = _acceleration = glm::vec3(0); }

void Body::MoveTo(glm::vec3 position, glm::quat rotation) {
    _nextPosition = position;
    _nextRotation = rotation;
}

void Body::OnEnabled() { CollisionWorld::Current().bodies.Add(*this); }

void Body::OnDisabled() {
    CollisionWorld::Current().bodies.Remove(*this);
    Halt();
}

void Body::Step(float seconds, glm::vec3 gravity) {
    // Taken out before the checks below, so that a frozen body doesn't save up pushes for later.
    const glm::vec3 acceleration = std::exchange(_acceleration, {}) + (useGravity ? gravity : glm::vec3(0));
    const glm::vec3 velocityChange = std::exchange(_velocityChange, {});
    const auto nextPosition = std::exchange(_nextPosition, std::nullopt);
    const auto nextRotation = std::exchange(_nextRotation, std::nullopt);
    if (frozen || Get<CharacterMotor>()) return;

    Transform& transform = GetTransform();
    if (nextRotation) transform.SetRotation(*nextRotation);
    if (nextPosition) transform.SetPosition(*nextPosition);
    if (kinematic) return;
    _velocity += velocityChange + acceleration * seconds;
    // Strong drag stops the body instead of reversing it: drag 60 over 0.02 seconds gives -0.2,
    // raised to 0.
    _velocity *= std::max(1 - drag * seconds, 0.0f);
    if (_velocity != glm::vec3(0)) transform.SetPosition(transform.Position() + _velocity * seconds);
}
