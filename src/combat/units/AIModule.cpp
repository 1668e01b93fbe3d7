/*
 * Keeps the shared state of one battle unit and answers questions about it from that state, the
 * parts of its object and the running battle. Setters mostly store a value first and then call a
 * virtual hook or an event, so subclasses and listeners find the new value in place. Time scale
 * and hit lag meet in one update. The target is worked out anew at each call from the forced one,
 * the unit's own and those of the played hero. The battle, motor, animator and detect area may be
 * absent; the code then gives a neutral answer or does nothing.
 */
#include "combat/units/AIModule.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/battle/hud/PlayerBoxBase.h"
#include "combat/skills/AnimationKeyEventReciver.h"
#include "combat/skills/SkillData.h"
#include "combat/units/DetectArea.h"
#include "core/GameManager.h"
#include "core/YieldWaitCache.h"
#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/object/Object.h"
#include "engine/physics/CharacterMotor.h"

#include <algorithm>

CombatControllerBase* AIModule::Battle() { return GameManager::CurrentBattle(); }
bool AIModule::IsPvp() { return GameManager::IsInstance() && GameManager::Instance()->IsPvp(); }

// An empty result means that no such flag is stored, which a caller can tell apart from a stored
// false.
std::optional<bool> AIModule::GetCustomBool(std::string_view key) const {
    const bool* value = _customBoolDic.Find(key);
    return value ? std::optional(*value) : std::nullopt;
}

bool AIModule::isActive() const { return !IsDead() && _active && !IsEgo && !IsStriker(); }

// The flag changes first, then the hook runs, then the listeners, so both already read the new
// Active(). Setting the same value again still runs them.
void AIModule::SetActiveInBattle(bool active) {
    _active = active;
    ActiveEvent(active);
    OnActiveChangeEvent(active);
}

void AIModule::SetActive(bool active) { Component::SetActive(active); }

void AIModule::OnGen(int genInstanceId) {
    _genInstanceId = genInstanceId;
    NeedGen = false;
    PerfectDefenseDisable();
    ++GenCount;
}

void AIModule::SetPlayState(PlayState state) {
    _playState = state;
    _damageUIType = state == PlayState::Monster ? DamageUIType::Hit : DamageUIType::Normal;
}

void AIModule::SetAiState(AiState state) {
    if (state == GetAiState() || ChangeDisableSoon) return;
    _aiState.SetValue(state);
    // The state is read back because the listeners run by SetValue may have changed it once more.
    AiStateChangeEvent(GetAiState());
}

bool AIModule::IsAutomatic() const {
    return GetAiState() == AiState::Automatic || GetAiState() == AiState::SemiAutomatic;
}

void AIModule::SetFocurs(bool focurs) {
    _focurs = focurs;
    OnForuceChange(focurs);
}

// With a base velocity of 10, going from scale 1 to 0.5 leaves 10 * 0.5 / 1 = 5. A change to or
// from 0 leaves the velocity alone, as the ratio would wipe it out for good or divide by zero.
void AIModule::SetUnitTimeScale(float scale) {
    // A flight goes on at the same speed in its own time, or it would carry the unit over the walls.
    if (Motor() && scale > 0 && _unitTimeScale > 0) Motor()->baseVelocity *= scale / _unitTimeScale;
    // The ratio above needs the old scale, so the new one is stored only after it.
    _unitTimeScale = scale;
    UnitTimeScaleUpdate();
}

void AIModule::SetHitLag(float factor) {
    if (factor == _hitLag) return;
    _hitLag = factor;
    UnitTimeScaleUpdate();
}

// Must run after either factor changes. A time scale of 0.5 with a hit lag of 0.2 plays the
// animator at 0.1 and gives a divide of 10.
void AIModule::UnitTimeScaleUpdate() {
    const float scale = _unitTimeScale * _hitLag;
    _unitTimeScaleDivide = scale != 0 ? 1 / scale : 0;
    if (_animator) _animator->speed = scale;
    OnTimeScaleChanged(scale);
}

float AIModule::UnitDeltaTime() const { return Clock::DeltaTime() * UnitTimeScale(); }
float AIModule::UnitFixedDeltaTime() const { return Clock::PhysicsStep() * UnitTimeScale(); }

