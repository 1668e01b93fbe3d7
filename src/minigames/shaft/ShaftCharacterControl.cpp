/*
 * Moves the character in physics steps: OnPhysicsStep first looks for ground with rays, then
 * builds the body's velocity, and at last lets the block underfoot act. Changes of ground go
 * through a state machine whose listener, GroundChanged, makes the collider solid on landing and a
 * trigger on leaving, and tells the block. Hits, healing and the end of the shaft come in through
 * triggers and go out as events. Refresh has to come before a run, since it fills the hit points
 * and takes back the End state.
 */
#include "minigames/shaft/ShaftCharacterControl.h"

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Renderer.h"
#include "minigames/shaft/ShaftBlock.h"
#include "minigames/shaft/ShaftGameSetting.h"
#include "minigames/shaft/ShaftItem.h"
#include "minigames/shaft/ShaftSound.h"

#include <glm/geometric.hpp>

#include <algorithm>

namespace {

constexpr LayerMask Blocks = 1u << 3, SideWalls = 1u << 30;

}  // namespace

void ShaftCharacterControl::Initialize() {
    _rigidbody = Get<Body>();
    _collider = Get<BoxCollider>();
    _groundStateMachine.Initialize(GroundState::Falling);
    _groundStateMachine.SetListner(this, &ShaftCharacterControl::GroundChanged);
}

void ShaftCharacterControl::Refresh() {
    constexpr glm::vec3 Start{0, 2.5f, 1};
    _characterState = CharacterState::Idle;
    _currentHp = MaxHp;
    _isInvincible = false;
    if (_characterAnimator) {
        _characterAnimator->SetInt("Horizontal", 0);
        _characterAnimator->SetBool("IsFall", true);
        _characterAnimator->SetBool("IsDie", false);
    }
    GetObject().GetTransform().SetLocalPosition(Start);
    _rigidbody->SetVelocity({0, 0, 0});
    _direction = _forceMovement = {0, 0, 0};
    _steppedBlock = {};
    // Both records of the ground start alike. A _beforeState left at Ground would make the next
    // change to an airborne state count as leaving a block.
    _groundStateMachine.Initialize(_beforeState = GroundState::Falling);
    _collider->SetTrigger(true);
}

void ShaftCharacterControl::Stop() {
    // Stopping the routine during its wait would leave ForceFalling in place, a state in which
    // CheckGround and Jump do nothing.
    if (_forceFallRoutine.Running()) ChangeGround(GroundState::Falling);
    _forceFallRoutine.Stop();
    SetBlinking(false);
}

void ShaftCharacterControl::OnFrame() {
    if (_characterAnimator && Ground() == GroundState::Ground)
        _characterAnimator->SetInt("Horizontal", static_cast<int>(_direction.x));
}

void ShaftCharacterControl::OnPhysicsStep() {
    if (_characterState == CharacterState::End) return;
    CheckGround();
    const ShaftGameSetting& setting = Setting();
    const float time = setting.TimeScale();
    // Sideways speed is built anew in each step, while the vertical speed goes on from what the
    // body already has.
    glm::vec3 velocity = time * MovementBetweenWalls();
    velocity.y += _rigidbody->Velocity().y;
    // With a power of 0.5, a limit of 10 and both scales at 1, a fall from rest goes -0.5, -1,
    // -1.5 and stays at -10 from the 20th step on. A physics scale of 2 gains 1 a step and is
    // there after 10.
    if (Ground() != GroundState::Ground)
        velocity.y = std::max(velocity.y - _gravityPower * setting.PhysicsScale(), -_maxGravitySpeed) * time;
    _rigidbody->SetVelocity(velocity);
    // Comes after the velocity is set, so that a Jump called from within Step is not overwritten.
    if (Ground() == GroundState::Ground && _steppedBlock) _steppedBlock->Step(*this);
}

// The nearer block below the two feet, seen from as far above them as the offset says.
std::optional<PhysicsHit> ShaftCharacterControl::Below(glm::vec3 offset, float length) const {
    const glm::vec3 feet = GetObject().GetTransform().Position() + _footOffset + offset;
    const glm::vec3 aside = GetObject().GetTransform().Right() * (_footSize / 2), down{0, -1, 0};
    const auto left = Physics::Raycast(feet - aside, down, length, Blocks);
    const auto right = Physics::Raycast(feet + aside, down, length, Blocks);
    // On a tie the right hit is taken. It is also the result when the left ray finds nothing, and
    // is empty if both miss.
    return left && (!right || left->distance < right->distance) ? left : right;
}

void ShaftCharacterControl::StandOn(const PhysicsHit& hit) {
    Transform& place = GetObject().GetTransform();
    place.SetPosition({place.Position().x, hit.point.y, place.Position().z});
    ChangeGround(GroundState::Ground);
}

