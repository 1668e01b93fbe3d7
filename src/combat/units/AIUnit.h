#pragma once

#include "combat/units/AISkillUser.h"
#include "combat/units/BonePhysicsData.h"
#include "core/ControllerType.h"
#include "engine/physics/CharacterMotor.h"
#include "state/stats/AddtiveValue.h"

class AiHitLink;
class Body;
class BuffObject;
class UnitScaler;

ENUM(AiEventAiStateEvent, ControllerUpdate)
ENUM(AiEventControllerStateEvent, MoveInput)

// A whole unit: a monster as it is, and what every hero is made from. It has a body that walks and is thrown
// about, eyes and a target, buffs, and a life. Its frame is buffs, then movement, then control; its body
// moves in the physics steps. A dead unit stays in its scene and starts a new life when it is shown again.
//
// What its object lacks of motor, path follower, animator and detection area, it adds.
class AIUnit : public AISkillUser, public MotorOwner {
public:
    void OnCreated() override;
    void OnStarted() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void Init() override;
    // For a monster that comes in the middle of a battle: as strong as the stage makes all of them.
    void InitForStage(int level);
    void Setting() override;
    void OutSideInit() override { _isOutSide = true; }
    void SetActive(bool active) override;
    void ForceOnEnable() override;
    void GenObject() override;
    void GenObjectFSMControll(bool fsmStart) override;
    // The first object below `parent` whose name contains the key.
    static Object* FindTransform(std::string_view findKey, const Object& parent);

    void ForceUpdateAiState(AiState state) override;
    void ForceToAutomatic() override;
    bool CanInteraction() const override { return !IsSkillActive(); }
    void ApplyPvpSuperArmor() override;
    void UnitTimeScaleUpdate() override;
    void TimeScaleForceReset() override { _unitTimeScale = 1; }

    CharacterMotor* Motor() const override { return _motor; }
    void SetPosition(glm::vec3 position) override;
    void Teleport(glm::vec3 position) override;
    // To the nearest place where it can walk.
    virtual void TeleportNaveCheck(glm::vec3 position);
    void Move(glm::vec3 velocity) override { _moveInputVector = velocity; }
    using AIModule::AddVelocity;
    using AIModule::AddVelocityGround;
    void AddVelocity(glm::vec3 velocity) override;
    void AddVelocityGround(glm::vec3 velocity) override;
    void ControllerVelocityClear() override;
    void AddForceClear() { _moveInputVector = glm::vec3(0); }
    void InputVelocityClear() override;
    void UpdateGravityY(float y) override;
    void ToAerial(glm::vec3 force, float baseTime = 0) override;
    void ToStiffness(glm::vec3 force, float baseTime, float addTime = 0) override;
    void GroundInput() override;
    void SimpleReCycle() override;
    void AttackSpeedUpdate() override;
    void MoveSpeedUpdate() override;
    void UpdateVelocity(glm::vec3& velocity, float seconds) override;
    void OnGroundHit(Collider& ground) override;

    PathFollower* AiPath() const override { return _aiPath; }
    void AiPathUpdate(bool follow, bool interpolation) override;
    bool CanAiMove() const override;
    void AiMove(glm::vec3 position) override;
    void ClearPath() override;
    void MoveStart() override;
    void MoveStop() override;
    void StopAiAndAllCoroutine() override;
    void InitData(ManualPoint* wayPoint) override;
    void InitData(GenArea* genArea) override;
    void InitData() override { _autoMoveState = AutoMoveState::Static; }

    // What runs in each frame: by who drives the unit, and under the player's hand by his controller.
    AiEvents<AiState, AiEventAiStateEvent> AiStateEvents;
    AiEvents<ControllerType, AiEventControllerStateEvent> ControllerStateEvents;
    // One frame of the player's steering: the two axes, and their direction.
    virtual void MoveUpdate(float horizontal, float vertical, glm::vec3 localMoveValue);
    bool SkillAnimationEnterEvent(const SkillStep& step) override;
    void SkillAnimationMoveEvent(const SkillStep& step, float normalizedTime) override;
    void DashEnd(bool dispose) override;
    void DashRecycle() override;
    void BlockCheckInit(float block, float blockBuffTime) override;
    void ForceBlockCheckStop() override;
    bool BlockSuccessCheck() override;