Routine AIModule::UnitSeconds(float seconds) {
    return YieldWaitCache::WaitForSecondsAIModuleIEnumerator(this, seconds);
}

glm::vec3 AIModule::Position() const { return GetTransform().Position(); }
glm::quat AIModule::Rotation() const { return GetTransform().Rotation(); }
glm::vec3 AIModule::EulerAngles() const { return GetTransform().EulerAngles(); }
void AIModule::SetPosition(glm::vec3 position) { GetTransform().SetPosition(position); }
void AIModule::SetRotation(glm::quat rotation) { GetTransform().SetRotation(rotation); }

glm::vec3 AIModule::BaseAngle() const { return Battle() ? Battle()->BaseAngle() : glm::vec3(0); }
// Takes only the turn about the vertical axis, so the camera's tilt doesn't push input into the
// ground. Without a battle the constant alone remains.
glm::quat AIModule::InputRotation() const { return Euler({0, BaseAngle().y + Consts::BaseValue::Y, 0}); }

// Input has its two axes swapped against the world's, which mirrors every turn.
glm::quat AIModule::AimRotation(glm::vec3 pivotRotate) const {
    // The inverse undoes that mirroring. With an input turn of 90 degrees and an aim that looks 30
    // degrees about the vertical, the unit faces 90 - 30 = 60.
    return InputRotation() * glm::inverse(LookRotation(pivotRotate));
}

std::optional<AIModule::DisplayAnchor> AIModule::GetDisplayUIData(float scale) const {
    if (_displayUIType == DisplayUIType::Manual) return {};
    Object* pivot = _displayUIType == DisplayUIType::HaedPivot ? HeadPivot : CustomPivot;
    if (!pivot) return {};
    // Without bounds the added height is used as it is, and the scale plays no part.
    if (!_minMax) return DisplayAnchor{pivot, _addHight};
    const float height = (scale > 0 ? scale : 1) * _addHight;
    // For an added height of 0.5, a scale of 3 and bounds of 0.4 and 1.2, the height of 1.5 is cut
    // to 1.2. The upper bound is applied last, so it wins if the two are ever swapped.
    return DisplayAnchor{pivot, std::min(std::max(height, _minMax->x), _minMax->y)};
}

void AIModule::LinkUi(PlayerBoxBase* box) { _playerBox = box; }

void AIModule::AddVelocity(float forward) { AddVelocity(Rotation() * glm::vec3(0, 0, forward)); }
void AIModule::AddVelocityGround(float forward) { AddVelocityGround(Rotation() * glm::vec3(0, 0, forward)); }

// Turns a distance into the velocity that covers it in one step of the unit's time. With a step of
// 0.02 and a scale of 0.5, a way of 0.1 becomes 0.1 / 0.01 = 10. While the unit's time stands
// still the way is dropped, since there is nothing to divide by.
void AIModule::Carry(glm::vec3 way) {
    if (const float seconds = UnitFixedDeltaTime(); seconds > 0) AddVelocityGround(way / seconds);
}

// Multiplies axis by axis and doesn't turn the vector: facing along x, (3, 3, 5) gives (3, 0, 0).
void AIModule::AddVelocityAllDirection(glm::vec3 velocity) {
    AddVelocity(velocity * (Rotation() * glm::vec3(0, 0, 1)));
}

// The two factors are stored apart, so setting one keeps the other. AttackSpeedUpdate does nothing
// in this class; the speed itself is left to an override.
void AIModule::SetAttackSpeedMultiply(float factor) {
    _attackSpeedMultiply = factor;
    AttackSpeedUpdate();
}

void AIModule::SetLocalAttackSpeedMultiply(float factor) {
    _localAttackSpeedMultiply = factor;
    AttackSpeedUpdate();
}

void AIModule::SetMoveSpeedMultiply(float factor) {
    _moveSpeedMultiply = factor;
    MoveSpeedUpdate();
}

void AIModule::SetLocalMoveSpeedMultiply(float factor) {
    _localMoveSpeedMultiply = factor;
    MoveSpeedUpdate();
}

void AIModule::SetFollowObject(Object* point) {
    if (!IsSummon) _followObject = point;
}

