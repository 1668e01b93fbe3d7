/*
 * Moves a unit under its physics motor and takes it through being hit. ToAerial and ToStiffness
 * both block the unit with BeginReeling and then hand the force to Throw, which starts
 * PhysicsIEnumerator when there is a time to fill. Ground contact comes back through OnGroundHit
 * to AerialEnd, which picks standing up or a direct return to action. The hit state, the gravity
 * and the reeling flag are shared by these steps, and EndReeling puts all three back.
 */
#include "combat/units/AIUnit.h"
#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/script/AiEventController.h"
#include "core/Consts.h"
#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/navigation/PathFollower.h"
#include "engine/object/Transform.h"
#include "state/stats/RuntimeStat.h"

#include <algorithm>

namespace {

constexpr float HighestAttackSpeed = 2;
constexpr float HighestMoveSpeed = 10;

const char* AnyStaggerClip() { return Random::Range(1, 3) == 1 ? "Stiffness1" : "Stiffness2"; }

// A time that is given at all lasts long enough for the motor to act on it.
float AtLeastIfGiven(float time, float shortest) { return time > 0 ? std::max(time, shortest) : time; }

}  // namespace

void AIUnit::SetPosition(glm::vec3 position) {
    if (_motor)
        _motor->SetPosition(position);
    else
        AISkillUser::SetPosition(position);
}

void AIUnit::Teleport(glm::vec3 position) {
    SetPosition(position);
    OnTeleportEvent(position);
}

void AIUnit::TeleportNaveCheck(glm::vec3 position) { Teleport(_aiPath->ClampToMesh(position)); }

// Pushes add up in the motor until UpdateVelocity takes the sum, uses it once and leaves zero
// behind.
void AIUnit::AddVelocity(glm::vec3 velocity) { _motor->extraVelocity += velocity; }

void AIUnit::AddVelocityGround(glm::vec3 velocity) {
    // Off stable ground the stored velocities are cleared first, so this push replaces earlier
    // ones there and adds to them on the ground.
    if (!_motor->OnStableGround()) ControllerVelocityClear();
    AddVelocity(velocity);
}

void AIUnit::ControllerVelocityClear() {
    if (!_motor) return;
    _motor->baseVelocity = _motor->extraVelocity = _aiPath->extraVelocity = glm::vec3(0);
    AddForceClear();
}

void AIUnit::InputVelocityClear() { HorizontalValue = VerticalValue = 0; }

// Gravity is scaled by weight here, so callers pass the plain value; zero lets the unit hang.
void AIUnit::UpdateGravityY(float y) { _gravity = Stats().Currnet_Weight() * y; }

void AIUnit::UpdateVelocity(glm::vec3& velocity, float seconds) {
    const float scale = UnitTimeScale();
    // On the ground the move input replaces the old velocity outright, while in the air the old
    // velocity is kept and gravity builds on it.
    if (_motor->OnStableGround())
        velocity = _moveInputVector * scale;
    else
        velocity.y += _gravity * seconds * PhysicalAccelerationCorrection;
    velocity += std::exchange(_motor->extraVelocity, {}) * scale;
    if (velocity.y < 0 && IsInAir()) CrossFade("AerialFinish", 0.2f, 0, true);
}

void AIUnit::OnGroundHit(Collider&) { AerialEnd(); }

bool AIUnit::IsInAir() const {
    return GetHitState() == HitState::AirBorn || GetHitState() == HitState::StiffenInAir;
}

void AIUnit::ToAerial(glm::vec3 force, float baseTime) {
    if (GetMoveState() != MoveState::Basic || IsDead()) return;
    // This has to be read before the state is set below, since AirBorn would then make it true for
    // a first launch too.
    const bool wasInAir = GetHitState() == HitState::AirBorn ||
                          (GetHitState() == HitState::StiffenInAir && !_motor->OnStableGround());
    BeginReeling();
    SetHitState(HitState::AirBorn);
    Play(wasInAir ? "AerialStart" : "Aerial");

    // A pull that is over within a step leaves only a hop.
    if (baseTime != 0 && baseTime < Clock::PhysicsStep()) {
        baseTime = Clock::PhysicsStep();
        force = {0, 0.01f, 0};
    }
    Throw(force, baseTime, 0, false);
}

void AIUnit::ToStiffness(glm::vec3 force, float baseTime, float addTime) {
    // A recovery of zero or less makes a unit immune to stagger, as it scales both times below.
    const float recovery = Stats().Currnet_Hit_Recovery();
    if (GetMoveState() != MoveState::Basic || recovery <= 0 || IsDead()) return;
    BeginReeling();
    if (IsInAir()) {
        SetHitState(HitState::StiffenInAir);
        Play("AerialStart");
    } else if (GetHitState() == HitState::Stiffen) {
        CrossFade(AnyStaggerClip(), 0.8f);
    } else {
        SetHitState(HitState::Stiffen);
        Play(AnyStaggerClip());
    }

    const float step = Clock::PhysicsStep();
    UpdateGravityY(0);
    // With a recovery of 0.5, a base time of 0.4 becomes 0.2 seconds. Very short times are raised
    // to the minimum, but a time of zero stays zero.
    Throw(force, AtLeastIfGiven(recovery * baseTime, step + BattleTimeScale() * 0.01f),
          AtLeastIfGiven(recovery * addTime, step), true);
}

float AIUnit::BattleTimeScale() { return Battle() ? Battle()->TimeScale() : 1; }