    void AddTeamMember(AIModule& member, bool update) override;
    void RemoveTeamMember(AIModule& member, bool update) override;
    void AddTeamSummon(AIModule& summon, bool update) override;
    void RemoveTeamSummon(AIModule& summon, bool update) override;
    void ClearTeam() override;
    void SetAllFollowObjects() override;
    // The place of a member in a team of so many followers, or none.
    Object* GetTran(int teamSize, int index) const;
    void StopTeamCoroutine() override;

    using AIModule::ChangeModule;
    using AIModule::StrikerShowModule;
    void ChangeModule(AIModule& target, glm::vec3 pos, glm::quat rot, bool link) override;
    void StrikerShowModule(AIModule& striker, glm::vec3 pos, glm::quat rot) override;
    void HideModule() override;
    void InfinityPackInit(const EquipInfo* equipInfo) override;
    void AddInfinityPack(Consts::INFINITY_PACK_TYPE type, int reinforce) override;
    void ActiveInfinityExtraSkill();

    bool DetectTribeCheck(const AIModule& other) const override;
    bool DamagedTribeCheck(const AIModule& other) const override;
    void DetectionObject(AIModule& other) override;
    void OutOfArea(AIModule& other) override;
    void AddTargetObject(AIModule& other) override;
    void RemoveTargetObject(AIModule* other) override;
    void AddAggroValueToTargetObject(AIModule& other, int aggro) override;
    void RemoveAggroValues(AIModule& other) override { _aggroValues.Remove(&other); }
    // The battle's two timers.
    virtual void ReduceAllAggro(int value);
    virtual void UpdateAggro();
    void WaitCheck() override;
    void WaitToIdle() override;
    void SetMainTarget(AIModule* other, bool moveStop) override;
    bool IsMainTargetLive() const override;
    AIModule* GetMainTargetTotal() override;
    void MainTargetFind() override;
    void MainTargetFindAndMove(bool moveStop) override;
    void StartFollowMainTarget(bool skillPlayCheck) override;
    void ResetMainTarget() override;
    void WhenRemovedMainTarget(AIModule* other, bool force) override;
    void UpdateForceTarget(int key, AIModule& target) override;
    void RemoveForceTarget(int key) override;
    void SetUnitTargetMode(UnitTargetMode mode) override;
    AIModule* FindAIInBasicDistance() const override;
    glm::quat FreeAim() const override;
    glm::quat SteeredAim() const override;
    // Turns the played hero to the enemy in range of the slot that is most in front of it, if there is one.
    virtual bool SetAutoTarget(CharacterState slot);
    void RemoveAutoTarget();
    void UpdateRadiusToSensory_Area() override;

    // The computer's choice of the next skill, which becomes the active one.
    virtual void SkillRandomSelect();
    void ForceActionTimeController(bool stop) override;
    bool ActionTimeEnd() const { return _actionTimeEnd; }

    Transform& HitTargetObject() const override;
    HitSpot GetHitTargetObjectPosition(AIFindType findType, const Transform& attacker) const override;
    std::optional<float> GetTargetCollider() const override;
    void AiHitLinkOn1() override;
    void AiHitLinkOn2() override;
    void AiHitLinkOff() override;
    bool HasAiHitLink() const { return !_aiHitLinks.empty(); }

