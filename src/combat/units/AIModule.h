#pragma once

#include "combat/skills/BattleStat.h"
#include "combat/units/AggroTable.h"
#include "combat/units/AiEvent.h"
#include "combat/units/Buff.h"
#include "combat/units/Hit.h"
#include "combat/units/SkillStep.h"
#include "combat/units/TeamRangeData.h"
#include "combat/units/UnitSet.h"
#include "combat/units/UnitStates.h"
#include "core/events/StateChanger.h"
#include "engine/base/Fields.h"
#include "engine/object/Component.h"

#include <glm/vec2.hpp>

#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

class AiEventController;
class AnimationKeyEventReciver;
class ParticlePlayData;
class Animator;
class AudioClip;
class CharacterMotor;
class CombatControllerBase;
class CustomSkill;
class CustomSkillCollider;
class DetectArea;
class DisplayUI;
class EquipInfo;
class GenArea;
class ManualPoint;
class PathFollower;
class PlayerBoxBase;
class RuntimeStat;
struct CharacterTableExtension;
struct Tribe_TableData;

// One hero, monster, boss or helper in a battle, as everybody else sees it: its data, and all that can be
// asked of it. Most operations do nothing here. AISkillUser adds skills, hits, animation, sound and effects,
// which is all that drones and stage traps need; AIUnit adds a body, a mind and a life; heroes change AIUnit.
//
// Every timer of a unit runs in its own time, which a time stop slows without touching anybody else.
class AIModule : public Component {
public:
    using Skills = OrderedMap<CharacterState, std::shared_ptr<SkillData>>;
    // Is asked with the attacker and the multiplier, and says whether it blocks the hit.
    using ShieldObjectCheckFunction = std::function<bool(AIModule&, float)>;

    // Who it is.
    // The unit proper; one that only stands for another gives that.
    virtual AIModule& This() { return *this; }
    const AIModule& This() const { return const_cast<AIModule*>(this)->This(); }
    virtual AIModule& GetModule() { return *this; }
    const std::string& TableKey() const { return _tableKey; }
    // Binds the unit to a row of the character tables and builds its stats.
    void SetTableKey(std::string key);
    // "noa" and "CH_noa" of "CH_noa_01".
    std::string UnitKey() const;
    std::string CostumeKey() const;
    const CharacterTableExtension* CharacterTableData() const { return _characterTableData; }
    const Tribe_TableData* TribeTableData() const { return _tribeTableData; }
    Consts::CHAR_TYPE CharType() const { return _charType; }
    // A boss, or a rare monster.
    bool IsBoss() const { return _charType >= Consts::CHAR_TYPE::rare_mon; }
    int Level() const { return _level; }
    // The stats follow only with LevelUpdate.
    void SetLevel(int level);
    void LevelUpdate();
    Event<int> OnLevelChangeEvent;
    virtual int Index() const { return _index; }  // its place in the player's team
    virtual void SetIndex(int index) { _index = index; }
    int LineIndex = 0;  // its lane in line PvP
    int Breakthrough = 0;
    int Group = 0;
    bool IsPlayerTeam = false;
    bool IsPvPEnemy = false;
    bool IsLent = false;  // by another player
    bool IsSupporter = false;
    bool IsSummon = false;
    bool IsEgo = false;      // another body of a hero; it never counts as active
    bool IsCopyObj = false;  // has no statistics and is no member of the team
    virtual bool IsStriker() const { return _isStriker; }
    virtual void SetIsStriker(bool isStriker) { _isStriker = isStriker; }
    // Named flags for scripts.
    void AddCustomBool(const std::string& key, bool value) { _customBoolDic.Set(key, value); }
    std::optional<bool> GetCustomBool(std::string_view key) const;
    bool CustomValue() const { return _customBoolDic.Get("CustomValue"); }
    void SetCustomValue(bool value) { AddCustomBool("CustomValue", value); }
    bool CustomArg = true;

    // Its life. Init and Setting run once each: at its first frame, unless whoever made it was quicker.
    virtual void Init() {}
    virtual void Setting() {}
    // Before Init: its maker enters it in the battle itself.
    virtual void OutSideInit() {}
    bool IsInit = false;
    bool IsSetting() const { return _isSetting; }
    // Whether it takes part in the fight: alive, on the field, and neither another body nor a striker.
    virtual bool isActive() const;
    bool IsDead() const { return GetCharacterState() == CharacterState::Death; }
    // Whether it is on the field. Taking it off hides its object.
    bool Active() const { return _active; }
    void SetActiveInBattle(bool active);
    Event<bool> OnActiveChangeEvent;
    // Shows or hides its object, and no more.
    virtual void SetActive(bool active);
    // A spawner calls OnGen and then GenObjectFSMControll to bring it out.
    virtual void OnGen(int genInstanceId);
    virtual void GenObjectFSMControll(bool /*fsmStart*/) {}
    virtual void GenObject() {}
    // Runs its enable step again.
    virtual void ForceOnEnable() { OnEnabled(); }
    virtual void OnEndCreateGenData() {}
    virtual void OnPreCoolTimeEventActive() {}
    int GenInstanceId() const { return _genInstanceId; }
    int GenCount = 0;
    bool NeedGen = true;
    bool IsAddRegenEvent = false;
    bool IsEndDispose = false;        // it is back in the pool of its battle
    Event<AIModule&> OnDisposeEvent;  // it has gone back there
    // Counts how often it was brought back to life.
    int LifeCount() const { return _lifeCount; }

