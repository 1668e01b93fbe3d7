/*
 * Decides whom a unit fights, and turns or moves it towards that one. Detection and damage put
 * others into _aggroValues, GetMainTargetTotal picks from there, and SetMainTarget stores the pick
 * and starts the chase. SetMainTarget refuses while the stored target is live, so a caller that
 * wants to switch clears it with StoreMainTarget(nullptr) first. Aiming for a hero works apart
 * from aggro: it searches the colliders around the unit, and SetAutoTarget may add a short step
 * that brings a near blow into reach.
 */
#include "combat/units/AIUnit.h"
#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/script/EventController.h"
#include "combat/skills/SkillData.h"
#include "combat/units/UnitHelpers.h"
#include "core/Consts.h"
#include "engine/object/Object.h"
#include "engine/physics/CapsuleCollider.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/TeamRows.h"
#include "tables/heroes/CharacterRows.h"

#include <limits>

namespace {

// Of the colliders of those whom the unit may fight around it, the one with the highest score.
const Collider* BestEnemyCollider(const AIModule& unit, float radius, const auto& score) {
    const Collider* best = nullptr;
    // Scores may be negative, as those of FindAIInBasicDistance are, so the search can't start
    // from zero.
    float highest = -std::numeric_limits<float>::infinity();
    for (const Collider* collider :
         Physics::OverlapSphere(unit.Position(), radius, Consts::Layer::LayerMaskUnit)) {
        const AIModule* other = Utils::GetAiModule(*collider);
        if (!other || !other->isActive() || !unit.DamagedTribeCheck(*other)) continue;
        // Between equal scores the collider that was found first stays.
        if (const float points = score(collider->GetTransform().Position() - unit.Position());
            points > highest) {
            highest = points;
            best = collider;
        }
    }
    return best;
}

// The widest gap that a near blow may close by stepping; beyond it the unit strikes from where it
// stands.
constexpr float LastStep = 1.5f;
// How much further than into reach that step goes, as its target may be backing away.
constexpr float Closer = 0.4f;

// Only a normal skill whose current stage has a first hit without a projectile counts as near.
bool StrikesFromNear(const AIModule& unit, const SkillData& skill) {
    const Skill_Hit_TableData* hit = skill.GetSkillHitTableData(skill.PrograssIndex, 0);
    return unit.IsNormalSkill(skill.Slot) && hit && hit->projectile_prefab.empty();
}

// Takes a blow that would fall just short as far as the body of its target. A dodge ends it.
Routine StepUp(Ref<AIModule> unit, glm::vec3 way) {
    // The way is spread evenly over the physics steps: a gap of 1.1 becomes 1.5 with Closer added,
    // which is 0.25 in each of the six.
    constexpr int steps = 6;
    // Asked again before each part of the way, because between two physics steps the unit can
    // vanish, be hit, lose its skill or be forbidden to move. The reference has to be tested
    // first, as the other checks go through it.
    const auto mayGoOn = [&] {
        return unit && unit->GetHitState() == HitState::None && unit->IsSkillPlay() &&
               unit->IsNormalSkill(unit->CurrentActiveSkill()) && unit->BuffPassMove();
    };
    for (int i = 0; i < steps && mayGoOn(); ++i) {
        unit->Carry(way / static_cast<float>(steps));
        co_await PhysicsStep();
    }
}

}  // namespace

void AIUnit::DetectInit() {
    AddAggroEvent();
    // A dead unit stops listening to the battle's timers; Reset subscribes it again for its next
    // life.
    AddOnCharacterStateChangeEnumEvent(CharacterState::Death, this, &AIUnit::RemoveAggroEvent);
    FindHitLinks();
}

void AIUnit::AddAggroEvent() {
    // The battle is checked before the flag is set, so a call without a battle leaves the flag
    // false and a later one can still subscribe. With the flag set, further calls do nothing,
    // which keeps the handlers from being added twice.
    if (!Battle() || std::exchange(_hasAggro, true)) return;
    Battle()->OnAggroReduceEvent.Add(this, &AIUnit::ReduceAllAggro);
    Battle()->OnAggroUpdateEvent.Add(this, &AIUnit::UpdateAggro);
}