    void HitPhysics(const HitOrigin& origin, AIModule& target, const ::HitPhysics& physics,
                    Consts::ABNORMAL_STATE state) override;
    void OnAttackEvent(int attackerIndex, float dp, float sp) override;
    float HitFromOther(const Hit& hit) override;
    DamageResult CalculateDamage(AIModule& attacker, float multiplier,
                                 const CustomDamageData& custom = {}) override;
    // The damage of one tick, before the bonuses for its kind.
    virtual float ExportCalculateDamage(const Buff& buff) const;
    void DamageCheck(const HpChange& change) override;
    void BuffDamageCheck(const HpChange& change) override;
    // What the shields leave of a blow.
    virtual float ShieldCheck(float damage);

    void UpdateRuntimeStat(const RuntimeStat& stat) override;
    void UpdateHp(float addValue) override;
    void SetHitPointFromServer(float hp) override;
    void LifeSteal(float value) override;
    void Death() override;
    void DpChange(float value) override;
    void SetDPByRate(float percent) override;

    Buff* AddBuff(const BuffRequest& request) override;
    void EndBuff(std::string_view buffTid) override;
    void AllRemoveBuff() override;
    void AddBuffValueOutSide(Buff& buff) override { AddBuffValue(buff); }
    void BuffValue(int addCantMove, int addCantAttack, int addCantSkill) override;
    // Its factor counts for every hit that the unit takes.
    AddtiveValue BuffAddDamage;

    void SetFloatSpeed(float value) override;
    void SetUnitScale(float percent);
    void HitEffect() override;
    void RendererSwitch(bool on) override;

    float BonePhysicsValue = 1;
    RoutineSlot BonePhysicsCoroutine;
    // Lets a state shape the value whenever it is entered, and with `force` also now.
    void BonePhysicsNormalDataAddEvent(CharacterState state, bool force);
    void BonePhysicsNormalDataRemoveEvent(CharacterState state);

    // For developers' buttons.
    void TestAerial() { ToAerial({0, 5, 0}); }
    void TestKnockback() { ToStiffness({5, 0, 0}, 1); }
    void TestDeath() { Death(); }
    void TestBuff();
    // Fires the skill of its infinity pack once a second.
    Routine Test123();

    OPTIONAL_FIELDS(AIUnit, _superArmor, _reSelectSkill, _reSelectSkillTime, _forceActiveHitLink,
                    _targetHitTransform, _activeHitPos, _activeHitAddPos, _panel, _bonePhysicsData)

protected:
    struct Passive {
        BuffRequest request;
        std::string customString;  // for its script
        Ref<Buff> buff;
    };

    // The steps of Init, in its order, with those of AISkillUser between them.
    virtual void SplitInit() {}
    virtual void PreStatInit();
    virtual void AiInit();
    virtual void MovementInit();
    virtual void StatInit();
    virtual void DetectInit();
    virtual void ControllerInit();
    virtual void FSMInit();
    virtual void LateAiInit();
    virtual void BuffInit();
    virtual void TeamPositionInit();
    virtual void ControllerEventInit();
    virtual void LinkChangeInit();
    virtual void PassiveInit();
    // Puts the buffs of its passive skill on it, and gives the script of the last one.
    std::shared_ptr<BaseCustomBuff> AddPassiveBuffs();
    // One more, which it gets again in each life.
    void AddPassive(Passive passive);
    virtual void UpdateAnimatorPatameters() {}
    virtual void AiPathInit();
    // Whenever it is shown; Reset gives a dead one a new life.
    virtual void Reset();
    virtual void InitEnable();
    virtual void FSMEnable();
    virtual void FSMDisable();
    void ActiveEvent(bool active) override;

    virtual void BuffUpdate();
    virtual void MovementUpdate();
    virtual void ControllerUpdate();
    // With the battle's update: hit points and DP come back.
    virtual void StatUpdate();