    // Its states. Setting one runs its listeners; they are given as to an Event.
    CharacterState GetCharacterState() const { return _characterState.Value(); }
    void SetCharacterState(CharacterState state) { _characterState.SetValue(state); }
    HitState GetHitState() const { return _hitState.Value(); }
    void SetHitState(HitState state) { _hitState.SetValue(state); }
    PlayState GetPlayState() const { return _playState; }
    void SetPlayState(PlayState state);
    MoveState GetMoveState() const { return _moveState; }
    void SetMoveState(MoveState state) { _moveState = state; }
    ControllState GetControllState() const { return _controllState.Value(); }
    void SetControllState(ControllState state) { _controllState.SetValue(state); }
    AiState GetAiState() const { return _aiState.Value(); }
    // A hero that is about to leave the field keeps its state, unless it is forced.
    void SetAiState(AiState state);
    virtual void ForceUpdateAiState(AiState /*state*/) {}
    virtual void ForceToAutomatic() {}
    virtual void AiStateSwipeDelayReset() {}
    // Automatic or SemiAutomatic.
    bool IsAutomatic() const;
    bool IgnoreAudomatic = true;
    bool Interaction = false;  // busy with something of the stage; input is ignored
    virtual bool CanInteraction() const { return true; }
    void AddOnCharacterStateChangeEnumEvent(CharacterState state, auto... listener) {
        _characterState.AddOnStateChangeEnumEvent(state, listener...);
    }
    void RemoveOnCharacterStateChangeEnumEvent(CharacterState state, auto... listener) {
        _characterState.RemoveOnStateChangeEnumEvent(state, listener...);
    }
    void AddOnCharacterStateChangePreEnumEvent(CharacterState state, auto... listener) {
        _characterState.AddOnStateChangePreEnumEvent(state, listener...);
    }
    void RemoveOnCharacterStateChangePreEnumEvent(CharacterState state, auto... listener) {
        _characterState.RemoveOnStateChangePreEnumEvent(state, listener...);
    }
    void AddOnStateChangedEvent(auto... listener) { _characterState.AddOnStateChangedEvent(listener...); }
    void RemoveOnStateChangedEvent(auto... listener) {
        _characterState.RemoveOnStateChangedEvent(listener...);
    }
    void AddOnStateChangedCheckEvent(auto... check) { _characterState.AddOnStateChangedCheckEvent(check...); }
    void RemoveOnStateChangedCheckEvent(auto... check) {
        _characterState.RemoveOnStateChangedCheckEvent(check...);
    }

    // Its time. Hit lag stops only its animation, not its timers.
    virtual float UnitTimeScale() const { return _unitTimeScale; }
    virtual void SetUnitTimeScale(float scale);
    virtual void UnitTimeScaleUpdate();
    // Back to 1; animation and walking follow with the next update.
    virtual void TimeScaleForceReset() {}
    float UnitDeltaTime() const;
    float UnitFixedDeltaTime() const;
    // A wait in its time: `co_await unit.UnitSeconds(0.5f)`.
    Routine UnitSeconds(float seconds);
    float HitLag() const { return _hitLag; }
    void SetHitLag(float factor);
    Event<float> OnTimeScaleChanged;  // with hit lag
    float PhysicalAccelerationCorrection = 1;

    // Where it is.
    virtual glm::vec3 Position() const;
    virtual glm::quat Rotation() const;
    virtual void SetPosition(glm::vec3 position);
    virtual void SetRotation(glm::quat rotation);
    glm::vec3 EulerAngles() const;
    // Those who follow it are told, too.
    virtual void Teleport(glm::vec3 /*position*/) {}
    Event<glm::vec3> OnTeleportEvent;
    // The angle of the battle's camera, and the turn that takes the player's input into the world.
    glm::vec3 BaseAngle() const;
    glm::quat InputRotation() const;
    // The facing that a direction of the player's input stands for.
    glm::quat AimRotation(glm::vec3 pivotRotate) const;
    // Where a shot goes that doesn't turn the unit.
    virtual glm::quat FreeAim() const { return Rotation(); }
    // The same for one that neither the computer nor the help with aiming has a say in.
    virtual glm::quat SteeredAim() const { return Rotation(); }

    // The parts of its object. What it doesn't have is none.
    virtual CharacterMotor* Motor() const { return nullptr; }
    virtual PathFollower* AiPath() const { return nullptr; }
    Animator* GetAnimator() const { return _animator; }
    AnimationKeyEventReciver* GetAnimationKeyEventReciver() const { return _animationKeyEventReciver; }
    // The sets of particles of its model, by their keys. A model may do without any; then there is none.
    ParticlePlayData* ParticleSet(const std::string& key) const;
    Transform* ShowParticle(const std::string& key) const;
    void HideParticle(const std::string& key) const;
    DisplayUI* DisplayUi() const { return _displayUi; }
    Ref<AiEventController> AiController;
    Ref<Object> CameraBasicPivot, CameraNeckPivot, HeadPivot, CustomPivot, CustomDebuffPivot;
    Ref<Object> SelectPivot;  // what the camera follows
    // What its overhead display hangs on, and how far above it; none when the display stays where it is.
    struct DisplayAnchor {
        Object* target;
        float addHight;
    };
    std::optional<DisplayAnchor> GetDisplayUIData(float scale) const;
    // The boxes of the HUD that show it, while it is played and while it isn't.
    void LinkUi(PlayerBoxBase* box);
    void UnLinkUi() { _playerBox = nullptr; }
    Ref<PlayerBoxBase> PlayerBoxUnSelect;

