/*
 * Drives the character with one vertical speed: a jump sets it, physics steps lower it, and
 * WriteVelocity passes it to the body, scaled to the screen. Two flags shape the flight. While
 * _isMoving is off the body gets zero speed, and while _enableInput is off jump events are
 * ignored. Trigger contacts become events on the channel, and the buffs advance once a frame.
 */
#include "minigames/flappy/FlappyCharacterControl.h"

#include "core/audio/AudioManager.h"
#include "engine/base/Clock.h"
#include "engine/object/Object.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/ui/RectTransform.h"
#include "ui/helpers/Shown.h"

#include <algorithm>
#include <cmath>

void FlappyCharacterControl::Initialize() { _rigidbody = Get<Body>(); }

void FlappyCharacterControl::OnNext(const FlappyBirdSetting& setting) {
    FlappyObject::OnNext(setting);
    _jumpPower = setting.JumpPower;
    _fallSpeed = setting.FallSpeed;
    _gravity = setting.Gravity;
    WriteVelocity();
}

void FlappyCharacterControl::Play() {
    _enableInput = true;
    _isMoving = true;
    Jump();
}

void FlappyCharacterControl::Stop() {
    // Cleared before WriteVelocity, which then writes zero and halts the body.
    _isMoving = false;
    WriteVelocity();
    _buffController.ClearBuff();
}

void FlappyCharacterControl::Execute(FlappyInputEvent event, const std::vector<Value>&) {
    if (event != FlappyInputEvent::Jump || !_enableInput) return;
    Jump();
    _jumpAnimationRoutine.Restart(*this, JumpAnimation());
    if (AudioManager::IsInstance()) AudioManager::Instance()->PoolPlayAudio("sfx_flappybird_jump_01");
}

void FlappyCharacterControl::SetInvincible(bool invincible) {
    _isInvincible = invincible;
    SetShown(_invincibleEffect, invincible);
}

void FlappyCharacterControl::OnFrame() { _buffController.UpdateBuff(Clock::DeltaTime()); }

void FlappyCharacterControl::Jump() {
    // Replaces the speed instead of adding to it, so quick taps don't pile up and a jump out of a
    // fall rises as high as any other.
    _velocity = _jumpPower;
    WriteVelocity();
}

// Each step takes the same speed away, until the character falls as fast as it can.
void FlappyCharacterControl::OnPhysicsStep() {
    if (!_isMoving) return;
    // With a gravity of 10, a fall speed of 100 and a physics scale of 2, a step takes 20 away and
    // the speed stops at -50.
    _velocity = std::max(_velocity - _gravity * _physicsScale, -_fallSpeed / _physicsScale);
    WriteVelocity();
}

void FlappyCharacterControl::WriteVelocity() {
    if (_rigidbody) _rigidbody->SetVelocity({0, _isMoving ? _velocity * _sizeScale : 0, 0});
}

// It stretches when it takes off and settles again. A jump that lasts 10 steps up lasts 20 in all.
Routine FlappyCharacterControl::JumpAnimation() {
    // A jump power of 100, a gravity of 10 and steps of 0.02 seconds give 0.4 seconds. The lower
    // bound keeps a gravity of zero from dividing by zero.
    const float duration = _jumpPower / std::max(_gravity, 0.01f) * Clock::PhysicsStep() * 2;
    for (float elapsed = 0; _model && elapsed < duration; elapsed += Clock::DeltaTime()) {
        // Half a sine wave: at the middle of the jump the model is 0.84 wide and 1.16 high.
        const float stretch = 0.16f * std::sin(3.14159f * elapsed / duration);
        _model->GetTransform().SetLocalScale({1 - stretch, 1 + stretch, 1});
        co_await NextFrame();
    }
    // The last frame of the loop rarely lands on the end of the wave, so the plain scale is set
    // once more.
    if (_model) _model->GetTransform().SetLocalScale({1, 1, 1});
}

void FlappyCharacterControl::OnTriggerEntered(Collider& other) {
    const std::string& tag = other.GetObject().Tag();
    if (tag == "Boundary")
        Die();
    else if (tag == "Wall" && !_isInvincible)
        HitWall();
    else if (tag == "Passage")
        _eventChannel.ExecuteEvent(CharacterEvent::PassWall);
    else if (tag == "Finish")
        _eventChannel.ExecuteEvent(CharacterEvent::Clear);
}

void FlappyCharacterControl::HitWall() {
    // _isMoving stays on, so gravity goes on pulling the character down to the boundary, where Die
    // ends the flight.
    _enableInput = false;
    _eventChannel.ExecuteEvent(CharacterEvent::HitWall);
}

void FlappyCharacterControl::Die() {
    // Only the first contact with a boundary in a flight is reported.
    if (!_isMoving) return;
    _enableInput = false;
    _isMoving = false;
    WriteVelocity();
    _eventChannel.ExecuteEvent(CharacterEvent::Die);
}
