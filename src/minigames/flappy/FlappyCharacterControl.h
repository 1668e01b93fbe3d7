#pragma once

#include "core/events/EventChannel.h"
#include "engine/base/Enum.h"
#include "engine/object/Routine.h"
#include "minigames/flappy/FlappyBuff.h"
#include "minigames/flappy/FlappyInput.h"
#include "minigames/flappy/FlappyObject.h"

#include <glm/vec2.hpp>

class Body;

// The flying character. It only moves up and down, while the walls come towards it, and tells what it
// touches: things are known by their tags "Wall", "Passage", "Boundary" and "Finish".
class FlappyCharacterControl final : public FlappyObject,
                                     public IEventListener<FlappyInputEvent>,
                                     public IFlappyBuffControl {
public:
    ENUM_IN_CLASS(CharacterEvent, PassWall = 0, HitWall = 1, Die = 2, Finish = 3, Clear = 4)

    void Initialize() override;
    void OnNext(const FlappyBirdSetting& setting) override;
    void Play() override;
    void Stop() override;
    void Execute(FlappyInputEvent event, const std::vector<Value>& args) override;
    void AddBuff(FlappyBuff& buff) override { _buffController.AddBuff(buff); }

    EventChannel<CharacterEvent>& GetEvent() { return _eventChannel; }
    Object* Model() const { return _model; }
    // It has hit a wall and falls out of the sky.
    bool IsLost() const { return _isMoving && !_enableInput; }
    bool IsInvincible() const { return _isInvincible; }
    void SetInvincible(bool invincible);

    void OnFrame() override;
    void OnPhysicsStep() override;
    void OnTriggerEntered(Collider& other) override;

    FIELDS(FlappyCharacterControl, _model)
    OPTIONAL_FIELDS(FlappyCharacterControl, _invincibleEffect)

private:
    void Jump();
    void HitWall();
    void Die();
    void WriteVelocity();
    Routine JumpAnimation();

    float _jumpPower = 100;
    float _fallSpeed = 100;
    float _gravity = 9.8f;
    Ref<Object> _model;
    Ref<Object> _invincibleEffect;
    EventChannel<CharacterEvent> _eventChannel;
    FlappyBuffControl _buffController;
    bool _isInvincible = false;
    bool _enableInput = false;
    bool _isMoving = false;
    float _velocity = 0;  // upwards, before the size of the screen scales it
    Ref<Body> _rigidbody;
    RoutineSlot _jumpAnimationRoutine;
};