    // Its motion. Velocities are added for one physics step.
    virtual void Move(glm::vec3 /*velocity*/) {}
    virtual void AddVelocity(glm::vec3 /*velocity*/) {}
    void AddVelocity(float forward);
    // In the air, this takes the place of all other motion.
    virtual void AddVelocityGround(glm::vec3 /*velocity*/) {}
    void AddVelocityGround(float forward);
    // Takes it along by this way within the next physics step, however fast its own time runs.
    void Carry(glm::vec3 way);
    void AddVelocityAllDirection(glm::vec3 velocity);
    virtual void ControllerVelocityClear() {}
    virtual void InputVelocityClear() {}
    virtual void UpdateGravityY(float /*y*/) {}
    virtual void ToAerial(glm::vec3 /*force*/, float /*baseTime*/ = 0) {}
    virtual void ToStiffness(glm::vec3 /*force*/, float /*baseTime*/, float /*addTime*/ = 0) {}
    // It is back on its feet.
    virtual void GroundInput() {}
    // Drops its skill and all motion, and starts over from where it stands.
    virtual void SimpleReCycle() {}
    bool IgnoreAirBone() const { return _ignoreAirBone; }
    float RotationSpeed = 0.2f;
    float VelocityPrograss = 0;  // from standing, 0, to running, 1
    float AttackSpeed() const { return _attackSpeed; }
    float MoveSpeed() const { return _moveSpeed; }
    virtual void AttackSpeedUpdate() {}
    virtual void MoveSpeedUpdate() {}
    void SetAttackSpeedMultiply(float factor);
    void SetLocalAttackSpeedMultiply(float factor);
    void SetMoveSpeedMultiply(float factor);
    void SetLocalMoveSpeedMultiply(float factor);

    // Walking by itself. Either the path follower or the motor moves it, never both.
    virtual void AiPathUpdate(bool /*follow*/, bool /*interpolation*/) {}
    virtual bool CanAiMove() const { return true; }
    virtual void AiMove(glm::vec3 /*position*/) {}
    virtual void ClearPath() {}
    // Takes up what suits it now: following the played hero, a chase, or its patrol.
    virtual void MoveStart() {}
    virtual void MoveStop() {}
    virtual void StopAiAndAllCoroutine() {}
    // Where it walks while it has no target; without arguments it stands.
    virtual void InitData(ManualPoint* /*wayPoint*/) {}
    virtual void InitData(GenArea* /*genArea*/) {}
    virtual void InitData() {}

    // The player's control.
    virtual bool Focurs() const { return _focurs; }  // the player plays it
    virtual void SetFocurs(bool focurs);
    Event<bool> OnForuceChange;
    virtual void OnSelectEvent() {}
    float HorizontalValue = 0;
    float VerticalValue = 0;
    glm::vec3 LocalMoveValue{0};
    glm::vec3 LastPivotRotate{0};  // the last aim, as a direction of the input
    glm::vec3 LastPivotPoint{0};   // the last point on the ground under the pointer
    bool IsSKillRotation = true;   // whether skills turn it to the aim

    // Its team, while it is played, and its place in the team while it isn't.
    virtual void AddTeamMember(AIModule& /*member*/, bool /*update*/) {}
    virtual void RemoveTeamMember(AIModule& /*member*/, bool /*update*/) {}
    virtual void AddTeamSummon(AIModule& /*summon*/, bool /*update*/) {}
    virtual void RemoveTeamSummon(AIModule& /*summon*/, bool /*update*/) {}
    virtual void ClearTeam() {}
    virtual void SetAllFollowObjects() {}
    // Summons take only the second, all others only the first.
    void SetFollowObject(Object* point);
    void SetSummonFollowObject(Object* point);
    Object* FollowObject() const { return _followObject; }
    void MoveToFollowObject();
    virtual void StopTeamCoroutine() {}
    // An order to attack while the player has the computer's help off; it is lost on a hero that follows.
    bool AutoOffAttackOrder() const { return _autoOffAttackOrder; }
    void SetAutoOffAttackOrder(bool order) { _autoOffAttackOrder = order && !_isFollowing; }
    void TeamDataStageChange();

    // Changing heroes. Without a place, the other one appears where this one stands.
    void ChangeModule(AIModule& target, bool link);
    virtual void ChangeModule(AIModule& /*target*/, glm::vec3 /*pos*/, glm::quat /*rot*/, bool /*link*/) {}
    void StrikerShowModule(AIModule& striker);
    virtual void StrikerShowModule(AIModule& /*striker*/, glm::vec3 /*pos*/, glm::quat /*rot*/) {}
    virtual void StrikerShowEvent() {}
    virtual void HideModule() {}
    virtual void SpecialLinkCheck(AIModule& /*other*/) {}
    virtual void SpecialGlobalDecalStartCheck(float time);
    bool Changing = false;           // it is handing over to another hero
    bool ChangeDisableSoon = false;  // it leaves the field as soon as its skill or reeling ends
    bool ChangeRaady = false;        // its next skill ends its perfect defence
    bool LinkReady = false;          // showing it doesn't reset it
    bool HasLastAIModule = false;    // it came in by a change

