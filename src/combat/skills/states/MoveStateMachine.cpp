/*
 * Carries a unit through a dash state. Enter fixes the whole way as one vector, its direction from
 * DashStart and its length from the battle's options or the state's own field. Move hands out that
 * way piece by piece as the curve rises, and Exit ends the dash. The attack variant keeps this
 * course but replaces the steering, the condition for moving and the way the skill ends.
 */
#include "combat/skills/states/MoveStateMachine.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/skills/SkillData.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"

void MoveStateMachine::Enter(AIModule& unit, const AnimatorStateInfo&) {
    unit.SetSkillCancelState(SkillCancelState::None);
    _lerp = 0;
    // Cleared before the early return, so that without an active skill Move carries the unit
    // nowhere.
    _dir = glm::vec3(0);
    SkillData* skill = unit.GetActiveSkillData();
    if (!skill) return;
    _slot = skill->Slot;
    skill->IsAniPlay = true;
    skill->IsMoveControl = false;
    skill->IsRotationControl = false;

    const CombatControllerBase* battle = _useAvoidObject ? GameManager::CurrentBattle() : nullptr;
    unit.SetFloat("DashSpeed", battle ? battle->CombatOptionObject().AvoidSpeed : _dashSpeed, true);
    _dir = SafeNormalize(DashStart(unit)) * (battle ? battle->CombatOptionObject().AvoidLength : _dashLength);
    unit.ControllerVelocityClear();
}

glm::vec3 MoveStateMachine::DashStart(AIModule& unit) {
    unit.SkillAnimationEnterEvent({.prograss = _prograssIndex, .useRotate = _useRotate});
    unit.Move(glm::vec3(0));
    const auto steering = unit.Focurs() && unit.IsSKillRotation ? Steering(unit) : std::nullopt;
    // Without steering, or with a zero direction, the unit keeps its rotation and dashes where it
    // already faces.
    if (steering && *steering != glm::vec3(0)) unit.SetRotation(unit.AimRotation(*steering));
    return unit.Rotation() * glm::vec3(0, 0, 1);
}

std::optional<glm::vec3> MoveStateMachine::Steering(const AIModule& unit) const {
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    // In AllAuto the direction is used even without move input; in the other modes the player has
    // to be moving.
    if (!battle || (battle->AutoControllMode() != AutoControllState::AllAuto && !battle->IsMove())) return {};
    const bool byKeys = battle->ControlleCoupler().SelectControllerState() == ControllerType::KeyboardMouse;
    return byKeys ? unit.LocalMoveValue : unit.LastPivotRotate;
}

bool MoveStateMachine::MayMove(const AIModule& unit) const { return unit.GetHitState() == HitState::None; }

void MoveStateMachine::Move(AIModule& unit, const AnimatorStateInfo& state) {
    const float share = _animationCurve(std::min(state.normalizedTime, 1.0f));
    // Only the growth since the last call is carried: a linear curve going from 0.25 to 0.5 gives
    // 0.75 of a way of 3.
    if (MayMove(unit)) unit.Carry((share - _lerp) * _dir);
    // Kept up even while a hit forbids the carrying, so the lost part is dropped and the unit
    // doesn't leap afterwards.
    _lerp = share;
    unit.SkillAnimationMoveEvent({.useRotate = _useRotate}, state.normalizedTime);
}

void MoveStateMachine::Exit(AIModule& unit, const AnimatorStateInfo&) {
    unit.SetSkillCancelState(SkillCancelState::All);
    // Another skill may have taken over by now, and it mustn't be ended from here.
    if (unit.CurrentActiveSkill() != _slot) return;
    unit.DashEnd(true);
    unit.DashRecycle();
}

void MoveAttackStateMachine::Enter(AIModule& unit, const AnimatorStateInfo& state) {
    MoveStateMachine::Enter(unit, state);
    if (SkillData* skill = unit.GetSkillData(_skillState)) skill->PrograssIndex = _prograssIndex;
    if (_superArmor) HoldSuperArmor(unit);
    if (_perfectDefense) HoldPerfectDefense(unit);
    unit.SkillAnimationEnterEvent({.prograss = _prograssIndex, .comboControll = true});
}

std::optional<glm::vec3> MoveAttackStateMachine::Steering(const AIModule& unit) const {
    if (CombatControllerBase::AimAutoRotation()) return {};
    return unit.LastPivotRotate;
}

bool MoveAttackStateMachine::MayMove(const AIModule& unit) const {
    // CustomArg replaces the hit check, so with _useCustomArg a hit doesn't stop the dash by
    // itself.
    return _useCustomArg ? unit.CustomArg : MoveStateMachine::MayMove(unit);
}

void MoveAttackStateMachine::Move(AIModule& unit, const AnimatorStateInfo& state) {
    unit.SetSkillCancelState(_skillCancelState);
    MoveStateMachine::Move(unit, state);
}

void MoveAttackStateMachine::Exit(AIModule& unit, const AnimatorStateInfo&) {
    if (unit.GetAiState() == AiState::Automatic) unit.Recycle();
    unit.SetSkillCancelState(SkillCancelState::All);
    const SkillData* skill = unit.GetActiveSkillData();
    if (!skill || unit.CurrentActiveSkill() != _skillState) return;
    unit.DashEnd(false);
    const auto next = skill->GetSkillName(_prograssIndex + 1);
    // The second argument is true when there is no next step or it isn't playing.
    unit.SkillAnimationExitEvent(_prograssIndex, !next || !IsPlaying(unit, *next));
}