    void AiStateChangeEvent(AiState state) override;
    // Whether the path follower may take over from the motor now.
    virtual bool CanStartWalking() const { return GetHitState() == HitState::None && !IsSkillPlay(); }
    // Whether the character state may change.
    virtual bool StateChangerCharacterStateChangeChack(CharacterState from, CharacterState to) {
        return from != to;
    }
    // The control state has become Selected, UnSelected or Follow; each is given the state before.
    virtual void SelectEvent(ControllState previous);
    virtual void UnselectEvent(ControllState previous);
    virtual void FollowSelectModule(ControllState previous);
    void StartTeamLimitCheckerIEnumerator(ControllState previous);
    void StartFollowSelectModuleIEnumerator();
    virtual Routine TeamLimitCheckerIEnumerator(ControllState previous);
    // What that check asks: whether it follows however near it is, and whether a skill keeps it from
    // following.
    virtual bool FollowsAtOnce() const;
    virtual bool StaysForSkill() const { return IsSkillPlay(); }
    virtual Routine FollowSelectModuleIEnumerator();
    virtual void HideDissolve();
    void FinishHiding();
    // Another body of the same hero goes on with its stats, its buffs and copies of its skills.
    void PassOnTo(AIUnit& body);
    virtual void ChangeCheck();

    void SetAiMoveSpeedMultiply(float factor);
    void BaseStopDistance();
    // Switched on, the animation slows down from the speed on the path in place of stopping at once.
    void SetInterpolation(bool on);
    void MoveStartinit();
    virtual void SetMoveTarget();
    virtual Routine MoveStartWait();
    virtual Routine MoveIEnumerator();

    // Chases the main target and uses a skill on it: one of its own choice, or the one that its script
    // orders.
    virtual Routine FollowMainTarget(bool skillPlayCheck);
    Routine UseSkillRoutine(bool skillPlayCheck);
    // The steps of a chase.
    bool BeginChase(bool skillPlayCheck);
    // Whether it goes on; if not, the unit has taken up something else.
    virtual bool KeepsChasing();
    // Whether it has picked a skill, and its buffs let it use that.
    bool IsPickAllowed() const;
    bool CanUseOnTarget(const SkillData& skill, float range) const;
    // Says whether the target is still out of range.
    bool CloseIn(float attackRange, float range);
    void CloseInWithoutSkill();
    Routine TurnToTarget();
    virtual void OnChasePass() {}
    virtual float RangeToTarget(const AIModule& target) const;
    virtual bool HasStoppedToAttack() const;
    virtual void OnTurnToTarget() {}
    // The target is in range, but no skill can be used yet.
    virtual void WaitInRange();
    // Backs away from a target that is nearer than 90 % of the attack range. `away` leads from it to the
    // unit.
    void KeepDistanceActive(glm::vec3 away, float attackRange, float range);
    // What the computer would use next. It only chooses: the wait for the next choice runs on.
    CharacterState ChooseSkill();
    // The steps of SkillRandomSelect. `attacksToo`: normal attacks are in the draw.
    virtual std::optional<CharacterState> SkillBeforeDraw() { return {}; }
    virtual bool MayDraw(CharacterState /*slot*/, bool /*attacksToo*/) const { return true; }
    virtual CharacterState DrawnNormalSkill() { return SelectNormalSkill(); }
    Routine ActionTimeCheck(float time);
    void ActionTimeCheckStop();

    virtual float GetRotationSpeed() const;
    void RotateAtoB(glm::quat from, glm::quat to);
    // Turns a unit that the computer drives to its target, and says whether it did.
    bool AITargetRotation(bool use);
    void OnSkillLeft() override;
    virtual void BlockSuccess();
    virtual Routine BlockSuccessBuff();
    void BlockCheckStop() { _blockCheckCoroutine.Stop(); }
    // Turns it on the spot.
    void Face(glm::vec3 point);
    bool IsInAir() const;
    virtual void AerialEnd();
    virtual void StandUp();

    void Summon(const std::string& key, const Skill_TableData& row, const Skill_Hit_TableData& hit) override;
    Routine SummonController(Ref<AIModule> summoned, float seconds);
    void SkillDeathEvent() override;

