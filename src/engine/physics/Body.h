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
    const glm::vec3& Velocity() const { return _velocity; }
    // Has no effect on a kinematic body.
    void SetVelocity(glm::vec3 velocity);
    void Add(glm::vec3 push, Push kind = Push::Force);

    // A kinematic body goes only where it is told to. Becoming one ends every motion, and so does hiding the
    // object.
    bool IsKinematic() const { return _isKinematic; }
    void SetKinematic(bool isKinematic);
    bool UsesGravity() const { return _useGravity; }
    void SetUseGravity(bool useGravity) { _useGravity = useGravity; }
    float Mass() const { return _mass; }
    void SetMass(float mass) { _mass = mass; }
    float Drag() const { return _drag; }
    void SetDrag(float drag) { _drag = drag; }
    // Holds it where it is, whatever pushes.
    bool IsFrozen() const { return _isFrozen; }
    void SetFrozen(bool isFrozen) { _isFrozen = isFrozen; }

    // Where it is put by the next physics step; a body that is not kinematic goes on from there at its
    // velocity.
    void MoveTo(glm::vec3 position) { _nextPosition = position; }
    void MoveTo(glm::vec3 position, glm::quat rotation);

    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(Body, _mass, _drag, _useGravity, _isKinematic, _isFrozen)

private:
    friend class CollisionWorld;

    void Step(float seconds, glm::vec3 gravity);
    void Halt();

    float _mass = 1;
    float _drag = 0;
    bool _useGravity = true;
    bool _isKinematic = false;
    bool _isFrozen = false;

    glm::vec3 _velocity{0};
    glm::vec3 _velocityChange{0};
    glm::vec3 _acceleration{0};
    std::optional<glm::vec3> _nextPosition;
    std::optional<glm::quat> _nextRotation;
};
