#include "combat/units/AIUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/skills/SkillData.h"
#include "engine/navigation/PathFollower.h"
#include "engine/object/Object.h"

namespace {

// Seconds between two looks at the target, or at the hero that is followed.
constexpr float ChasePass = 0.1f;
// One that keeps its distance turns to fight after so many seconds. It can't shoot while it backs away, and
// whoever stops to strike it misses, so without a limit neither would ever land a blow.
constexpr float LongestRetreat = 1.5f;

float SquaredWayTo(const AIModule& unit, const Object* place) {
    const glm::vec3 way = place ? place->GetTransform().Position() - unit.Position() : glm::vec3(0);
    return glm::dot(way, way);
}

}  // namespace

bool AIUnit::BeginChase(bool skillPlayCheck) {
    if (skillPlayCheck ? IsSkillPlay() : IsSkillActive()) return false;
    _retreatTime = 0;
    _aiPath->Teleport(Position());
    AiPathUpdate(true, false);
    return true;
}

bool AIUnit::KeepsChasing() {
    const bool mustFollow = GetControllState() == ControllState::Follow;
    if (!mustFollow && IsMainTargetLive()) return true;
    _movementCorotine.Forget();
    if (mustFollow) {
        StartFollowSelectModuleIEnumerator();
    } else {
        AiPathUpdate(true, false);
        WhenRemovedMainTarget(nullptr, true);
    }
    return false;
}

float AIUnit::RangeToTarget(const AIModule& target) const {
    const float distance = glm::distance(Position(), target.HitTargetObject().Position());
    return std::max(distance - target.GetTargetCollider().value_or(0), 0.0f);
}

bool AIUnit::HasStoppedToAttack() const { return glm::dot(_aiPath->Velocity(), _aiPath->Velocity()) < 0.5f; }

bool AIUnit::IsPickAllowed() const {
    if (_realActiveSkill == CharacterState::None) return false;
    return _realActiveSkill == SelectNormalSkill() ? BuffPassAttack() : BuffPassSkill();
}

// Who is being brought in begins with the swap skill, which would cut off any other.
bool AIUnit::CanUseOnTarget(const SkillData& skill, float range) const {
    return !LinkReady && IsPickAllowed() && (skill.AttackRange() == 0 || range <= skill.AttackRange()) &&
           _moveState != MoveState::Hold && skill.HasStack() && HasStoppedToAttack();
}

bool AIUnit::CloseIn(float attackRange, float range) {
    const AIModule* target = MainTarget();
    if (!target) return false;
    const glm::vec3 targetPos = target->HitTargetObject().Position();
    // A skill without a range is in range everywhere.
    if (attackRange > 0 && range > attackRange) {
        AiPathUpdate(true, false);
        AiMove(targetPos);
        return true;
    }
    if (_keepDistance && _retreatTime < LongestRetreat) {
        KeepDistanceActive(Position() - targetPos, attackRange, range);
        if (CanAiMove()) _retreatTime += ChasePass;
    } else {
        WaitInRange();
    }
    return false;
}

void AIUnit::CloseInWithoutSkill() {
    if (const SkillData* normal = GetSkillData(CharacterState::Skill1))
        CloseIn(normal->AttackRange(), RangeToTarget(*MainTarget()));
    else
        AiPathUpdate(false, true);
}

void AIUnit::WaitInRange() { AiPathUpdate(false, true); }

Routine AIUnit::TurnToTarget() {
    AiPathUpdate(false, true);
    if (_moveState == MoveState::HoldRot) co_return;
    OnTurnToTarget();
    const glm::quat look =
        LookRotation((MainTarget()->HitTargetObject().Position() - Position()) * glm::vec3(1, 0, 1));
    for (float share = RotationSpeed; share < 1; share += UnitDeltaTime() * 5) {
        SetRotation(glm::slerp(Rotation(), look, share));
        co_await NextFrame();
    }
    SetRotation(look);
    AiPathUpdate(false, true);
}

Routine AIUnit::FollowMainTarget(bool skillPlayCheck) {
    if (!BeginChase(skillPlayCheck)) co_return;
    SkillRandomSelect();
    for (OnChasePass(); KeepsChasing(); OnChasePass()) {
        const SkillData* skill = GetActiveRealSkillData();
        if (!skill) {
            CloseInWithoutSkill();
            co_await UnitSeconds(ChasePass);
            SkillRandomSelect();
            continue;
        }
        const float range = RangeToTarget(*MainTarget());
        // A skill that was drawn can be forbidden or taken away while the unit comes near, or turns.
        if (!IsPickAllowed()) SkillRandomSelect();
        if (_currentGlobalTime == 0 && CanUseOnTarget(*skill, range)) {
            co_await TurnToTarget();
            if (!IsPickAllowed()) continue;
            _movementCorotine.Forget();
            SkillActive(_realActiveSkill, true);
            co_return;
        }
        const bool isFar = CloseIn(skill->AttackRange(), range);
        co_await UnitSeconds(ChasePass);
        if (isFar && _reSelectSkill && (_localReSelectSkillTime += ChasePass) >= _reSelectSkillTime)
            SkillRandomSelect();
    }
}