void AIModule::SetSummonFollowObject(Object* point) {
    if (IsSummon) _followObject = point;
}

void AIModule::MoveToFollowObject() {
    if (!_followObject) return;
    SetPosition(_followObject->GetTransform().Position());
    SetRotation(_followObject->GetTransform().Rotation());
}

// Stores the choice in _selectTeamRangeData, so it has to be called again once the state or the
// chosen data changes. Global without a battle falls back to the unit's own data.
void AIModule::TeamDataStageChange() {
    const bool isGlobal = _teamDataState == TeamDataState::Global && Battle();
    _selectTeamRangeData = isGlobal ? Battle()->GlobalTeamRangeData : _teamRangeData;
}

void AIModule::ChangeModule(AIModule& target, bool link) {
    ChangeModule(target, Position(), Rotation(), link);
}
void AIModule::StrikerShowModule(AIModule& striker) { StrikerShowModule(striker, Position(), Rotation()); }

void AIModule::SpecialGlobalDecalStartCheck(float time) {
    if (Battle()) Battle()->GlobalDecalStart(time);
}

// The other unit is told only if the set took it, which keeps the back link in step with the set.
void AIModule::AddFriendly(AIModule& other) {
    if (_friendlyObjects.Add(other)) other.RegisterFriendly(*this);
}

void AIModule::ClearFriendlyObjects() {
    _friendlyObjects.Clear();
    _registerFriendlyObjects.Clear();
}

float AIModule::Radius() const { return _detectArea ? _detectArea->Radius : 0; }

void AIModule::SetRadius(float radius) {
    if (_detectArea) _detectArea->Radius = radius;
}

void AIModule::SetEnableDetect(bool enable) {
    if (_detectArea) _detectArea->SetEnabled(enable);
}

// Cases are tried in order, and the first that fits decides. A forced target that is no longer
// active gives way to the stored one, except in the follow modes, which return it as it is, even
// if it is none.
AIModule* AIModule::MainTarget() const {
    AIModule* const forced = _forceTarget && _forceTarget->isActive() ? _forceTarget.Get() : nullptr;
    AIModule* const own = forced ? forced : _mainTarget.Get();
    if (Focurs()) return own;
    if (_unitTargetMode == UnitTargetMode::Follow || _unitTargetMode == UnitTargetMode::ForceFollow)
        return _forceTarget;
    if (_unitTargetMode == UnitTargetMode::Normal && !IsPlayerTeam) return own;

    const AIModule* played = Battle() ? Battle()->SelectModule() : nullptr;
    if (!played) return own;
    // In Normal mode, a hero that isn't played takes the played hero's live target even over its
    // own. The test against this keeps the played hero from asking itself without end.
    if (_unitTargetMode == UnitTargetMode::Normal)
        return played != this && played->IsMainTargetLive() ? played->MainTarget() : own;
    // The remaining modes go for what the played hero last struck, as long as that is active and
    // nothing is forced.
    AIModule* const struck = played->GetLastTarget();
    return !forced && struck && struck->isActive() ? struck : own;
}

void AIModule::StoreMainTarget(AIModule* target) {
    _mainTarget = target;
    _mainTargetNullEnter = !target;
}

// The target may come from the played hero, so this is true only if the unit has that one in its
// own aggro table too.
bool AIModule::IsMainTarget() const { return _aggroValues.Contains(MainTarget()); }

void AIModule::RemoveMainTarget() {
    // The target has to be dropped from the table before the pointer is cleared, because
    // MainTarget() still reads that pointer.
    if (IsMainTargetLive()) RemoveTargetObject(MainTarget());
    StoreMainTarget(nullptr);
}

void AIModule::RefrshMainTarget() {
    if (!Battle()) return;
    // This is a copy, so filtering out inactive heroes leaves the battle's own list alone.
    auto heroes = Battle()->Players();
    std::erase_if(heroes, [](const AIModule* hero) { return !hero->isActive(); });
    // All heroes let go before the first one picks. In a single pass, one could take over the old
    // target of a played hero that hadn't been reset yet.
    for (AIModule* hero : heroes) hero->RemoveMainTarget();
    for (AIModule* hero : heroes) hero->MainTargetFindAndMove(true);
}