    // Friend and foe, by tribe, or by side in PvP. With `thisCheck` it is neither to itself.
    virtual bool DetectTribeCheck(const AIModule& /*other*/) const { return true; }
    virtual bool DamagedTribeCheck(const AIModule& /*other*/) const { return true; }
    virtual bool FriendlyTribeCheck(const AIModule& /*other*/, bool /*thisCheck*/) const { return true; }
    virtual bool AttackTribeCheck(const AIModule& /*other*/, bool /*thisCheck*/) const { return true; }
    void AddFriendly(AIModule& other);
    void RegisterFriendly(AIModule& other) { _registerFriendlyObjects.Add(other); }
    void ClearFriendlyObjects();

    // Noticing others.
    float Radius() const;
    void SetRadius(float radius);
    void SetEnableDetect(bool enable);
    virtual void UpdateRadiusToSensory_Area() {}
    virtual void DetectionObject(AIModule& /*other*/) {}
    virtual void OutOfArea(AIModule& /*other*/) {}
    virtual void AddTargetObject(AIModule& /*other*/) {}
    virtual void RemoveTargetObject(AIModule* /*other*/) {}
    virtual void AddAggroValueToTargetObject(AIModule& /*other*/, int /*aggro*/) {}
    virtual void RemoveAggroValues(AIModule& /*other*/) {}
    const AggroTable& GetTargetObjects() const { return _aggroValues; }
    // Wakes one that lies in wait: when it is hit, and when it has come out.
    virtual void WaitCheck() {}
    virtual void WaitToIdle() {}
    bool IsFirstDetect = false;
    bool IsCheckHostileHit = false;  // its script has heard of a hostile hit, or needn't
    Event<AIModule&> AddTargetEvent, RemoveTargetEvent;
    Event<> OnCombatModeChangeFromDetectEvent;

    // Its target. A forced one goes first, and heroes join in on the target of the played one.
    AIModule* MainTarget() const;
    void StoreMainTarget(AIModule* target);
    // Takes a target unless it has one, and with `moveStop` goes after it.
    virtual void SetMainTarget(AIModule* /*other*/, bool /*moveStop*/) {}
    virtual bool IsMainTargetLive() const { return true; }
    bool IsMainTarget() const;
    virtual AIModule* GetMainTargetTotal() { return nullptr; }
    virtual void MainTargetFind() {}
    virtual void MainTargetFindAndMove(bool /*moveStop*/) {}
    virtual void StartFollowMainTarget(bool /*skillPlayCheck*/) {}
    virtual void ResetMainTarget() {}
    virtual void WhenRemovedMainTarget(AIModule* /*other*/, bool /*force*/) {}
    void RemoveMainTarget();
    // Lets the whole team pick anew.
    static void RefrshMainTarget();
    virtual void UpdateForceTarget(int /*key*/, AIModule& /*target*/) {}
    virtual void RemoveForceTarget(int /*key*/) {}
    UnitTargetMode GetUnitTargetMode() const { return _unitTargetMode; }
    virtual void SetUnitTargetMode(UnitTargetMode mode) { _unitTargetMode = mode; }
    virtual AIModule* FindAIInBasicDistance() const { return nullptr; }
    AIModule* GetLastTarget() const { return _lastTarget; }  // the last one that it hit
    AIModule* AutoTarget() const { return _autoTarget; }
    bool IsIgnoreMainTarget = false;  // it is out of reach, so nobody goes after it

    // A stage's script may choose its skills.
    bool UseAiEventController = false;
    UseSkillState GetUseSkillState() const { return _useSkillState; }
    void SetUseSkillState(UseSkillState state) { _useSkillState = state; }
    CharacterState TargetUseSkillState = CharacterState::Skill1;
    // It only follows its target until the script orders a skill.
    void ActiveFollow();
    virtual void ForceActionTimeController(bool /*stop*/) {}