void AIUnit::RemoveAggroEvent() {
    if (!std::exchange(_hasAggro, false) || !Battle()) return;
    Battle()->OnAggroReduceEvent.Remove(this, &AIUnit::ReduceAllAggro);
    Battle()->OnAggroUpdateEvent.Remove(this, &AIUnit::UpdateAggro);
}

void AIUnit::ForgetOthers() {
    _areaObjects.Clear();
    _aggroValues.Clear();
    ClearFriendlyObjects();
    _lastTarget = _forceTarget = nullptr;
    StoreMainTarget(nullptr);
}

// The relation runs one way: this unit's tribe must list the other's as aggressive, whatever the
// other's row says.
bool AIUnit::DetectTribeCheck(const AIModule& other) const {
    return &other != this && _tribeTableData && other.TribeTableData() &&
           _tribeTableData->HasAggressive(other.TribeTableData()->tid);
}

// In PvP only the sides count, and a unit is never its own enemy as its side equals itself.
// Elsewhere a tribe that is merely hostile can be hurt but doesn't provoke by being seen, since
// DetectionObject asks for the aggressive relation.
bool AIUnit::DamagedTribeCheck(const AIModule& other) const {
    if (IsPvp()) return IsPvPEnemy != other.IsPvPEnemy;
    if (&other == this || !_tribeTableData || !other.TribeTableData()) return false;
    return DetectTribeCheck(other) || _tribeTableData->HasHostile(other.TribeTableData()->tid);
}

void AIUnit::DetectionObject(AIModule& other) {
    if (!isActive()) return;
    if (FriendlyTribeCheck(other, true)) return AddFriendly(other);
    if (&other == this || (!IsPvp() && !DetectTribeCheck(other))) return;
    AddTargetObject(other);

    // A waiting unit takes no main target here. It only plays its appearance, and the check of the
    // running animation keeps further detections from starting that over.
    if (GetCharacterState() != CharacterState::Wait) {
        // The mark is set for every kind of unit, but the sound and the battle's event belong to a
        // monster's first detection alone.
        if (!std::exchange(IsFirstDetect, true) && GetPlayState() == PlayState::Monster) {
            PlaySpawnSound();
            if (Battle() && Battle()->EventController())
                Battle()->EventController()->OnDetectAll(GenInstanceId(), &other, this);
        }
        if (!IsMainTargetLive()) {
            AIModule* nearest = GetMainTargetTotal();
            // If aggro yields no target, the one just detected will do.
            SetMainTarget(nearest ? nearest : &other, true);
        }
    } else if (!IsLastPlayAnimation("Spawn")) {
        CrossFade("Spawn", 0.2f);
        PlaySpawnSound();
        IsFirstDetect = true;
        UpdateRadiusToSensory_Area();
    }
    OnCombatModeChangeFromDetectEvent();
}

// Leaving the area takes the other out of _areaObjects; its aggro entry is not removed here, so
// distance alone doesn't make the unit forget it.
void AIUnit::OutOfArea(AIModule& other) {
    if (_lastTarget == &other) _lastTarget = FindAIInBasicDistance();
    RemoveTargetObject(&other);
}

void AIUnit::AddTargetObject(AIModule& other) {
    if (!_aggroValues.Contains(&other)) Notice(other, 1);
    if (_areaObjects.Add(other)) AddTargetEvent(other);
}

void AIUnit::RemoveTargetObject(AIModule* other) {
    if (_areaObjects.Remove(other)) RemoveTargetEvent(*other);
}