void ShaftCharacterControl::CheckGround() {
    constexpr float Sight = 5, LongStep = 1.5f;
    if (Ground() == GroundState::ForceFalling || _characterState == CharacterState::Die) return;
    const float scale = Setting().PhysicsScale();
    const auto hit = Below({0, 0, 0}, Sight);
    ShaftBlock* block = hit ? hit->collider->GetObject().Get<ShaftBlock>() : nullptr;
    // StandOn lays the object's origin on the surface and the rays start _footOffset.y above it,
    // so a standing character measures just that distance. With an offset of 0.5, anything under
    // 0.6 is contact at scale 1, and under 0.7 at scale 2. A jump is left out, or the block it
    // starts from would catch it at once.
    if (hit && Ground() != GroundState::Jump && hit->distance < Tolerance(scale)) {
        // Has to be set before StandOn, because GroundChanged calls StepOn on it.
        if (block) _steppedBlock = block;
        return StandOn(*hit);
    }
    if (Ground() == GroundState::Jump && _rigidbody->Velocity().y < 0)
        return ChangeGround(GroundState::Falling);
    if (hit) {
        // Leaving the ground is measured at scale 1 even if steps are shorter. At scale 0.5 a gap
        // between 0.05 and 0.1 neither lands nor leaves, so the state does not flicker. StepOut
        // must still reach the old block, hence this comes before _steppedBlock changes.
        if (Ground() == GroundState::Ground && hit->distance > Tolerance(1))
            ChangeGround(GroundState::Falling);
        // In a long step a block can rise past the feet while the rays already see another one
        // further down. The snap accepts the remembered block alone, so it must be tried before
        // that is replaced.
        if (scale >= LongStep && SnapToBlock()) return;
        // Remembered from up to 5 units away, without contact, so that SnapToBlock knows the block
        // if it passes the feet later.
        if (block) _steppedBlock = block;
        return;
    }
    ChangeGround(GroundState::Falling);
    if (scale < LongStep) SnapToBlock();
    // Forgotten last: the change to Falling needs the block for StepOut, and the snap needs it for
    // its comparison.
    if (Ground() != GroundState::Ground) _steppedBlock = {};
}

// A block that rose through the feet within one step takes the character along.
bool ShaftCharacterControl::SnapToBlock() {
    if (Ground() == GroundState::ForceFalling) return false;
    const float height = _collider->Size().y;
    // The rays start one body height above the feet and end at them. With a height of 1, a block
    // that has risen 0.3 past the feet is hit at a distance of 0.7.
    const auto hit = Below({0, height, 0}, height);
    if (!hit || !_steppedBlock || &hit->collider->GetObject() != &_steppedBlock->GetObject()) return false;
    StandOn(*hit);
    return true;
}

void ShaftCharacterControl::Move(glm::vec3 direction) {
    const float length = glm::length(direction);
    // Dividing by a length of zero would put NaN into the velocity.
    _direction = length > 1e-5f ? direction / length : glm::vec3(0);
}

// Neither his own steps nor a block that carries him lead on through a side wall.
glm::vec3 ShaftCharacterControl::MovementBetweenWalls() {
    const Transform& place = GetObject().GetTransform();
    const float reach = _collider->Size().x / 2;
    glm::vec3 carried = _forceMovement;
    for (const float side : {-1.0f, 1.0f}) {
        if (!Physics::Raycast(place.Position(), side * place.Right(), reach, SideWalls)) continue;
        // Only movement towards the wall is dropped: at the left wall (side -1) an x of -1 gives 1
        // and becomes 0, while an x of 1 gives -1 and stays. _direction itself is changed until
        // the next Move, whereas _forceMovement keeps its value because carried is a copy.
        for (float* way : {&_direction.x, &carried.x})
            if (*way * side > 0) *way = 0;
    }
    return _speed * _direction + carried;
}

void ShaftCharacterControl::ChangeGround(GroundState state) { _groundStateMachine.SetState(state); }

void ShaftCharacterControl::GroundChanged(GroundState state) {
    const GroundState before = std::exchange(_beforeState, state);
    if (_characterAnimator) _characterAnimator->SetBool("IsFall", state != GroundState::Ground);
    if (state == GroundState::Ground) {
        // Gravity pauses on the ground but the vertical speed carries over, so without this the
        // character would go on sinking at the speed of its fall.
        _rigidbody->SetVelocity({_rigidbody->Velocity().x, 0, _rigidbody->Velocity().z});
        _collider->SetTrigger(false);
        ShaftSound("sfx_shaft_landing");
        // Comes after the speed is cleared, so that a Jump called from StepOn keeps its upward
        // speed.
        if (_steppedBlock) _steppedBlock->StepOn(*this);
    } else if (before == GroundState::Ground) {
        _collider->SetTrigger(true);
        if (_steppedBlock) _steppedBlock->StepOut(*this);
    }
}