    // Its skills by slot. Listeners of cooldowns, combos and stacks go to the skill itself.
    const Skills& SkillInventory() const { return _skillInventory; }
    SkillData* GetSkillData(CharacterState slot) const;
    virtual SkillData* GetSkillData(std::string_view /*name*/) const { return nullptr; }
    SkillData* PassiveSkill() const { return GetSkillData(CharacterState::Passive); }
    // The first hit row of that skill, which names its buffs; none without one.
    const Skill_Hit_TableData* PassiveHit() const;
    virtual void SkillAdd(CharacterState /*slot*/, const std::string& /*skillName*/, int /*weight*/,
                          int /*limit*/, Consts::SKILL_ARG /*arg*/) {}
    virtual void SkillRemove(CharacterState /*slot*/) {}
    virtual CharacterState CurrentActiveSkill() const { return _currentActiveSkill.Value(); }
    virtual void SetCurrentActiveSkill(CharacterState slot);
    void AddSkillOnStateChangeEnumEvent(CharacterState slot, auto... listener) {
        _currentActiveSkill.AddOnStateChangeEnumEvent(slot, listener...);
    }
    void RemoveSkillOnStateChangeEnumEvent(CharacterState slot, auto... listener) {
        _currentActiveSkill.RemoveOnStateChangeEnumEvent(slot, listener...);
    }
    // The slot that was asked for last, also one that fires without a cast.
    CharacterState RealActiveSkill() const { return _realActiveSkill; }
    SkillData* GetActiveSkillData() const { return GetSkillData(CurrentActiveSkill()); }
    SkillData* GetActiveRealSkillData() const { return GetSkillData(_realActiveSkill); }
    // A skill is active from being chosen on; it plays while its animation does.
    bool IsSkillActive() const { return CurrentActiveSkill() != CharacterState::None; }
    bool IsSkillPlay() const;
    bool IsSkillPlayCanMove() const;
    bool IsSkillPlayCanRotation() const;
    float SkillPlayMoveValue() const;
    SkillCancelState GetSkillCancelState() const { return _skillCancelState; }
    void SetSkillCancelState(SkillCancelState state) { _skillCancelState = state; }
    virtual bool Combo() const { return false; }
    virtual void SetCombo(bool /*combo*/) {}
    // Its normal attacks, of which one is selected at a time.
    std::vector<CharacterState> NormalSkills{CharacterState::Skill1};
    bool IsNormalSkill(CharacterState slot) const;
    CharacterState SelectNormalSkill() const { return _selectNormalSkill.Value(); }
    void SetSelectNormalSkill(CharacterState slot) { _selectNormalSkill.SetValue(slot); }
    virtual void NextNormalSelect() {}
    bool IsSkillChange = false;  // a script has changed the normal attack for a while
    // The slot that a button stands for now, and moving on to the next.
    virtual CharacterState SelectSkillState(CharacterState input) const { return input; }
    virtual void NextSkillState(CharacterState /*input*/) {}
    // The passive's, for the buffs that grow with it.
    std::shared_ptr<SkillInfo> GetSkillInfoFromBuffTid(std::string_view buffTid,
                                                       const SkillData& skill) const;

    // Using skills. A request that can't be met now is dropped without a word.
    virtual bool SkillButtonInputDown(CharacterState /*slot*/, bool /*force*/ = false,
                                      bool /*fromAuto*/ = false) {
        return false;
    }
    virtual void SkillButtonInputUp(CharacterState /*slot*/) {}
    bool IsPress(CharacterState slot) const { return SkillButtonPress.Get(slot); }
    OrderedMap<CharacterState, bool> SkillButtonPress;
    void AddOnInputDownEvent(CharacterState slot, const std::string& key, std::function<void()> callback);
    void RemoveOnInputDownEvent(CharacterState slot, const std::string& key);
    void AddOnInputUpEvent(CharacterState slot, const std::string& key, std::function<void()> callback);
    void RemoveOnInputUpEvent(CharacterState slot, const std::string& key);
    virtual void SkillSelectAndActive(CharacterState /*slot*/, bool /*force*/) {}
    virtual void SkillActive(CharacterState /*slot*/, bool /*stateChange*/) {}
    // Cuts the running skill off. With `force` it is only forgotten, and its step is left as it is.
    virtual void ForceDisposeSkill(bool /*coolTime*/, bool /*force*/) {}
    virtual void ForceChangeToIdle() {}
    // Goes back to what it did before a skill.
    virtual void Recycle() {}
    virtual void GlobalCoolTimeCheck() {}
    virtual CustomSkill* TryGetCustomSkill(std::string_view /*key*/) const { return nullptr; }
    virtual CustomSkillCollider* TryGetCustomSkillColliderSkill(std::string_view /*key*/) const {
        return nullptr;
    }
    virtual void CustomSkillStop() {}
    bool UseCustomSkill = false;

    // What the states of its animator report. `end`: no further step follows in the animation.
    virtual bool SkillAnimationEnterEvent(const SkillStep& /*step*/) { return true; }
    virtual void SkillAnimationMoveEvent(const SkillStep& /*step*/, float /*normalizedTime*/) {}
    virtual void SkillAnimationExitEvent(int /*prograss*/, bool /*end*/) { OnSkillAnimationExitEvent(); }
    // The same for a skill that isn't the active one any more.
    virtual void SkillAnimationSoftExitEvent(SkillData& /*skill*/, int /*prograss*/, bool /*end*/) {}
    Event<> OnSkillAnimationExitEvent;
    // Strikes, summons or shoots, and says how many were struck.
    virtual int AnimationAttackActiveEvent(std::string_view /*hitKey*/, const AttackEvent& /*event*/) {
        return 0;
    }
    virtual int AnimationAttackActiveEvent(SkillData& /*skill*/, int /*prograssIndex*/, int /*hitIndex*/,
                                           const AttackEvent& /*event*/) {
        return 0;
    }
    // Marks on the ground, by the state that shows them and the number of their event. `window` is the part
    // of the state in which one fills.
    virtual void IndicatorActive(std::string_view /*hitKey*/, int /*key*/, int /*index*/,
                                 glm::vec2 /*window*/, int /*linkIndex*/) {}
    virtual void IndicatorUpdate(int /*key*/, float /*time*/) {}
    virtual void IndicatorOff(int /*key*/, std::optional<int> /*index*/ = {}) {}
    virtual void IndicatorAllOff() {}
    virtual void DashEnd(bool /*dispose*/) {}
    virtual void DashRecycle() {}
    virtual void StartGroggy() {}
    virtual void EndGroggy() {}
    virtual void AnimationKeyEventReciverCustomClipObjectOff() {}
    // Names that data and scripts raise; a hero knows its own.
    virtual void CustomUnitEvent(const std::string& /*arg*/) {}
    virtual void CustomUnitEvent(const std::string& /*arg*/, Transform& /*node*/) {}
    virtual void CustomAnimationEvent(const std::string& /*arg*/) {}
    virtual void CustomEffectOn() {}
    virtual void CustomEffectOff() {}
    virtual void SetUnitLayer() {}
    virtual void AddDpProjectile() {}