// However many blows follow each other, the unit is blocked once, and freed once by EndReeling.
void AIUnit::BeginReeling() {
    InputVelocityClear();
    DropAim();
    // Callers set the new hit state only after this call, because the test needs the state from
    // before the blow. A unit that is still standing up is interrupted again here, yet its block
    // is not counted twice.
    if (GetHitState() == HitState::None || GetHitState() == HitState::StandUp) {
        ForceDisposeSkill(true, false);
        SetCharacterState(CharacterState::Idle);
        StopAiAndAllCoroutine();
    }
    if (!std::exchange(_isReeling, true)) BuffValue(1, 1, 1);
    CustomSkillStop();
}

void AIUnit::EndReeling() {
    if (!std::exchange(_isReeling, false)) return;
    _physicsCoroutine.Stop();
    _forceYPull = 0;
    UpdateGravityY(Consts::BaseValue::Gravity);
    BuffValue(-1, -1, -1);
    SetHitState(HitState::None);
}

void AIUnit::Throw(glm::vec3 force, float baseTime, float addTime, bool slides) {
    // Old velocities go first, so a second blow replaces the first instead of adding to it. The
    // upward pull does add up, until the unit stands up or stops reeling.
    ControllerVelocityClear();
    ForceUnground();
    AddVelocity(force);
    _forceYPull += force.y;
    // The older routine is stopped even if no new one follows, or it would go on steering a unit
    // that was thrown without a time.
    _physicsCoroutine.Stop();
    if (baseTime > 0 || addTime > 0)
        _physicsCoroutine.Restart(
            *this, PhysicsIEnumerator(baseTime, addTime, slides ? std::optional(force) : std::nullopt));
    else if (_gravity >= 0)
        UpdateGravityY(Consts::BaseValue::Gravity);  // nothing else would ever bring it down
}

void AIUnit::ForceUnground() { _motor->ForceUnground(0.05f * BattleTimeScale()); }

// The unit is carried for the base time, and then hangs where it is for the added time. On the ground the
// motor would stop a slide at once, so it is kept off it.
Routine AIUnit::PhysicsIEnumerator(float baseTime, float addTime, std::optional<glm::vec3> slide) {
    for (float time = 0; time < baseTime; time += UnitFixedDeltaTime()) {
        if (slide) ForceUnground();
        co_await PhysicsStep();
        // The slide is written again after every step with the current time scale, so a slowed
        // unit also slides more slowly.
        if (slide) _motor->baseVelocity = *slide * UnitTimeScale();
    }
    _motor->baseVelocity = glm::vec3(0);
    // A unit that was pulled upwards and is still off the ground counts as in the air from here
    // on, so its landing leads to StandUp and not straight to GroundInput.
    if (_forceYPull > 0 && !_motor->OnStableGround()) SetHitState(HitState::StiffenInAir);
    co_await UnitSeconds(addTime);
    UpdateGravityY(Consts::BaseValue::Gravity);
}

void AIUnit::AerialEnd() {
    if (GetHitState() == HitState::None) return;
    if (IsDead()) return GroundInput();
    // Ground contact during the carry or the hang is ignored, so it can't cut the reaction short.
    if (_physicsCoroutine.Running()) return;
    if (IsInAir())
        StandUp();
    else if (GetHitState() == HitState::Stiffen)
        GroundInput();
}

void AIUnit::StandUp() {
    _forceYPull = 0;
    // The unit stays blocked while it gets up; the block is lifted by EndReeling, which
    // GroundInput calls.
    SetHitState(HitState::StandUp);
    CrossFade("AerialEnd", 0.2f);
    Stats().CorrectionRiseUp();
    PlayCustomAudio(Consts::GlobalSound::GroundInput);
}

void AIUnit::GroundInput() {
    // Reeling ends before any new movement starts, because AiPathUpdate won't hand control to the
    // path while a hit state is set. A dead unit is released as well but gets no new orders.
    EndReeling();
    if (IsDead()) return;
    CrossFadeFixedTime("Idle", 0.2f);
    if (GetControllState() == ControllState::Follow) return MoveStart();
    if (IsMainTargetLive() && AiController) AiController->OnEnterAttack();
    ChaseOrFindTarget();
}

void AIUnit::SimpleReCycle() {
    InputVelocityClear();
    ForceDisposeSkill(true, false);
    StopAiAndAllCoroutine();
    CustomSkillStop();
    ControllerVelocityClear();
    ChaseOrFindTarget();
}

void AIUnit::AttackSpeedUpdate() {
    if (!_runtimeStat) return;
    const float speed = Stats().Current_Attack_Speed() * _attackSpeedMultiply * _localAttackSpeedMultiply;
    // The factors are multiplied before the limit applies, so 1.5 times 1.5 gives 2 and not 2.25.
    _attackSpeed = std::clamp(speed, 0.0f, HighestAttackSpeed);
    if (_animator) _animator->SetFloat("AttackSpeed", _attackSpeed);
}

void AIUnit::MoveSpeedUpdate() {
    if (!_runtimeStat) return;
    const float speed = Stats().Current_Move_Speed() * _localMoveSpeedMultiply * _moveSpeedMultiply;
    _moveSpeed = std::clamp(speed, 0.0f, HighestMoveSpeed);
    // The path's top speed is derived from the move speed, so it is set again with the factor in
    // force; a unit held at factor 0 stays at 0.
    SetAiMoveSpeedMultiply(_aiMoveSpeedMultiply);
}

void AIUnit::UnitTimeScaleUpdate() {
    AISkillUser::UnitTimeScaleUpdate();
    if (_aiPath) _aiPath->timeFactor = UnitTimeScale();
}
