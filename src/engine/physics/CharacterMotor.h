#pragma once

#include "engine/object/Component.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include <concepts>

class CapsuleCollider;
class Collider;

// What a motor asks of the unit that it moves, once in each physics step.
class MotorOwner {
public:
    // Changes the velocity for this step; it comes in as the last step left it.
    virtual void UpdateVelocity(glm::vec3& velocity, float seconds) = 0;
    virtual void UpdateRotation(glm::quat& /*rotation*/, float /*seconds*/) {}
    // The motor stands on ground. Told in every step that ends so, not only when it lands.
    virtual void OnGroundHit(Collider& /*ground*/) {}
    virtual void AfterMotorUpdate(float /*seconds*/) {}

protected:
    ~MotorOwner() = default;
};

// Walks a unit through the level: takes its capsule along the velocity that its owner gives, slides along
// walls, and keeps it on the ground. What stops it are the volumes, triggers aside, of the layers that its
// own layer meets. The object stands at the capsule's lower end; the capsule is the object's capsule
// collider, which the motor adds when there is none. While the motor is off, others may move the object.
class CharacterMotor final : public Component {
public:
    float maxSlope = 60;  // degrees; steeper ground is a wall
    float stepHeight = 0.4f;
    FIELDS(CharacterMotor, maxSlope, stepHeight)

    // What the next step begins with.
    glm::vec3 baseVelocity{0};
    // Collects what others add to the unit's velocity. The owner takes it from here in its velocity update.
    glm::vec3 extraVelocity{0};

    template <class T>
        requires std::derived_from<T, MotorOwner> && std::derived_from<T, Component>
    void SetOwner(T* owner) {
        _owner = owner;
        _ownerComponent = owner;
    }

    // As the last step left it; when the motor was forced off the ground, from the next step on no longer.
    bool OnStableGround() const { return _onStableGround; }
    // For this many seconds of physics steps the motor does not hold on to the ground and reports none.
    void ForceUnground(float seconds = 0.1f) { _ungroundedFor = seconds; }

    // Put the unit somewhere at once, without a glide on the screen.
    void SetPosition(glm::vec3 position);
    void SetRotation(glm::quat rotation);

    CapsuleCollider& Capsule() const;
    float Radius() const;
    float Height() const;
    void SetCapsule(float radius, float height);

    // Between two physics steps, lets everything that motors and path followers move glide on the screen. It
    // only shows: what game logic reads in frame hooks and physics steps are the places of the last step.
    static void SetInterpolation(bool on);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class CollisionWorld;

    void Step(float seconds);
    Collider* Move(float seconds);  // the ground that it stands on afterwards

    MotorOwner* _owner = nullptr;
    Ref<Component> _ownerComponent;
    float _ungroundedFor = 0;
    bool _onStableGround = false;
    glm::vec3 _groundNormal{0, 1, 0};
    mutable Ref<CapsuleCollider> _capsule;
};