    bool DamageActiveCheck(const Hit& hit, bool avoidCheck) override;
    void Hited(const HitReport& report, const Skill_Hit_TableData& row) override;
    virtual float HitFromOtherActive(const Hit& hit);
    virtual float CalculateHeal(const AIModule& healer, float multiplier) const;
    // Applies an amount without a number.
    virtual void DamageCheckDiplayNumCheck(const HpChange& change);

    void StatSubInit() override;
    virtual void OnHitPointChangeRangeDefaultEvent(float /*share*/) {}
    virtual void StatDeathEvent();
    virtual Routine WaitDestroy(bool playerAllLive);
    // Its fall and the time that it lies there, with which a boss's bar goes.
    Routine PlayDeath();
    virtual void DeathAnimation();
    virtual void DeathAerialEnd();
    virtual void Split() {}

    // A buff's effect goes on, grows with its stacks, ticks and goes off. A tick says whether it dealt
    // anything.
    virtual void AddBuffValue(Buff& buff);
    virtual void ReiterationBuffValue(Buff& buff);
    virtual bool UpdateBuffValue(Buff& buff);
    // What a tick of a buff that hurts deals, with all bonuses.
    virtual float TickDamage(const Buff& buff, const AIModule* source) const;
    virtual void RemoveBuffValue(Buff& buff);
    virtual void ShowStatusParticle(Buff& buff);
    virtual void ShowTickParticle(Buff& buff);
    // Normal attacks, or the other skills, were forbidden or are allowed again.
    virtual void NormalSkillTotalValueUpdate(bool allowed);
    virtual void OtherSkillTotalValueUpdate(bool allowed);
    void SkillTotalValueUpdate(CharacterState slot, bool allowed);
    static BuffObject* GetBuffParticle(const std::string& key);
    void PlayBuffToIdle();

    Ref<CharacterMotor> _motor;
    Ref<PathFollower> _aiPath;
    Ref<Body> _rigidbody;
    bool _isOutSide = false;
    bool _superArmor = false;  // for life
    bool _keepDistance = false;

    RoutineSlot _movementCorotine;  // the patrol or the chase
    RoutineSlot _followSelectCoroutine, _teamLimitCoroutine;
    bool _interpolation = false;
    float _interpolationValue = 0;
    // Whether a long chase draws its skill anew, and after how many seconds.
    bool _reSelectSkill = false;
    float _reSelectSkillTime = 3;
    float _localReSelectSkillTime = 0;

    Ref<Object> _otherTran;  // where its summons follow it
    std::vector<std::pair<Ref<AIModule>, RoutineHandle>> _summonObjects;
    std::vector<Passive> _passives;
    float _blockBuffTime = 0;

private:
    void FindParts();
    void TakeUpRole();
    void ResetCounts();

    template <class State>
    bool IsChange(State from, State to) const {
        return from != to;
    }
    void UpdateRigidbody();
    Routine PvpSuperArmorRoutine(float seconds);

    static float BattleTimeScale();
    void BeginReeling();
    void EndReeling();
    void Throw(glm::vec3 force, float baseTime, float addTime, bool slides);
    void ForceUnground();
    Routine PhysicsIEnumerator(float baseTime, float addTime, std::optional<glm::vec3> slide);

    void AddAiTypeChangeEvent(AiState previous, AiState state);
    void StartMovement(Routine movement);
    std::optional<glm::vec3> NextMoveTarget();

    void PreControllerEventInit();
    void ControlAutomatically();
    void ControlByHand();
    void SteerByAxes();
    void SteerByKeysAndMouse();
    void SteerByMouse();
    void SteerByClicks();
    void Steer(glm::vec3 input);
    void SteerTowards(glm::vec3 way);
    glm::vec3 ToInputDirection(glm::vec3 way) const;
    void AimAt(std::optional<glm::vec3> point);