void AIModule::ActiveFollow() {
    _useSkillState = UseSkillState::Wait;
    TargetUseSkillState = CharacterState::Skill1;
}

// The inventory keeps ownership; the plain pointer is good only while the skill stays in its slot.
SkillData* AIModule::GetSkillData(CharacterState slot) const {
    const auto* skill = slot == CharacterState::None ? nullptr : _skillInventory.Find(slot);
    return skill ? skill->get() : nullptr;
}

// The real slot is written first, so listeners run by SetValue see both slots agree.
void AIModule::SetCurrentActiveSkill(CharacterState slot) {
    _realActiveSkill = slot;
    _currentActiveSkill.SetValue(slot);
}

bool AIModule::IsSkillPlay() const {
    const SkillData* skill = GetActiveSkillData();
    return skill && skill->IsAniPlay;
}

// The order matters: the skill data is read only once IsSkillPlay() has shown that there is some.
bool AIModule::IsSkillPlayCanMove() const { return !IsSkillPlay() || GetActiveSkillData()->IsMoveControl; }

bool AIModule::IsSkillPlayCanRotation() const {
    return !IsSkillPlay() || GetActiveSkillData()->IsRotationControl;
}

float AIModule::SkillPlayMoveValue() const {
    const SkillData* skill = GetActiveSkillData();
    return skill ? skill->IsMoveControlValue : 0;
}

bool AIModule::IsNormalSkill(CharacterState slot) const {
    return std::ranges::find(NormalSkills, slot) != NormalSkills.end();
}

// A buff listed in _passiveStrings takes its info from the passive skill. If that slot is empty,
// the given skill serves instead.
std::shared_ptr<SkillInfo> AIModule::GetSkillInfoFromBuffTid(std::string_view buffTid,
                                                             const SkillData& skill) const {
    const SkillData* passive = _passiveStrings.Contains(buffTid) ? PassiveSkill() : nullptr;
    return (passive ? *passive : skill).GetSkillInfo();
}

void AIModule::AddOnInputDownEvent(CharacterState slot, const std::string& key,
                                   std::function<void()> callback) {
    _onInputDownEvent.AddOnCustomEvent(slot, key, std::move(callback));
}

void AIModule::RemoveOnInputDownEvent(CharacterState slot, const std::string& key) {
    _onInputDownEvent.RemoveOnCustomEvent(slot, key);
}

void AIModule::AddOnInputUpEvent(CharacterState slot, const std::string& key,
                                 std::function<void()> callback) {
    _onInputUpEvent.AddOnCustomEvent(slot, key, std::move(callback));
}

void AIModule::RemoveOnInputUpEvent(CharacterState slot, const std::string& key) {
    _onInputUpEvent.RemoveOnCustomEvent(slot, key);
}

// Only None gives null. AiHitLink asks the virtual HitTargetObject(), and the other types get the
// unit's own transform.
Transform* AIModule::GetHitTargetObject(AIFindType findType) const {
    if (findType == AIFindType::None) return nullptr;
    return findType == AIFindType::AiHitLink ? &HitTargetObject() : &GetTransform();
}

// Ignores both arguments and gives the unit's own place; an override can choose among hit links.
AIModule::HitSpot AIModule::GetHitTargetObjectPosition(AIFindType, const Transform&) const {
    return {Position(), &GetTransform()};
}

ParticlePlayData* AIModule::ParticleSet(const std::string& key) const {
    return _animationKeyEventReciver ? _animationKeyEventReciver->GetParticlePlayData(key) : nullptr;
}

Transform* AIModule::ShowParticle(const std::string& key) const {
    if (!_animationKeyEventReciver) return nullptr;
    return _animationKeyEventReciver->DisplayParticleTransform(key, CharacterState::None);
}

void AIModule::HideParticle(const std::string& key) const {
    if (_animationKeyEventReciver) _animationKeyEventReciver->DisableParticle(key);
}

const Skill_Hit_TableData* AIModule::PassiveHit() const {
    const SkillData* passive = PassiveSkill();
    return passive ? passive->GetSkillHitTableData(0, 0) : nullptr;
}
