/*
 * Moves and turns a unit by the player's input and by the steps of its skills. MoveUpdate takes
 * its pace from the run ramp, or from the skill while a step lets the unit move.
 * SkillAnimationEnterEvent sets what a step allows, charges its cost and aims it;
 * SkillAnimationMoveEvent then goes on turning inside the step's time windows. The block methods
 * open a timed window that ends in success, in running out or in a cancel, and SetBlockPhase keeps
 * the flags and the animator in step.
 */
#include "combat/units/AIUnit.h"
#include "combat/battle/CombatControllerBase.h"
#include "combat/skills/RotationSubData.h"
#include "combat/skills/SkillData.h"
#include "combat/units/ScopedCounts.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/navigation/PathFollower.h"
#include "engine/object/Object.h"
#include "engine/physics/Body.h"
#include "state/stats/RuntimeStat.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/SkillRows.h"

namespace {

// What the animator's "Block" says.
enum BlockPhase { BlockIsOpen, BlockSucceeded, BlockRanOut, BlockCancelled };

// A normalized linear blend. A quaternion and its negative are the same rotation, so the target is
// negated when the dot product is below 0, which takes the shorter way round. Shares above 1 land
// exactly on the target.
glm::quat BlendTurn(glm::quat from, glm::quat to, float share) {
    share = Clamp01(share);
    return glm::normalize(from * (1 - share) + (glm::dot(from, to) < 0 ? -to : to) * share);
}

// How strongly the unit turns to its aim at a time of the step; none outside the two windows.
std::optional<float> TurnShare(const RotationSubData& turn, float time) {
    // The curve sees the time as a part of the window: with an end of 0.2, time 0.05 reads it at
    // 0.25. An end of 0 never passes the test, so nothing is divided by 0.
    if (turn.UseRotateStartLerp && time < turn.UseRotateStartNormal)
        return turn.UseRotateStartLerpSpeed *
               (turn.UseRotateStartCurve ? turn.RotateStartCurve(time / turn.UseRotateStartNormal) : 1);
    if (!turn.UseRotateEndLerp || time <= turn.UseRotateEndNormal) return {};
    // The last window runs to time 1: from a start of 0.8, time 0.9 gives 0.5.
    const float inWindow = (time - turn.UseRotateEndNormal) / (1 - turn.UseRotateEndNormal);
    return turn.UseRotateEndLerpSpeed * (turn.UseRotateEndCurve ? turn.RotateEndCurve(inWindow) : 1);
}

bool IsRunState(CharacterState state) {
    return state == CharacterState::RunStart || state == CharacterState::Run ||
           state == CharacterState::RunEnd;
}

}  // namespace

void AIUnit::ControllerInit() {
    if (!_targetHitTransform) _targetHitTransform = &GetObject();
    if (_rigidbody && GetMoveState() != MoveState::Basic) _rigidbody->frozen = true;
    if (!ForceHitObjectKey.empty() && Battle())
        Battle()->InitializeHitObjectCash(ForceHitObjectKey, GetPlayState() == PlayState::Player);
}