    void UpdateRunRamp(bool hasInput);
    bool AimsByPointer() const;
    bool HasAim() const;
    Consts::SKILL_ACTION_TYPE ActionTypeOf(const Skill_TableData& row, int prograss) const;
    void AimForStep(const SkillStep& step, const Skill_TableData& row, bool wasPlaying);
    Routine BlockCheckIEnumerator(float seconds);
    void SetBlockPhase(int phase);

    bool IsLivingTeamMember() const;
    void InfinityPackInfoInit(Consts::INFINITY_PACK_TYPE type, float awakenMul, int reinforce);

    void AddAggroEvent();
    void RemoveAggroEvent();
    void ForgetOthers();
    void Notice(AIModule& other, int aggro);
    void DropPickedSkill();
    void ChaseOrFindTarget();
    void FindLostTarget();
    // Takes a blow that would fall just short to its target.
    void CloseLastStep(const SkillData& skill, glm::vec3 target, float radius);
    bool AimsByItself() const;
    CharacterState DrawSkill(bool attacksToo);

    void FindHitLinks();
    void ResetHitLinks();
    void ShowHitLinks(bool shown) const;

    static void RefreshCombatRoutine();
    void CountDamage(AIModule* attacker, float taken, float whole);
    void ReportHostileHit(const AIModule& attacker);
    void AddShieldCheck(Buff& buff);
    void RemoveShieldCheck(const Buff& buff);

    void SubPreStateInit();
    void InitDisplay();
    void SetDp(float dp);
    void Die();
    // Says whether another hero was left to take it.
    bool HandOverControl();
    Routine WaitChanged(Ref<AIModule> leaving);

    // Says whether its effect went on or off.
    bool AdvanceBuff(Buff& buff, float seconds);
    bool RemoveBuffs(const std::function<bool(const Buff&)>& ends);
    void RemoveBuffsOfLastLife();
    void EndRestraints();
    void RestorePassives();
    void AddStatShare(const Buff& buff, const Buff_TableData& row, bool isRenewal);
    void OnStatChanged(Consts::STAT_APPLY stat);
    void Restrain(Consts::BUFF_EFFECT effect);
    void CureOrDispel(const Buff_TableData& remedy);

    bool _isFsmEnabled = false;
    bool _isHiding = false;
    bool _actionTimeEnd = true;
    float _localStatTime = 0;  // since hit points and DP last came back
    RoutineHandle _pvpSuperArmorRoutine;
    Ref<UnitScaler> _unitScaler;
    Ref<Object> _panel;  // shown anew for each special skill
    BonePhysicsData _bonePhysicsData;

    glm::vec3 _moveInputVector{0};
    glm::vec3 _lastVelocity{0};  // the last direction of the input
    float _gravity = -10;
    float _forceYPull = 0;  // the upward forces since it last stood
    bool _isReeling = false;
    RoutineSlot _physicsCoroutine;
    RoutineSlot _blockCheckCoroutine;

    float _aiMoveSpeedMultiply = 1;
    AutoMoveState _autoMoveState = AutoMoveState::WayPoint;
    Ref<GenArea> _genArea;
    Ref<ManualPoint> _wayPoint;
    int _wayPointStep = 0;
    float _retreatTime = 0;  // seconds that it has backed away in this chase
    RoutineSlot _moveStartWait;

    UnitSet _teamMembers, _teamSummons;
    Ref<Object> _teamPosition;

    bool _hasAggro = false;  // it listens to the battle's timers
    int _forceTargetKey = 0;

    std::vector<Ref<AiHitLink>> _aiHitLinks;
    bool _forceActiveHitLink = false;
    bool _isActiveHitLink = false;
    int _lastLayer = 0;
    Ref<Object> _targetHitTransform;
    bool _activeHitPos = false;  // hits show on its surface, on the attacker's side
    glm::vec3 _activeHitAddPos{0};

    std::vector<Ref<Buff>> _shieldChecks;
    bool _wasStoppedByBuff = false;  // in a skill, so nothing else will take its chase up again

    int _infinityShootCount = 0;  // 0: it has no extra skill
    float _infinityExtraPercent = 0;
};