Routine AIUnit::UseSkillRoutine(bool skillPlayCheck) {
    if (!BeginChase(skillPlayCheck)) co_return;
    SetCurrentActiveSkill(TargetUseSkillState);
    while (KeepsChasing()) {
        if (!IsSkillActive()) SetCurrentActiveSkill(TargetUseSkillState);  // a stun has taken it away
        const SkillData* skill = GetActiveRealSkillData();
        const float range = RangeToTarget(*MainTarget());
        if (!skill) {
            CloseInWithoutSkill();
        } else if (_useSkillState != UseSkillState::Wait && CanUseOnTarget(*skill, range)) {
            co_await TurnToTarget();
            // The script may have called the skill off meanwhile.
            if (_useSkillState == UseSkillState::Wait || !IsPickAllowed()) continue;
            _movementCorotine.Forget();
            if (std::exchange(_useSkillState, UseSkillState::Used) == UseSkillState::Available)
                SkillActive(_realActiveSkill, true);
            co_return;
        } else {
            // Once it has used the skill, it goes no nearer.
            const bool isDone = _useSkillState == UseSkillState::Used;
            CloseIn(skill->AttackRange(), isDone ? std::min(range, skill->AttackRange()) : range);
        }
        co_await UnitSeconds(ChasePass);
    }
}

Routine AIUnit::FollowSelectModuleIEnumerator() {
    while (!_followObject) co_await NextFrame();
    if (!IsSkillPlay()) AiPathUpdate(true, false);
    _autoOffAttackOrder = false;
    _isFollowing = true;
    for (;;) {
        if (!IsSkillPlay() && _followObject) {
            const bool isFar =
                SquaredWayTo(*this, _followObject) > _selectTeamRangeData.TeamAdsorptionDistancePower();
            const bool mayFight = _autoOffAttackOrder || !Battle() ||
                                  Battle()->AutoControllMode() != AutoControllState::AutoOff;
            if (!isFar && mayFight) break;
            _isFollowing = isFar;
            AiMove(_followObject->GetTransform().Position());
            AiPathUpdate(true, false);
        }
        co_await UnitSeconds(ChasePass);
    }
    _autoOffAttackOrder = false;
    _followSelectCoroutine.Forget();
    SetRotation(Rotation());
    SetControllState(ControllState::UnSelected);
}

bool AIUnit::FollowsAtOnce() const {
    return !Focurs() && Battle() &&
           Battle()->CharacterControllerState() == CharacterControllerType::ForceFollow;
}

Routine AIUnit::TeamLimitCheckerIEnumerator(ControllState previous) {
    co_await PhysicsStep();
    while (previous == ControllState::Selected && IsSkillPlay()) co_await NextFrame();
    while (!_followObject) co_await NextFrame();
    while (!FollowsAtOnce()) {
        const float limit = Battle() && Battle()->IsCombat()
                                ? _selectTeamRangeData.TeamCombatDistanceLimitPower()
                                : _selectTeamRangeData.TeamIdleDistanceLimitPower();
        const bool hasStrayed = SquaredWayTo(*this, _followObject) > limit && !StaysForSkill();
        // A skill without a cast is picked, but never active.
        const bool isChasing = _realActiveSkill != CharacterState::None && _movementCorotine.Running();
        co_await UnitSeconds(ChasePass);
        if (hasStrayed) break;
        if (isChasing) continue;
        // This starts the check anew.
        UnselectEvent(ControllState::UnSelected);
        co_return;
    }
    _teamLimitCoroutine.Forget();
    SetControllState(ControllState::Follow);
}

Routine AIUnit::MoveIEnumerator() {
    AiPathUpdate(true, false);
    for (;;) {
        SetMoveTarget();
        // The stage may send the played hero elsewhere while he is on his way.
        const auto goalOfStage = [this] { return Focurs() ? NextMoveTarget() : std::nullopt; };
        const auto goal = goalOfStage();
        co_await Until(
            [&] { return (!_aiPath->PathPending() && _aiPath->ReachedEnd()) || goalOfStage() != goal; });
    }
}

Routine AIUnit::MoveStartWait() {
    co_await PhysicsStep();
    while (!_runtimeStat) co_await NextFrame();
    if (GetAiState() == AiState::Automatic) {
        AiPathUpdate(true, false);
        MoveStartinit();
    }
    // The played hero may be after an enemy by now. If it has picked a skill without a cast, or none, no
    // active skill says so, and nothing would take the chase up again.
    const bool isChasing = Focurs() && IsMainTargetLive() && _movementCorotine.Running();
    if (!isChasing) MoveStart();
}