    // Its animator. `fade` is a share of the playing state, or seconds for the fixed time.
    virtual void Play(std::string_view /*key*/, float /*normalize*/ = 0) {}
    virtual void PlayLayer(std::string_view /*key*/, int /*layer*/, float /*normalize*/ = 0) {}
    virtual void CrossFade(std::string_view /*key*/, float /*fade*/, float /*normalize*/ = 0,
                           bool /*containCheck*/ = false) {}
    virtual void CrossFadeFixedTime(std::string_view /*key*/, float /*fade*/, float /*normalize*/ = 0) {}
    virtual bool IsLastPlayAnimation(std::string_view /*key*/) const { return false; }
    virtual float GetFloat(std::string_view /*key*/) const { return 0; }
    virtual void SetFloat(std::string_view /*key*/, float /*value*/, bool /*force*/ = false) {}
    // How fast it walks, in its own time.
    virtual void SetFloatSpeed(float /*value*/) {}
    virtual void SetBool(std::string_view /*key*/, bool /*value*/) {}
    virtual void SetInt(std::string_view /*key*/, int /*value*/) {}

    // Its sounds.
    virtual void SetEnableAudioListener(bool /*enable*/) {}
    virtual std::shared_ptr<AudioClip> GetHitAudioClip(const std::string& /*key*/) const { return nullptr; }
    virtual void PlayHitSound(const std::shared_ptr<AudioClip>& /*clip*/) {}
    virtual void PlayCustomAudio(const std::string& /*audioKey*/) {}
    virtual void PlaySpawnSound() {}
    virtual void PlayLinkSound() {}
    virtual void PlayFootSound() {}
    virtual void PlayForceFootSound() {}
    virtual void PlayCustomSound(std::string_view /*hitKey*/) {}
    virtual void PlayAttackSound(std::string_view /*hitKey*/) {}
    virtual void PlayVoiceSound(std::string_view /*hitKey*/) {}

    // Its looks. `endEvent` runs when the dissolve ends, or when another one takes its place.
    virtual void HitEffect() {}
    virtual void Dissolve(bool /*on*/, float /*speed*/, std::function<void()> /*endEvent*/ = {}) {}
    virtual void ForceStopDissolve(bool /*on*/ = true) {}
    virtual void SetSuperArmourColor(float /*value*/) {}
    virtual void UseShadow(bool /*use*/) {}
    virtual void RendererSwitch(bool /*on*/) {}

    // Dealing hits.
    virtual std::vector<AIModule*> CheckOnHit(const HitQuery& /*query*/) { return {}; }
    // All that stands in the volume, friend or foe. Nothing is applied.
    virtual std::vector<Collider*> CheckOnHitNoTribe(const HitQuery& /*query*/) { return {}; }
    virtual void ApplySkill(const Hit& /*hit*/) {}
    virtual void HitToOther(const Hit& /*hit*/) {}
    // Charges, sound, hit lag and combo for a hit that has struck.
    virtual void HitCheck(const HitReport& /*report*/) {}
    // Moves the target as the hit says.
    virtual void HitPhysics(const HitOrigin& /*origin*/, AIModule& /*target*/,
                            const ::HitPhysics& /*physics*/, Consts::ABNORMAL_STATE /*state*/) {}
    virtual void HitLagActive(float /*seconds*/) {}
    virtual void HitLagEnd() {}
    virtual bool IsHitLag() const { return false; }
    Event<> HitLagEndEvent;  // cleared each time
    // A hero of the team has struck.
    virtual void OnAttackEvent(int /*attackerIndex*/, float /*dp*/, float /*sp*/) {}
    Event<> OnKillEvent;

    // Where hits land on it. Hit links are parts that take the hits in its place.
    virtual Transform& HitTargetObject() const { return GetTransform(); }
    Transform* GetHitTargetObject(AIFindType findType) const;
    struct HitSpot {
        glm::vec3 position;
        Transform* transform;
    };
    virtual HitSpot GetHitTargetObjectPosition(AIFindType findType, const Transform& attacker) const;
    // The radius of its body; none while hit links stand for it.
    virtual std::optional<float> GetTargetCollider() const { return {}; }
    virtual void AiHitLinkOn1() {}
    virtual void AiHitLinkOn2() {}
    virtual void AiHitLinkOff() {}
    std::string ForceHitObjectKey;  // the effect of all hits on it; empty: each hit's own