void AIUnit::MoveUpdate(float horizontal, float vertical, glm::vec3 localMoveValue) {
    // Stored first, because UpdateRunRamp reads the direction from this field.
    LocalMoveValue = localMoveValue;
    const bool steers = localMoveValue != glm::vec3(0);
    if (Focurs()) {
        // While such an event runs, the played hero stands still, and neither the ramp nor the
        // turning goes on.
        if (Battle() && Battle()->ActiveTimeScaleEvent()) return Move(glm::vec3(0));
        const bool walksOutOfSkill = _skillCancelState == SkillCancelState::AllWithMove ||
                                     _skillCancelState == SkillCancelState::AllWithMoveSame;
        // Done before the state is read below, so that the rest of this call already works with
        // the state after the skill.
        if (steers && walksOutOfSkill) {
            ForceChangeToIdle();
            _skillCancelState = SkillCancelState::None;
        }
    }

    const bool movesInSkill = IsSkillSlot(GetCharacterState()) && IsSkillPlayCanMove();
    if (movesInSkill) {
        VelocityPrograss = SkillPlayMoveValue();
        // In a skill the input is taken as it is, so letting go stops the unit at once; the ramp
        // would let it run out.
        _lastVelocity = localMoveValue;
    } else {
        UpdateRunRamp(horizontal != 0 || vertical != 0);
    }
    // With input (0, 0, 1), a progress of 0.5 and a move speed of 4, the pace is 2 along z.
    const glm::vec3 pace = _lastVelocity * VelocityPrograss * _moveSpeed;
    if (IsSkillPlayCanMove()) Move(InputRotation() * glm::vec3(-pace.x, 0, pace.z));
    if (movesInSkill)
        SetFloatSpeed(VelocityPrograss * Stats().Current_Move_Speed());
    else
        SetFloatSpeed(IsSkillPlay() ? 0 : glm::length(_motor->baseVelocity) * _unitTimeScaleDivide);

    // Without a direction there is nothing to turn to, and the unit keeps its facing.
    if (!steers) return;
    if (IsRunState(GetCharacterState()))
        SetRotation(BlendTurn(Rotation(), AimRotation(localMoveValue), GetRotationSpeed()));
    else if (IsSkillSlot(GetCharacterState()) && IsSkillPlayCanRotation())
        RotateAtoB(Rotation(), AimRotation(localMoveValue));
}

// Speeds up while there is input and runs out along the last direction when there is none.
void AIUnit::UpdateRunRamp(bool hasInput) {
    using enum CharacterState;
    const CharacterState before = GetCharacterState();
    // Input during RunEnd goes back to RunStart from the progress that is left, not from 0.
    if (hasInput && (before == RunEnd || (before == Idle && GetMoveState() == MoveState::Basic)))
        SetCharacterState(RunStart);
    else if (!hasInput && (before == RunStart || before == Run))
        SetCharacterState(RunEnd);

    // Read again, since the calls above may have changed the state.
    const CharacterState state = GetCharacterState();
    const float step = UnitDeltaTime() * _velocityPower;
    if (state == RunStart || state == Run) {
        _lastVelocity = LocalMoveValue;
        // With a step of 0.25, four calls bring the progress from 0 to 1 and the state to Run.
        VelocityPrograss = state == Run ? 1 : Clamp01(VelocityPrograss + step);
        if (state == RunStart && VelocityPrograss >= 1) SetCharacterState(Run);
    } else {
        // In a state outside the run, the progress falls to 0 at once.
        VelocityPrograss = state == RunEnd ? Clamp01(VelocityPrograss - step) : 0;
        if (state == RunEnd && VelocityPrograss <= 0) SetCharacterState(Idle);
    }
}

// At a frame of 1/30 second and a time scale of 1 this is just RotationSpeed. MoveUpdate passes it
// to BlendTurn as a share, while RotateAtoB takes it as degrees.
float AIUnit::GetRotationSpeed() const { return RotationSpeed * Clock::DeltaTime() * 30 * UnitTimeScale(); }

// Turns by one step of degrees around the vertical axis and lands on the target when less than a
// step is left, so it can't swing past. The angle comes from the dot product: about 0.707 means 90
// degrees.
void AIUnit::RotateAtoB(glm::quat from, glm::quat to) {
    const float step = GetRotationSpeed();
    const float alike = std::abs(glm::dot(from, to));
    // Rounding can lift the dot product slightly above 1, where acos gives no number, so nearly
    // equal rotations count as 0 degrees.
    const float angle = alike > 0.999999f ? 0 : glm::degrees(2 * std::acos(alike));
    if (step > angle) return SetRotation(to);
    const glm::vec3 forward(0, 0, 1);
    const bool clockwise = glm::cross(from * forward, to * forward).y > 0;
    SetRotation(Rotation() * Euler({0, clockwise ? step : -step, 0}));
}

// Height is ignored. A point straight above or below gives no direction, and the rotation stays.
void AIUnit::Face(glm::vec3 point) {
    const glm::vec3 way = SafeNormalize((point - Position()) * glm::vec3(1, 0, 1));
    if (way != glm::vec3(0)) SetRotation(LookRotation(way));
}

// True means that the unit now faces its main target, and the callers then leave out the player's
// aim.
bool AIUnit::AITargetRotation(bool use) {
    if (!use || !IsSKillRotation || !IsAutomatic() || !IsMainTarget()) return false;
    Face(MainTarget()->Position());
    return true;
}

