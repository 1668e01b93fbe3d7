/*
 * Drives one step of a skill from the animator's state. Enter settles which slot the step belongs
 * to, and Move and Exit compare it with the unit's current skill, so a state that fades out behind
 * another skill no longer carries the unit. While the step is in charge, Move updates what may
 * cancel it, carries the unit by the growth of the curves and reports the step. Exit finds out
 * whether the skill goes on, has begun anew or ends.
 */
#include "combat/skills/states/SkillStateMachine.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/skills/SkillData.h"
#include "combat/units/AISkillUser.h"
#include "core/GameManager.h"
#include "engine/base/Clock.h"
#include "tables/battle/PvpBattle.h"

namespace {

void PointCameraAt(AIModule& unit, CameraPivot pivot) {
    if (auto* user = dynamic_cast<AISkillUser*>(&unit)) user->SetCameraPivot(pivot);
}

}  // namespace

// With AllLerpAllWithMove and _skillProgressBar 0.6, a time of 0.59 gives All and 0.6 gives
// AllWithMove. In the default case nothing may cancel before the bar.
SkillCancelState SkillStateMachine::CancelStateAt(float time) const {
    using enum SkillCancelState;
    const bool isOpen = time >= _skillProgressBar;
    switch (_skillCancle) {
        case DashLerpAll: return isOpen ? All : Dash;
        case DashLerpAllWithMove: return isOpen ? AllWithMove : Dash;
        case AllLerpAllWithMove: return isOpen ? AllWithMove : All;
        case AllLerpAllWithMoveSame: return isOpen ? AllWithMoveSame : All;
        default: return isOpen ? _skillCancle : None;
    }
}

// One skill may stand in two slots; then the active one is meant.
CharacterState SkillStateMachine::SlotIn(const AIModule& unit) const {
    if (_skillState != CharacterState::None) return _skillState;
    const SkillData* skill = unit.GetActiveSkillData();
    if (!skill || skill->SkillName() != _key) skill = unit.GetSkillData(_key);
    return skill ? skill->Slot : CharacterState::None;
}

bool SkillStateMachine::Drives(const AIModule& unit) const {
    return unit.IsSkillActive() && unit.CurrentActiveSkill() == _slot && unit.GetHitState() == HitState::None;
}

SkillStep SkillStateMachine::StepAt(float time) const {
    // The step points to this behaviour's own _rotationSubData, so it mustn't be used after the
    // behaviour is gone.
    return {.prograss = _prograssIndex,
            .comboControll = true,
            .useRotate = _useRotate,
            .useMoveInput = _useMoveInput,
            .moveValue = _useMoveInput ? _moveCurve(time) : 0,
            .useRotationInput = _useRotationInput,
            .useAITargetRotation = _useAITargetRotation,
            .rotationSubData = &_rotationSubData};
}

void SkillStateMachine::Enter(AIModule& unit, const AnimatorStateInfo&) {
    _slot = SlotIn(unit);
    _lerp = glm::vec3(0);
    if (_superArmor || (_perfectDefense && PvpBattle::IsRunning())) HoldSuperArmor(unit);
    if (_perfectDefense && !PvpBattle::IsRunning()) HoldPerfectDefense(unit);
    if (_useNeck && unit.Focurs()) PointCameraAt(unit, CameraPivot::Neck);
    if (!Drives(unit)) return;

    using enum SkillCancelState;
    const bool beginsAsAll = _skillCancle == DashLerpAll || _skillCancle == AllLerpAllWithMove ||
                             _skillCancle == AllLerpAllWithMoveSame;
    // Holds until the first Move, which asks CancelStateAt: DashLerpAll with a bar of 0.4 starts
    // as None, then becomes Dash, and All from 0.4 on.
    unit.SetSkillCancelState(_skillProgressBar != 0 ? None : beginsAsAll ? All : _skillCancle);
    unit.SkillAnimationEnterEvent(StepAt(0));
    unit.Move(glm::vec3(0));
}

glm::vec3 SkillStateMachine::WayAt(float time) const {
    if (!_useAnimationClipCurve) return {0, 0, _animationCurve(time)};
    // The lead is added to the share before the clip's length multiplies it: length 2, share 0.5,
    // a physics step of 0.02 and a lead of 3 give 2 * (0.5 + 0.06) = 1.12.
    const float seconds = _clipLight * (time + Clock::PhysicsStep() * _fixedValue);
    return {_animationClipCurveX(seconds) * (_mirrorX ? -1.0f : 1.0f), 0,
            _animationClipCurveZ(seconds) * (_mirrorZ ? -1.0f : 1.0f)};
}

bool SkillStateMachine::MayMove(const AIModule& unit) const {
    if (!_isKeyInputMove) return true;
    // A unit that isn't under manual control moves unless its "KeyInputMove" is set to false.
    if (unit.GetAiState() != AiState::Manual) return unit.GetCustomBool("KeyInputMove").value_or(true);
    const CombatControllerBase* battle = GameManager::CurrentBattle();
    return battle && battle->IsMoveInput();
}

void SkillStateMachine::Move(AIModule& unit, const AnimatorStateInfo& state) {
    if (!Drives(unit)) return;
    const float time = state.normalizedTime;
    unit.SetSkillCancelState(CancelStateAt(time));
    if (_moveLength > 0 && !PvpBattle::IsRunning()) {
        const glm::vec3 way = WayAt(std::min(time, 1.0f));
        // _lerp advances even if MayMove then refuses, so way missed without input isn't made up
        // later. The current yaw turns each piece, so the path bends with the unit.
        const glm::vec3 change = Euler({0, unit.EulerAngles().y, 0}) * (way - std::exchange(_lerp, way));
        if (MayMove(unit)) unit.Carry(change * _moveLength);
    }
    unit.SkillAnimationMoveEvent(StepAt(time), time);
}

void SkillStateMachine::Exit(AIModule& unit, const AnimatorStateInfo& state) {
    // Stands before the early returns, or the camera could stay on the neck.
    if (_useNeck) PointCameraAt(unit, CameraPivot::Basic);
    SkillData* skill = unit.GetSkillData(_slot);
    if (!skill) return;
    if (unit.CurrentActiveSkill() != _slot)
        return unit.SkillAnimationSoftExitEvent(*skill, _prograssIndex, true);

    unit.AnimationKeyEventReciverCustomClipObjectOff();
    // After a hit, neither the cancel state is opened nor the exit event sent from here.
    if (unit.GetHitState() != HitState::None) return;
    const auto plays = [&](int step) {
        return IsPlaying(unit, skill->GetSkillNameLoop(step) + skill->PreChargeKey);
    };
    // Whoever presses again after the last step, or while one fades out, has begun the skill anew. Then the
    // new pass will end it.
    if (IsPlaying(unit, state.name) || plays(0)) return;
    const bool goesOn = plays(_prograssIndex + 1);
    unit.SetSkillCancelState(SkillCancelState::All);
    unit.SkillAnimationExitEvent(_prograssIndex, !goesOn);
}

void SkillStateMachine::Cut(AIModule& unit) {
    if (_useNeck) PointCameraAt(unit, CameraPivot::Basic);
}
