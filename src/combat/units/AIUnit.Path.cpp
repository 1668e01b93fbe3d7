/*
 * Steers a unit along the navigation mesh and decides where it walks when nobody controls it by
 * hand. MoveStart chooses between following the selected unit, chasing a target and free movement,
 * and StartMovement runs the last as a routine. SetMoveTarget asks NextMoveTarget for a place and
 * passes it to AiMove. AiPathUpdate decides whether the path or the motor moves the unit, and
 * StopAiAndAllCoroutine undoes all of this at once.
 */
#include "combat/units/AIUnit.h"
#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/script/EventController.h"
#include "combat/battle/script/SpawnPlaces.h"
#include "engine/navigation/PathFollower.h"
#include "engine/object/Transform.h"

void AIUnit::MovementInit() { _aiState.AddOnStateChangedEvent(this, &AIUnit::AddAiTypeChangeEvent); }

void AIUnit::AddAiTypeChangeEvent(AiState, AiState state) {
    if (state == AiState::Automatic)
        MainTargetFindAndMove(true);
    else
        StopAiAndAllCoroutine();

    if (state != AiState::Manual)
        RemoveAutoTarget();
    else if (IsSkillActive() && !IsSkillPlay())
        ForceDisposeSkill(true, false);  // the computer had only picked it
}

void AIUnit::AiPathInit() {
    _aiPath->radius = _motor->Radius();
    _aiPath->repathInterval = 0.1f;
    _aiPath->endDistance = 0.5f;
    _aiPath->slowDownDistance = 1.5f;
    _aiPath->maxAcceleration = 20;
    _aiPath->turnSpeed = 99999;
}

void AIUnit::ControllerEventInit() { _aiPath->Teleport(Position(), Rotation()); }

void AIUnit::BaseStopDistance() {
    _aiPath->slowDownDistance = 1;
    _aiPath->endDistance = 0.5f;
}

// Speed and fading are set even for a unit that is reeling, but who drives it is left alone until
// the hit state is None again.
void AIUnit::AiPathUpdate(bool follow, bool interpolation) {
    if (!_aiPath) return;
    SetInterpolation(interpolation);
    SetAiMoveSpeedMultiply(follow && BuffPassMove() ? 1 : 0);
    if (GetHitState() != HitState::None) return;
    const MoveState moveState = GetMoveState();
    // The motor is off while the path is followed, so that the two don't both move the unit. In a
    // move state other than Basic the path gives no position, and in Hold and HoldRot no rotation
    // either.
    _motor->SetEnabled(!follow);
    _aiPath->drivesPosition = follow && moveState == MoveState::Basic;
    _aiPath->drivesRotation = follow && moveState != MoveState::Hold && moveState != MoveState::HoldRot;
}

void AIUnit::SetAiMoveSpeedMultiply(float factor) {
    // The factor is kept so that MoveSpeedUpdate can apply it again when the move speed changes.
    _aiMoveSpeedMultiply = factor;
    if (_aiPath) _aiPath->maxSpeed = factor * _moveSpeed;
}

bool AIUnit::CanAiMove() const { return _aiPath && _aiPath->drivesPosition; }

// The mesh finds the ground itself; a place on the unit's own level keeps it on the right floor.
void AIUnit::AiMove(glm::vec3 position) {
    _aiPath->SetDestination({position.x, Position().y, position.z});
    _aiPath->SearchPath();
}

void AIUnit::ClearPath() {
    if (_aiPath) _aiPath->Stop();
    SetFloatSpeed(0);
}

void AIUnit::StopAiAndAllCoroutine() {
    ClearPath();
    AiPathUpdate(false, false);
    MoveStop();
}

// Each InitData also chooses the mode that NextMoveTarget works in, so the last call wins.
void AIUnit::InitData(ManualPoint* wayPoint) {
    _wayPoint = wayPoint;
    _wayPointStep = 0;
    _autoMoveState = AutoMoveState::WayPoint;
}

void AIUnit::InitData(GenArea* genArea) {
    _genArea = genArea;
    _autoMoveState = AutoMoveState::Area;
}

void AIUnit::MoveStartinit() {
    if (GetControllState() == ControllState::UnSelected)
        _controllState.ForceActiveStateChangePreEnumEvent(ControllState::UnSelected);
}

void AIUnit::MoveStart() {
    if (ChangeDisableSoon || IsSkillActive() || IsDead()) return;
    const bool isMonster = GetPlayState() == PlayState::Monster;
    const bool isInTeam =
        GetControllState() == ControllState::UnSelected || GetControllState() == ControllState::Follow;
    // The order matters: a monster without a live target falls through to free movement, and so
    // does a focused unit, unless it is in Manual.
    if (!isMonster && !Focurs() && isInTeam)
        StartFollowSelectModuleIEnumerator();
    else if (isMonster && IsMainTargetLive())
        StartFollowMainTarget(false);
    else if (GetAiState() != AiState::Manual)
        StartMovement(MoveIEnumerator());
}

void AIUnit::StartMovement(Routine movement) {
    // Both movement routines are stopped first, so a unit never follows and walks on its own at
    // the same time.
    MoveStop();
    _movementCorotine.Restart(*this, std::move(movement));
}

void AIUnit::MoveStop() {
    _movementCorotine.Stop();
    _followSelectCoroutine.Stop();
}

void AIUnit::MovementUpdate() {
    if (GetAiState() == AiState::Manual) return;
    const glm::vec3& velocity = _aiPath->DesiredVelocity();
    SetFloatSpeed(std::hypot(velocity.x, velocity.z));
}

void AIUnit::SetMoveTarget() {
    if (GetAiState() != AiState::Automatic) return;
    if (const auto target = NextMoveTarget()) AiMove(*target);
}

std::optional<glm::vec3> AIUnit::NextMoveTarget() {
    if (Focurs()) {
        const EventController* script = Battle() ? Battle()->EventController() : nullptr;
        const Transform* goal = script ? script->GetCurrentEventControllerNode() : nullptr;
        // A focused unit goes where the battle script points or nowhere; it doesn't fall back to
        // its area or way points.
        return goal ? std::optional(goal->Position()) : std::nullopt;
    }
    if (_autoMoveState == AutoMoveState::Area && _genArea && _genArea->HasCashPoint())
        return _genArea->GetValue();
    // At least two points are needed, as with one `last` would be 0 and the remainder below would
    // divide by zero.
    if (_autoMoveState != AutoMoveState::WayPoint || !_wayPoint || _wayPoint->CustomPoint.size() < 2)
        return {};

    // There and back again: 0, 1, 2, 1, 0.
    const int last = static_cast<int>(_wayPoint->CustomPoint.size()) - 1;
    // With three points `last` is 2 and the round has 4 steps. Step 3 gives point 4 - 3 = 1, and
    // the stored 4 wraps to step 0 on the next call.
    const int step = _wayPointStep % (2 * last);
    _wayPointStep = step + 1;
    return _wayPoint->GetPoint(step <= last ? step : 2 * last - step);
}