void ShaftCharacterControl::Jump(float power) {
    if (Ground() == GroundState::ForceFalling || _characterState == CharacterState::Die) return;
    ChangeGround(GroundState::Jump);
    _rigidbody->SetVelocity({_rigidbody->Velocity().x, power, _rigidbody->Velocity().z});
}

void ShaftCharacterControl::ForceFall(float seconds) {
    _forceFallRoutine.Restart(*this, FallThrough(seconds));
}

Routine ShaftCharacterControl::FallThrough(float seconds) {
    // CheckGround returns early in this state, so the block underfoot can't catch the character
    // again until the time is over.
    ChangeGround(GroundState::ForceFalling);
    co_await Seconds(seconds);
    ChangeGround(GroundState::Falling);
}

void ShaftCharacterControl::Hit(int damage) {
    if (_isInvincible || _characterState != CharacterState::Idle) return;
    // The points may fall below zero: 5 damage at 3 points leaves -2, and OnHit passes that on.
    // Listeners hear of the hit before OnDie.
    _currentHp -= damage;
    OnHit.Raise(_currentHp);
    if (_currentHp < 1) return Die();
    SetBlinking(true);
}

// It hops once more and falls through all blocks to the end of the shaft.
void ShaftCharacterControl::Die() {
    constexpr float LastHop = 10;
    // Has to come before the state becomes Die, in which Jump does nothing.
    Jump(LastHop);
    _collider->SetTrigger(true);
    _direction = {0, 0, 0};
    _characterState = CharacterState::Die;
    if (_characterAnimator) _characterAnimator->SetBool("IsDie", true);
    SetBlinking(false);
    OnDie.Raise();
}

void ShaftCharacterControl::SetBlinking(bool blinking) {
    _isInvincible = blinking;
    _blinkRoutine.Stop();
    // A stopped routine may have left the poses hidden.
    SetVisible(true);
    if (blinking) _blinkRoutine.Restart(*this, Blink());
}

// Each of its poses is a picture of its own.
void ShaftCharacterControl::SetVisible(bool visible) {
    for (SpriteRenderer* pose : GetObject().GetAllInChildren<SpriteRenderer>()) pose->SetEnabled(visible);
}

Routine ShaftCharacterControl::Blink() {
    bool isVisible = true;
    float sinceToggle = 0;
    for (float elapsed = 0; elapsed < InvincibleTime; elapsed += Clock::DeltaTime()) {
        sinceToggle += Clock::DeltaTime();
        // What goes beyond the blink time is dropped: with frames of 0.04 seconds and a blink time
        // of 0.1 it toggles every 0.12 seconds.
        if (sinceToggle > _blinkTime) {
            SetVisible(isVisible = !isVisible);
            sinceToggle = 0;
        }
        co_await NextFrame();
    }
    SetVisible(true);
    _isInvincible = false;
}

void ShaftCharacterControl::OnTriggerEntered(Collider& other) {
    constexpr float LaserFall = 0.3f;
    const std::string& tag = other.GetObject().Tag();
    // Also taken while dying, since the dead character still has to fall out for OnEnd. The End
    // state keeps a second boundary from raising it again.
    if (tag == "Boundary" && _characterState != CharacterState::End) {
        _characterState = CharacterState::End;
        _rigidbody->SetVelocity({0, 0, 0});
        OnEnd.Raise();
    } else if (tag == "Wall" && _characterState == CharacterState::Idle) {
        // Nothing stops it now, so what is left of a jump would carry it out of the shaft.
        const glm::vec3 velocity = _rigidbody->Velocity();
        _rigidbody->SetVelocity({velocity.x, std::min(velocity.y, 0.0f), velocity.z});
        // Must follow the limit on the speed, which would otherwise cut the last hop of a deadly
        // hit to 0. While invincible the character loses no point, but falls through all the same.
        Hit(1);
        ForceFall(LaserFall);
        ShaftSound("sfx_shaft_laser");
    } else if (tag == "Item" && _characterState == CharacterState::Idle) {
        if (ShaftItem* item = other.GetObject().GetInParent<ShaftItem>()) item->Dispose();
        ShaftSound("sfx_shaft_heal");
        // At full hit points nothing is added, yet the item still scores. The points change before
        // OnScored, whose listener in ShaftGameManager has the display redrawn.
        _currentHp = std::clamp(_currentHp + 1, 0, MaxHp);
        OnScored.Raise();
    }
}
