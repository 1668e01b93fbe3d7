/*
 * Turns an owner's wishes into one move per physics step. Step asks the owner for rotation and
 * velocity, Move runs a CapsuleWalk with them, and the owner then hears about the ground. Whether
 * the motor stood on ground, and its normal, carry over to the next step and choose between
 * walking and flying.
 */
#include "engine/physics/CharacterMotor.h"

#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/CapsuleWalk.h"
#include "engine/physics/CollisionWorld.h"

#include <glm/trigonometric.hpp>

void CharacterMotor::SetPosition(glm::vec3 position) {
    CollisionWorld::Current().glide.Forget(GetObject());
    GetTransform().SetPosition(position);
}

void CharacterMotor::SetRotation(glm::quat rotation) {
    CollisionWorld::Current().glide.Forget(GetObject());
    GetTransform().SetRotation(rotation);
}

CapsuleCollider& CharacterMotor::Capsule() const {
    if (!_capsule) {
        CapsuleCollider* own = Get<CapsuleCollider>();
        _capsule = own ? own : &GetObject().Add<CapsuleCollider>();
    }
    return *_capsule;
}

float CharacterMotor::Radius() const { return Capsule().Radius(); }
float CharacterMotor::Height() const { return Capsule().Height(); }

void CharacterMotor::SetCapsule(float radius, float height) {
    Capsule().SetSize(radius, height);
    // Half the height puts the lower end at the object's origin: a height of 2 gives a center at y
    // = 1.
    Capsule().SetCenter({0, height / 2, 0});
}

void CharacterMotor::SetInterpolation(bool on) { CollisionWorld::Current().glide.SetOn(on); }

void CharacterMotor::OnCreated() { Capsule(); }
void CharacterMotor::OnEnabled() { CollisionWorld::Current().motors.Add(*this); }
void CharacterMotor::OnDisabled() { CollisionWorld::Current().motors.Remove(*this); }

void CharacterMotor::Step(float seconds) {
    // Cleared before the owner is asked, so its velocity update already sees the motor off the
    // ground.
    if (_ungroundedFor > 0) _onStableGround = false;
    glm::quat rotation = GetTransform().Rotation();
    // The owner changes copies, which are dropped if the motor is off afterwards.
    glm::vec3 velocity = baseVelocity;
    if (_ownerComponent) {
        _owner->UpdateRotation(rotation, seconds);
        _owner->UpdateVelocity(velocity, seconds);
    }
    // The owner may have switched the motor off or destroyed the whole unit.
    if (!ActiveAndEnabled()) return;

    CollisionWorld::Current().glide.Moves(GetObject());
    GetTransform().SetRotation(rotation);
    baseVelocity = velocity;
    Collider* ground = Move(seconds);
    if (_ownerComponent && ground) _owner->OnGroundHit(*ground);
    if (_ownerComponent && ActiveAndEnabled()) _owner->AfterMotorUpdate(seconds);
}

Collider* CharacterMotor::Move(float seconds) {
    CollisionWorld& world = CollisionWorld::Current();
    CapsuleCollider& capsule = Capsule();
    Solid solid = capsule.Shape();
    // The capsule stays upright however the object is turned.
    solid.axes = glm::mat3(1);
    const glm::vec3 start = solid.center;
    const glm::vec3 way = baseVelocity * seconds;

    // The slope becomes the least y of a walkable normal: 60 degrees gives 0.5.
    CapsuleWalk walk(solid, std::cos(glm::radians(maxSlope)), stepHeight);
    walk.LookAround(world, GetObject(), way);
    walk.PushOut();
    if (_onStableGround)
        walk.Go(way, _groundNormal, baseVelocity);
    else
        walk.Fly(way, baseVelocity);

    CapsuleWalk::Ground ground;
    if (_ungroundedFor > 0)
        _ungroundedFor -= seconds;
    else if (_onStableGround || baseVelocity.y < 0.001f)
        ground = walk.Land(_onStableGround ? stepHeight : 0.01f);
    _onStableGround = ground.collider != nullptr;
    _groundNormal = ground.normal;

    if (walk.Center() != start) {
        GetTransform().SetPosition(GetTransform().Position() + walk.Center() - start);
        // Brings the stored volume up to date at once, so motors stepped later meet it in its new
        // place.
        world.Reshaped(capsule);
    }
    return ground.collider;
}