// Whoever notices one hero first has noticed the whole party.
void AIUnit::Notice(AIModule& other, int aggro) {
    // This spreads only while the list is empty. If a blow worth 50 is the first contact, each
    // hero that the unit may damage starts with 50.
    if (_aggroValues.Empty() && other.GetPlayState() == PlayState::Player && !IsPvp() && Battle())
        for (AIModule* hero : Battle()->Players())
            if (DamagedTribeCheck(*hero)) _aggroValues.Add(*hero, aggro);
    // The loop above may have added this one already, and without the check it would get its aggro
    // twice.
    if (!_aggroValues.Contains(&other)) _aggroValues.Add(other, aggro);
}

void AIUnit::AddAggroValueToTargetObject(AIModule& other, int aggro) {
    if (aggro == 0 || !DamagedTribeCheck(other)) return;
    // Known attackers add to their value. An unknown one goes through Notice, so that a first blow
    // from afar wakes the unit to the whole party.
    if (_aggroValues.Contains(&other)) {
        _aggroValues.Add(other, aggro);
    } else {
        Notice(other, aggro);
        if (_areaObjects.Add(other)) AddTargetEvent(other);
    }
    if (IsAutomatic() && !_mainTarget) MainTargetFindAndMove(true);
}

void AIUnit::ReduceAllAggro(int value) {
    if (GetCharacterState() != CharacterState::Wait && !UseCustomSkill) _aggroValues.Reduce(value);
}

void AIUnit::UpdateAggro() {
    // The target is reconsidered only while the unit is free to choose: not while it is hit,
    // waits, follows, or is driven by hand or by a custom skill.
    if (GetHitState() != HitState::None || GetCharacterState() == CharacterState::Wait || UseCustomSkill ||
        !IsAutomatic() || GetControllState() == ControllState::Follow || !Active())
        return;
    AIModule* target = GetMainTargetTotal();
    if (!target || target == MainTarget()) return;
    // SetMainTarget would return at once with the old, live target still in place.
    StoreMainTarget(nullptr);
    // During a skill the target changes without a stop or a new chase, so the skill isn't
    // interrupted by the switch.
    SetMainTarget(target, !IsSkillActive());
}

AIModule* AIUnit::GetMainTargetTotal() {
    if (_aggroValues.Empty()) return nullptr;
    const Consts::CLASS_TYPE preferred =
        _characterTableData ? _characterTableData->class_target : Consts::CLASS_TYPE::none;
    AIModule* target = _aggroValues.Nearest(Position(), preferred);
    // The class that the character prefers is only a wish: if the first search finds none of it, a
    // second one takes any class.
    return target || preferred == Consts::CLASS_TYPE::none ? target : _aggroValues.Nearest(Position());
}

bool AIUnit::IsMainTargetLive() const {
    const AIModule* target = MainTarget();
    return target && target->isActive() && !target->ChangeDisableSoon && !target->IsIgnoreMainTarget;
}

void AIUnit::SetMainTarget(AIModule* other, bool moveStop) {
    // A live target is kept, which makes repeated calls harmless to a running chase.
    if (!IsAutomatic() || GetControllState() == ControllState::Follow || IsMainTargetLive()) return;
    // One that strikes from out of reach would be waited for, and not looked for once it is back.
    if (other && other->IsIgnoreMainTarget) return;
    if (moveStop) MoveStop();
    StoreMainTarget(other);
    if (moveStop && (Focurs() || _unitTargetMode == UnitTargetMode::Normal)) StartFollowMainTarget(true);
}

// A unit that walks has at most picked a skill.
void AIUnit::DropPickedSkill() {
    if (CanAiMove() && !IsSkillPlay()) SetCurrentActiveSkill(CharacterState::None);
}

void AIUnit::ResetMainTarget() {
    DropPickedSkill();
    StoreMainTarget(nullptr);
}

// Without `force`, the removal of anyone but the current target changes nothing.
void AIUnit::WhenRemovedMainTarget(AIModule* other, bool force) {
    if (!force && MainTarget() != other) return;
    RemoveMainTarget();
    MainTargetFindAndMove(true);
}

void AIUnit::MainTargetFind() {
    RemoveMainTarget();
    StoreMainTarget(GetMainTargetTotal());
}