    // Taking hits. The first gives the damage.
    virtual float HitFromOther(const Hit& /*hit*/) { return 0; }
    virtual DamageResult CalculateDamage(AIModule& /*attacker*/, float /*multiplier*/,
                                         const CustomDamageData& /*custom*/ = {}) {
        return {};
    }
    // Applies an amount and shows its number; the second lets the shields take their part first.
    virtual void DamageCheck(const HpChange& /*change*/) {}
    virtual void BuffDamageCheck(const HpChange& /*change*/) {}
    // Only shows the number.
    void DisplayNumber(const HpChange& change) const;
    DamageUIType GetDamageUIType() const { return _damageUIType; }  // of the ticks that it causes
    Event<AIModule&> OnHitEvent;
    virtual bool Avoid() const { return false; }
    // Rolls whether the attacker's blow finds it. True means that it does.
    bool IsDodge(const AIModule& attacker) const;
    void AddShieldObjectCheck(int key, ShieldObjectCheckFunction check);
    void RemoveShieldObjectCheck(int key) { _shieldObjectChecks.Remove(key); }
    bool ShieldObjectCheck(AIModule& attacker, float multiplier) const;
    // For `block` seconds a hit is blocked, which gives perfect defence for `blockBuffTime`.
    virtual void BlockCheckInit(float /*block*/, float /*blockBuffTime*/) {}
    virtual void ForceBlockCheckStop() {}
    virtual bool BlockSuccessCheck() { return false; }
    bool IsBlockChecking = false;
    bool IsBlock = false;

    // Counts that many sources hold up at once; in routines use ScopedCounts.h. None goes below 0.
    bool SuperArmor() const { return _superArmorCount > 0; }
    int GetsuperArmorCount() const { return _superArmorCount; }
    void SuperArmorActive();
    void SuperArmorUnActive();
    virtual void ApplyPvpSuperArmor() {}
    bool PerfectDefense() const { return _perfectDefense > 0 || ChangeDisableSoon; }
    // During a special skill in PvP it is only super armour.
    void PerfectDefenseEnable();
    void PerfectDefenseDisable();
    void HitLagEnable();
    void HitLagDisable();

    // Its stats. Stats() is for a unit that has them, as every initialised one does.
    const std::shared_ptr<RuntimeStat>& GetRuntimeStat() const { return _runtimeStat; }
    RuntimeStat& Stats() const;
    // Takes these very stats, and lets their correction act on the unit.
    void SetRuntimeStat(std::shared_ptr<RuntimeStat> stat);
    // Takes a copy of a hero's stats.
    virtual void UpdateRuntimeStat(const RuntimeStat& /*stat*/) {}
    void WeightCorrentionUpdate(float weight);
    std::shared_ptr<::BattleStat> BattleStat;  // all bodies of a hero write into one

    // Hit points and DP; all are 0 without stats. "Weight" is the share of the maximum.
    float CurrentHitPoint() const;
    float MaxHitPoint() const;
    float HitPointWeight() const;
    std::string HitPointStr() const;
    // Stores them, without events or death.
    void SetCurrentHitPoint(float hp);
    void SetMapHp() { SetCurrentHitPoint(MaxHitPoint()); }
    virtual void UpdateHp(float /*addValue*/) {}
    virtual void SetHitPointFromServer(float /*hp*/) {}
    virtual void LifeSteal(float /*value*/) {}
    virtual void Death() {}
    void ForceDeath() { Death(); }
    bool NeverDie = false;
    void SetDeathData(float airBornOff, float death, float dissolveOffSpeed);
    float CurrentDp() const;
    float MaxDp() const;
    float DeltaPointWeight() const;
    virtual void DpChange(float /*value*/) {}
    virtual void SetDPByRate(float /*percent*/) {}
    bool IsGroggy() const;
    Event<float> OnHitPointChangeRangeEvent;
    Event<float> OnHitPointChangeRangeNoRegenEvent;  // only for losses
    Event<float> OnDeltaPointChangeRangeEvent;
    Event<float> OnDeltaPointChangeEvent;  // with the DP itself
    Event<AIModule&> OnDeathEvent;

    // Its buffs: one for each row and kind of source. Adding gives the buff, or none when it didn't land.
    virtual Buff* AddBuff(const BuffRequest& /*request*/) { return nullptr; }
    virtual void EndBuff(std::string_view /*buffTid*/) {}
    virtual void AllRemoveBuff() {}
    // Applies a buff's effect again, after its stacks were changed from outside.
    virtual void AddBuffValueOutSide(Buff& /*buff*/) {}
    std::span<const std::shared_ptr<Buff>> GetAllBuff() const { return _allBuff; }
    std::vector<Buff*> GetActiveBuffs() const;
    Buff* GetSubBuffDic(std::string_view unitTid, std::string_view buffTid) const;
    Event<Buff&> OnAddBuffEvent, OnRenewalBuffEvent, OnTickBuffEvent, OnBuffOptionActiveEvent,
        OnRemoveBuffEvent;
    // What buffs and reeling still let it do.
    bool BuffPassMove() const { return _buffBlockMoveCount == 0 && !ForceCC; }
    bool BuffPassAttack() const { return _buffBlockAttackCount == 0 && !ForceCC; }
    bool BuffPassSkill() const { return _buffBlockSkillCount == 0 && !ForceCC; }
    virtual void BuffValue(int /*addCantMove*/, int /*addCantAttack*/, int /*addCantSkill*/) {}
    bool ForceCC = false;