bool AIUnit::AimsByPointer() const {
    return Battle() && Battle()->ControlleCoupler().SelectControllerState() == ControllerType::KeyboardMouse;
}

bool AIUnit::HasAim() const { return IsSKillRotation && LastPivotRotate != glm::vec3(0); }

// A custome row can't be overridden; for other rows a type given for the current skill and step
// goes before the row's own.
Consts::SKILL_ACTION_TYPE AIUnit::ActionTypeOf(const Skill_TableData& row, int prograss) const {
    if (row.skill_action_type == Consts::SKILL_ACTION_TYPE::custome) return row.skill_action_type;
    return CustomeActionType(CurrentActiveSkill(), prograss).value_or(row.skill_action_type);
}

// Returns false, with nothing changed, if no skill is active or the step has no row.
bool AIUnit::SkillAnimationEnterEvent(const SkillStep& step) {
    SkillData* skill = GetActiveSkillData();
    const Skill_TableData* row = skill ? skill->GetSkillTableData(step.prograss) : nullptr;
    if (!row) return false;
    // The old value tells AimForStep whether this step continues a skill that was already playing.
    const bool wasPlaying = std::exchange(skill->IsAniPlay, true);
    skill->IsMoveControl = step.useMoveInput;
    skill->IsMoveControlValue = step.moveValue;
    skill->IsRotationControl = step.useRotationInput;
    if (!step.useMoveInput) AddForceClear();
    if (std::exchange(ChangeRaady, false)) PerfectDefenseDisable();
    if (step.prograss == 0 && skill->HasPanel() && _panel) {
        // Switched off first, so that a panel that is still showing is activated anew.
        _panel->SetActive(false);
        _panel->SetActive(true);
    }
    _characterState.ForceActiveStateChangeEnumEvent(CharacterState::None);

    skill->PrograssIndex = step.prograss;
    if (Battle()) Battle()->SkillActiveEvent(*this, *row, skill->Slot);
    // Step 0 is not charged here; each later step costs its DP on entry.
    if (step.prograss > 0) DpChange(-skill->GetCostDP(*this));
    if (step.comboControll) {
        // After the last blow there is no next one to wait for, so the combo timer stops.
        if (skill->LastCombo())
            skill->StopComboTimeCheckCoroutine();
        else
            skill->StartComboTimeCheckCoroutine();
    }
    PlayFirstSound(*skill);
    AimForStep(step, *row, wasPlaying);
    // On automatic play, a string of blows follows who backs away from it.
    if (Focurs() && IsAutomatic() && IsMainTargetLive() && !_autoTarget)
        CloseLastStep(*skill, MainTarget()->HitTargetObject().Position(),
                      MainTarget()->GetTargetCollider().value_or(0));
    if (row->skill_atk_type != Consts::SKILL_ATK_TYPE::a_combo_link) SetCombo(!skill->Combo());
    return true;
}

// Settles the facing at the start of a step, and the first rule that fits wins: main target only
// for Skill6 or a unit that is not played, then time_stop, automatic aim, the main target on
// automatic play, and last the player's aim.
void AIUnit::AimForStep(const SkillStep& step, const Skill_TableData& row, bool wasPlaying) {
    using enum Consts::SKILL_ACTION_TYPE;
    if (CurrentActiveSkill() == CharacterState::Skill6 || !Focurs()) {
        AITargetRotation(step.useAITargetRotation);
        return;
    }
    RemoveAutoTarget();  // of an earlier skill
    const Consts::SKILL_ACTION_TYPE actionType = ActionTypeOf(row, step.prograss);
    if (actionType == time_stop) {  // the player has aimed it already
        _skillEnterPoint = LastPivotPoint;
        return;
    }
    // If no automatic target is found, the step goes on to the ordinary aim below.
    if (actionType == auto_aim && !AimsByPointer() && SetAutoTarget(CurrentActiveSkill())) return;

    const RotationSubData* turn = step.rotationSubData;
    const bool blends = turn && turn->UseRotateStartLerp;
    // A later step of a running skill keeps its direction unless it blends or asks to turn.
    if (step.prograss > 0 && wasPlaying && !blends && !step.useRotate) return;
    if (AITargetRotation(step.useAITargetRotation) || !HasAim()) return;
    // Only the first part of the turn is made here, with the share at time 0;
    // SkillAnimationMoveEvent carries it on.
    if (blends)
        return SetRotation(
            BlendTurn(Rotation(), AimRotation(LastPivotRotate), TurnShare(*turn, 0).value_or(0)));
    _skillEnterPoint = LastPivotPoint;
    SetRotation(AimRotation(LastPivotRotate));
}