void AIUnit::MainTargetFindAndMove(bool moveStop) {
    if (!isActive()) {
        DropPickedSkill();
        return MoveStop();
    }
    if (AIModule* target = GetMainTargetTotal()) {
        if (moveStop) DropPickedSkill();
        StoreMainTarget(nullptr);
        // A hero that joins in on the played one's target has one already.
        if (moveStop && IsMainTargetLive() && IsAutomatic() && GetControllState() != ControllState::Follow)
            return StartFollowMainTarget(true);
        return SetMainTarget(target, moveStop);
    }
    // With nobody to fight, a picked skill is given up and the unit goes back to its normal
    // movement. In PvP a picked Skill4 is kept for the next target.
    if (!IsPvp() || CurrentActiveSkill() != CharacterState::Skill4) DropPickedSkill();
    MoveStart();
}

void AIUnit::ChaseOrFindTarget() {
    if (IsMainTargetLive())
        StartFollowMainTarget(false);
    else
        MainTargetFindAndMove(true);
}

// Whatever else starts a chase does so only for a unit without a target, so one that finds its own has to go
// after it by itself.
void AIUnit::FindLostTarget() {
    // MainTargetFind stores its pick directly and starts no movement, so the conditions that
    // SetMainTarget would check are repeated below.
    MainTargetFind();
    const bool isFree = !IsSkillActive() && GetCharacterState() != CharacterState::Wait &&
                        GetControllState() != ControllState::Follow &&
                        (Focurs() || _unitTargetMode == UnitTargetMode::Normal);
    if (isFree && IsMainTargetLive()) StartFollowMainTarget(false);
}

void AIUnit::StartFollowMainTarget(bool skillPlayCheck) {
    if (ChangeDisableSoon || !ActiveInHierarchy() || GetAiState() == AiState::Manual ||
        _skillInventory.empty() || IsDead())
        return;
    // A unit driven by an event script gets the routine for ordered skills if it is a monster; any
    // other scripted unit starts no movement here.
    if (!UseAiEventController)
        StartMovement(FollowMainTarget(skillPlayCheck));
    else if (GetPlayState() == PlayState::Monster)
        StartMovement(UseSkillRoutine(true));
}

void AIUnit::WaitCheck() {
    if (GetCharacterState() != CharacterState::Wait) return;
    WaitToIdle();
    CrossFade("Idle", 0.2f, 0, true);
    IsFirstDetect = true;
    UpdateRadiusToSensory_Area();
}

void AIUnit::WaitToIdle() {
    if (IsDead() || IsSkillPlay()) return;
    SetCharacterState(CharacterState::Idle);
    StoreMainTarget(nullptr);
    MainTargetFindAndMove(true);
}

// The latest call wins and its key replaces the former. After key 1 and then key 2,
// RemoveForceTarget(1) does nothing and only key 2 lifts the target.
void AIUnit::UpdateForceTarget(int key, AIModule& target) {
    if (!target.isActive()) return;
    _forceTarget = &target;
    _forceTargetKey = key;
}

void AIUnit::RemoveForceTarget(int key) {
    if (key == _forceTargetKey) _forceTarget = nullptr;
}

void AIUnit::SetUnitTargetMode(UnitTargetMode mode) {
    // The new mode is stored even when the method returns here, so a unit that can't act on it now
    // still remembers it.
    if (std::exchange(_unitTargetMode, mode) == mode || IsDead() || Focurs() ||
        mode == UnitTargetMode::Follow)
        return;
    if (mode == UnitTargetMode::Normal) return SetControllState(ControllState::UnSelected);

    const bool isCalledBack = mode == UnitTargetMode::ForceFollow;
    // Being called back doesn't break off Skill4, although the mode has already changed.
    if (isCalledBack && GetCharacterState() == CharacterState::Skill4) return;
    ForceDisposeSkill(true, false);
    if (GetHitState() == HitState::None) Play("Idle");
    StopTeamCoroutine();
    const ControllState state = isCalledBack ? ControllState::Follow : ControllState::UnSelected;
    // Setting the state that is already there would be no change, so its event is raised by force
    // and the unit takes up following or fighting afresh.
    if (state == GetControllState())
        _controllState.ForceActiveStateChangePreEnumEvent(state);
    else
        SetControllState(state);
}