    // The extra skill of an infinity pack, and what its projectiles need to know.
    virtual void InfinityPackInit(const EquipInfo* /*equipInfo*/) {}
    virtual void AddInfinityPack(Consts::INFINITY_PACK_TYPE /*type*/, int /*reinforce*/) {}
    int InfinityCustomInt1 = 0;
    int InfinityCustomInt2 = 0;
    bool InfinityCustomBool1 = false;

    OPTIONAL_FIELDS(AIModule, _tableKey, _level, _playState, _moveState, _animator, IsEgo, IsCopyObj,
                    NeverDie, NormalSkills, CameraBasicPivot, CameraNeckPivot, HeadPivot, CustomPivot,
                    CustomDebuffPivot, ForceHitObjectKey, _displayUIType, _addHight, _minMax, _deathData,
                    _teamDataState, _teamRangeData)

protected:
    // How long it lies there, after a fall and else, and how fast it then dissolves.
    struct DeathData {
        float AirBornDeath = 1;
        float Death = 2;
        float DissolveOffSpeed = 0.5f;
        FIELDS(DeathData, AirBornDeath, Death, DissolveOffSpeed)
    };

    // The running battle, or none, and whether it is one between players.
    static CombatControllerBase* Battle();
    static bool IsPvp();

    virtual void ActiveEvent(bool /*active*/) {}
    virtual void AiStateChangeEvent(AiState /*state*/) {}
    // Finds its row and tribe by its key, and says whether there is a row.
    bool BindTableRow();
    // Builds its stats from its row, unless it was given some, and fills its hit points and DP.
    virtual void StatSubInit();
    void RefillStats();
    // The buff outlasts the unit's death, and grows with the passive skill.
    void AddPassiveString(const std::string& buffTid);

    std::string _tableKey;
    const CharacterTableExtension* _characterTableData = nullptr;
    const Tribe_TableData* _tribeTableData = nullptr;
    Consts::CHAR_TYPE _charType = Consts::CHAR_TYPE::pc;
    int _level = 1;
    int _index = 0;
    int _genInstanceId = 0;
    int _lifeCount = 0;
    bool _isSetting = false;
    bool _isStriker = false;
    bool _active = true;
    bool _focurs = false;
    OrderedMap<std::string, bool> _customBoolDic;

    StateChanger<CharacterState> _characterState;
    StateChanger<HitState> _hitState;
    StateChanger<AiState> _aiState;
    StateChanger<ControllState> _controllState;
    PlayState _playState = PlayState::Player;
    MoveState _moveState = MoveState::Basic;
    DamageUIType _damageUIType = DamageUIType::Normal;

    float _unitTimeScale = 1;
    float _unitTimeScaleDivide = 0;  // 1 by the scale with hit lag; 0 while that is 0
    float _hitLag = 1;
    float _attackSpeedMultiply = 1, _localAttackSpeedMultiply = 1;
    float _moveSpeedMultiply = 1, _localMoveSpeedMultiply = 1;
    float _attackSpeed = 0;
    float _moveSpeed = 0;
    float _velocityPower = 3;  // how fast it gets going: 3 takes a third of a second
    bool _ignoreAirBone = false;

    Ref<Animator> _animator;
    Ref<AnimationKeyEventReciver> _animationKeyEventReciver;
    Ref<DisplayUI> _displayUi;
    Ref<DetectArea> _detectArea;
    Ref<PlayerBoxBase> _playerBox;
    DisplayUIType _displayUIType = DisplayUIType::Manual;
    float _addHight = 0;
    std::optional<glm::vec2> _minMax;  // with it, the added height grows with the unit, within these bounds

    Ref<Object> _followObject;
    bool _isFollowing = false;
    bool _autoOffAttackOrder = false;
    TeamDataState _teamDataState = TeamDataState::Global;
    TeamRangeData _teamRangeData;
    TeamRangeData _selectTeamRangeData;

    UnitSet _areaObjects;
    UnitSet _friendlyObjects;
    UnitSet _registerFriendlyObjects;  // those who count it among their friends
    AggroTable _aggroValues;
    Ref<AIModule> _mainTarget, _forceTarget, _lastTarget, _autoTarget;
    Ref<Object> _autoTargetTran;
    bool _mainTargetNullEnter = false;  // it has lost its target and wants another
    UnitTargetMode _unitTargetMode = UnitTargetMode::Normal;
    UseSkillState _useSkillState = UseSkillState::Wait;

    Skills _skillInventory;
    StateChanger<CharacterState> _currentActiveSkill{CharacterState::None};
    CharacterState _realActiveSkill = CharacterState::None;
    StateChanger<CharacterState> _selectNormalSkill{CharacterState::Skill1};
    SkillCancelState _skillCancelState = SkillCancelState::All;
    AiEventString<CharacterState> _onInputDownEvent, _onInputUpEvent;

    std::shared_ptr<RuntimeStat> _runtimeStat;
    DeathData _deathData;
    bool _isGroggy = false;
    int _superArmorCount = 0;
    int _perfectDefense = 0;
    int _perfectDefenseAsArmor = 0;  // grants that were given as super armour
    int _hitLagCount = 0;
    OrderedMap<int, ShieldObjectCheckFunction> _shieldObjectChecks;

    std::vector<std::shared_ptr<Buff>> _allBuff;
    OrderedSet<std::string> _passiveStrings;
    int _buffBlockMoveCount = 0, _buffBlockAttackCount = 0, _buffBlockSkillCount = 0;
};
