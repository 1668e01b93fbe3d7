#pragma once

#include "core/events/EventStateMachine.h"
#include "engine/base/Enum.h"
#include "engine/base/Event.h"
#include "engine/object/Routine.h"
#include "engine/physics/Physics.h"
#include "minigames/shaft/ShaftObject.h"

#include <optional>

class Animator;
class Body;
class BoxCollider;
class ShaftBlock;

// Who falls down the shaft. It stands on blocks that two rays below its feet find (layer 3), is held by side
// walls (layer 30), and passes through everything while it is in the air. Things that hurt it are tagged
// "Wall", the ends of the shaft "Boundary", and what heals it "Item".
class ShaftCharacterControl final : public ShaftObject {
public:
    ENUM_IN_CLASS(CharacterState, Idle = 0, Die = 1, End = 2)
    ENUM_IN_CLASS(GroundState, Ground = 0, Jump = 1, Falling = 2, Running = 3, ForceFalling = 4)

    using ShaftObject::Initialize;
    void Refresh() override;
    void Stop() override;

    // However long the direction is, the speed is the same.
    void Move(glm::vec3 direction);
    void Jump(float power);
    // Through whatever it stands on.
    void ForceFall(float seconds);
    void Hit(int damage);
    // The block below carries it along.
    void SetForceMovement(glm::vec3 velocity) { _forceMovement = velocity; }
    void AddForceMovement(glm::vec3 velocity) { _forceMovement += velocity; }

    int CurrentHp() const { return _currentHp; }
    bool IsInvincible() const { return _isInvincible; }
    GroundState Ground() const { return _groundStateMachine.State(); }
    CharacterState State() const { return _characterState; }
    ShaftBlock* SteppedBlock() const { return _steppedBlock; }

    int MaxHp = 3;
    float InvincibleTime = 1;  // seconds after a hit

    ::Event<> OnScored;  // an item was picked up
    ::Event<int> OnHit;  // with the hit points that are left
    ::Event<> OnDie;
    ::Event<> OnEnd;  // it has left the shaft

    void OnFrame() override;
    void OnPhysicsStep() override;
    void OnTriggerEntered(Collider& other) override;

    FIELDS(ShaftCharacterControl, _speed, _blinkTime, _gravityPower, _maxGravitySpeed, _footSize, _footOffset)
    OPTIONAL_FIELDS(ShaftCharacterControl, _characterAnimator)

private:
    void Initialize() override;
    void Die();
    void ChangeGround(GroundState state);
    void GroundChanged(GroundState state);
    void CheckGround();
    glm::vec3 MovementBetweenWalls();
    bool SnapToBlock();
    std::optional<PhysicsHit> Below(glm::vec3 offset, float length) const;
    void StandOn(const PhysicsHit& hit);
    float Tolerance(float scale) const { return _footOffset.y + 0.1f * scale; }
    void SetBlinking(bool blinking);
    void SetVisible(bool visible);
    Routine Blink();
    Routine FallThrough(float seconds);

    float _speed = 1;  // units a second
    float _blinkTime = 0.1f;
    Ref<Animator> _characterAnimator;
    int _currentHp = 0;
    bool _isInvincible = false;
    RoutineSlot _blinkRoutine;
    CharacterState _characterState = CharacterState::Idle;
    float _gravityPower = 0.5f;  // speed gained in each physics step
    float _maxGravitySpeed = 10;
    float _footSize = 1;  // from one foot to the other
    glm::vec3 _footOffset{0};
    EventStateMachine<GroundState> _groundStateMachine;
    GroundState _beforeState = GroundState::Falling;
    glm::vec3 _direction{0};
    glm::vec3 _forceMovement{0};
    Ref<Body> _rigidbody;
    Ref<BoxCollider> _collider;
    RoutineSlot _forceFallRoutine;
    Ref<ShaftBlock> _steppedBlock;
};