void AIUnit::SkillAnimationMoveEvent(const SkillStep& step, float normalizedTime) {
    using enum Consts::SKILL_ACTION_TYPE;
    SkillData* skill =
        Focurs() && CurrentActiveSkill() != CharacterState::Skill6 ? GetActiveSkillData() : nullptr;
    if (!skill) return;
    // Refreshed on each call, also outside the turning windows that are checked next.
    if (step.useMoveInput) skill->IsMoveControlValue = step.moveValue;

    const Skill_TableData* row = skill->GetSkillTableData(step.prograss);
    const auto share = step.rotationSubData ? TurnShare(*step.rotationSubData, normalizedTime) : std::nullopt;
    if (!row || !share || (row->skill_atk_type == Consts::SKILL_ATK_TYPE::a_link && step.prograss > 0))
        return;
    const Consts::SKILL_ACTION_TYPE actionType = ActionTypeOf(*row, step.prograss);
    // With an automatic target the player's aim must not pull the unit away from it.
    if (actionType == custome || actionType == time_stop || (actionType == auto_aim && _autoTarget)) return;
    if (!AITargetRotation(step.useAITargetRotation) && HasAim())
        SetRotation(BlendTurn(Rotation(), AimRotation(LastPivotRotate), *share));
}

void AIUnit::OnSkillLeft() {
    if (Focurs() && Battle() && Battle()->AutoControllMode() == AutoControllState::AllAuto)
        _aiPath->drivesPosition = true;
}

void AIUnit::DashEnd(bool dispose) {
    if (Focurs()) _aiPath->drivesPosition = IsAutomatic();
    if (dispose) ForceDisposeSkill(true, false);
}

void AIUnit::DashRecycle() {
    // Recycle follows only if the skill could really be left.
    if (IsAutomatic() && LeaveSkill()) Recycle();
}

void AIUnit::BlockCheckInit(float block, float blockBuffTime) {
    _blockBuffTime = blockBuffTime;
    // The phase is opened before the timer starts, and Restart replaces the timer of an earlier
    // block.
    SetBlockPhase(BlockIsOpen);
    _blockCheckCoroutine.Restart(*this, BlockCheckIEnumerator(block));
}

Routine AIUnit::BlockCheckIEnumerator(float seconds) {
    co_await UnitSeconds(seconds);
    SetBlockPhase(BlockRanOut);
}

// Both flags come from the one phase, so they are never true together; after running out or a
// cancel both are false.
void AIUnit::SetBlockPhase(int phase) {
    IsBlockChecking = phase == BlockIsOpen;
    IsBlock = phase == BlockSucceeded;
    SetInt("Block", phase);
}

void AIUnit::ForceBlockCheckStop() {
    BlockCheckStop();
    SetBlockPhase(BlockCancelled);
}

// Only the first hit in an open window counts: success closes the window, so the next call returns
// false.
bool AIUnit::BlockSuccessCheck() {
    if (!IsBlockChecking || IsBlock) return false;
    BlockSuccess();
    return true;
}

void AIUnit::BlockSuccess() {
    const SkillData* skill = GetActiveSkillData();
    // Without a hit row there is no sound, but the block still succeeds.
    if (const Skill_Hit_TableData* hit = skill ? skill->GetSkillHitTableData(0, 0) : nullptr)
        PlayAttackSound(hit->tid);
    BlockCheckStop();
    SetBlockPhase(BlockSucceeded);
    StartRoutine(BlockSuccessBuff());
}

Routine AIUnit::BlockSuccessBuff() {
    // The defence lasts as long as this local, so it also ends if the routine is destroyed before
    // the wait is over.
    const ScopedPerfectDefense defence(*this);
    co_await UnitSeconds(_blockBuffTime);
}
