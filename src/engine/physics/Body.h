#pragma once

#include "engine/object/Component.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include <optional>

// How a push counts: over one physics step or all at once, and divided by the mass or not.
enum class Push { Force, Acceleration, Impulse, VelocityChange };

// Moves its object at a velocity. Nothing stops it: what it touches is told by triggers. What is asked of it
// takes effect at the next physics step, also an impulse, which the velocity therefore does not show before.
// Beside a character motor a body only stands for the unit in triggers and moves nothing.
class Body final : public Component {
public:
    float mass = 1;
    float drag = 0;
    bool useGravity = true;
    bool frozen = false;  // stays where it is, whatever pushes
    FIELDS(Body, mass, drag, useGravity, frozen, kinematic)

    // A kinematic body goes only where it is told to. Becoming one ends every motion, and so does hiding the
    // object.
    bool IsKinematic() const { return kinematic; }
    void SetKinematic(bool on);

    const glm::vec3& Velocity() const { return _velocity; }
    // Has no effect on a kinematic body.
    void SetVelocity(glm::vec3 velocity);
    void Add(glm::vec3 push, Push kind = Push::Force);

    // Where it is put by the next physics step; a body that is not kinematic goes on from there at its
    // velocity.
    void MoveTo(glm::vec3 position) { _nextPosition = position; }
    void MoveTo(glm::vec3 position, glm::quat rotation);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class CollisionWorld;

    void Step(float seconds, glm::vec3 gravity);
    void Halt();

    bool kinematic = false;
    glm::vec3 _velocity{0};
    glm::vec3 _velocityChange{0};
    glm::vec3 _acceleration{0};
    std::optional<glm::vec3> _nextPosition;
    std::optional<glm::quat> _nextRotation;
};