bool AIUnit::AimsByItself() const { return Focurs() && CombatControllerBase::AimAutoRotation(); }

AIModule* AIUnit::FindAIInBasicDistance() const {
    if (!AimsByItself()) return nullptr;
    const Collider* nearest = BestEnemyCollider(*this, _selectTeamRangeData.BasicDistancePower(),
                                                [](glm::vec3 way) { return -glm::dot(way, way); });
    return nearest ? Utils::GetAiModule(*nearest) : nullptr;
}

// The computer aims at its target. A player's pointer comes before the help with aiming, and that before a
// stick.
glm::quat AIUnit::FreeAim() const {
    // From feet to feet: a shot leaves at the height of a shoulder, and one that rose besides would pass over
    // whoever is small.
    const auto towards = [this](const AIModule& unit) { return LookRotation(unit.Position() - Position()); };
    if (IsAutomatic() && IsMainTargetLive()) return towards(*MainTarget());
    if (const AIModule* near = AimsByPointer() ? nullptr : FindAIInBasicDistance()) return towards(*near);
    return SteeredAim();
}

glm::quat AIUnit::SteeredAim() const {
    return Focurs() && !IsAutomatic() && HasAim() ? AimRotation(LastPivotRotate) : Rotation();
}

void AIUnit::CloseLastStep(const SkillData& skill, glm::vec3 target, float radius) {
    // Height is left out, so the step stays level and a target on a slope doesn't seem farther
    // away than it is on the ground.
    const glm::vec3 way = (target - Position()) * glm::vec3(1, 0, 1);
    // The gap is measured to the target's surface. At a distance of 3.5, with radius 0.5 and range
    // 2, 1.0 is missing and the unit goes 1.4; at 4.5, 2.0 is missing and it stays.
    const float missing = glm::length(way) - radius - skill.AttackRange();
    if (!StrikesFromNear(*this, skill) || missing <= 0 || missing > LastStep) return;
    Face(target);
    StartRoutine(StepUp(Ref<AIModule>(this), SafeNormalize(way) * (missing + Closer)));
}

bool AIUnit::SetAutoTarget(CharacterState slot) {
    // The old target goes first, so whenever this returns false there is no auto target left.
    RemoveAutoTarget();
    const SkillData* skill = GetSkillData(slot);
    if (!skill || GetPlayState() != PlayState::Player || !AimsByItself()) return false;
    // Under the player's hand the search reaches as far as the step could carry a near blow, or
    // targets just out of range would not be found.
    const float step = !IsAutomatic() && StrikesFromNear(*this, *skill) ? LastStep : 0;
    const Collider* ahead = BestEnemyCollider(*this, skill->AttackRange() + step, [&](glm::vec3 way) {
        // The dot product of two rotations is 1 when they agree and falls to 0 at half a turn: 60
        // degrees off gives about 0.87. The absolute value is needed because a quaternion and its
        // negative are the same rotation.
        return std::abs(glm::dot(LookRotation(way), Rotation()));
    });
    if (!ahead) return false;
    _autoTarget = Utils::GetAiModule(*ahead);
    _autoTargetTran = &ahead->GetObject();
    const auto* body = dynamic_cast<const CapsuleCollider*>(ahead);
    _skillEnterPoint = ahead->GetTransform().Position();
    // A collider that is no capsule counts as a point, so the gap then runs to its centre.
    CloseLastStep(*skill, _skillEnterPoint, body ? body->Radius() : 0);
    Face(_skillEnterPoint);
    return true;
}

void AIUnit::RemoveAutoTarget() {
    _autoTarget = nullptr;
    _autoTargetTran = nullptr;
}
