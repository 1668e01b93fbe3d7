#pragma once

#include "combat/battle/BattleModes.h"
#include "combat/battle/CameraShake.h"
#include "combat/battle/CombatOptionObject.h"
#include "combat/battle/CombatPool.h"
#include "combat/units/TeamRangeData.h"
#include "core/input/ControlleCoupler.h"
#include "engine/animation/Curve.h"
#include "state/PlayType.h"
#include "state/ResultType.h"

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

class AutoButtonController;
class AvoidSpace;
class BRG_DamageUI;
class BRG_HitUI;
class Camera;
class CameraSkill;
class CanvasGroup;
class CombatCanvas;
class CombatComboLink;
class CombatMapSupport;
class CombatPlayerDisplay;
class DisplayUI;
class EventController;
class GenPrefab;
class MapInfoUI;
class NavigationArrow;
class SarnInfo;
class SkillButtonController;
class SkillData;
class SpeechController;
class TimeLineController;
class UIBossScene;
struct EventControllerGenData;
struct IndicatorArea;
struct Skill_TableData;
enum class CharacterState : std::int32_t;
enum class DamageUIType : std::int32_t;

// What a projectile is fired with. It keeps the place, turn and size that are not given.
struct ProjectileLaunch {
    int prograssIndex = 0;
    int hitIndex = 0;
    int eventIndex = 0;
    std::shared_ptr<SkillData> skill;
    AIModule* shooter = nullptr;
    glm::vec3 shootPosition{0};
    glm::vec3 targetPosition{0};
    std::optional<glm::vec3> basePosition;
    std::optional<glm::quat> baseRotation;
    std::optional<glm::vec3> baseScale;
};

// An aim in slow motion, which lasts while the player holds a key.
struct AimRequest {
    static constexpr int PadSwapKey = 4;

    bool hitCancel = false;  // a blow that staggers the hero ends it without the callback
    float maxTime = 0;       // real seconds
    std::function<void()> callback;
    // Whose release fires: 0 to 3 the key of that hero, PadSwapKey, or else the key of `skillState`.
    int customIndex = -1;
    CharacterState skillState{};
};

// How a swap was asked for. A press on the screen names its pointer.
struct SwapPress {
    std::optional<int> pointerId;
    std::function<void()> onAccepted;  // with a pointer only
    bool fromAuto = false;
    bool fromPad = false;
};

// The wait before one hero can be swapped in again. The texts are whole seconds.
struct SwapCoolTime {
    float remaining = 0;
    float length = 0;
    Event<const std::string&> OnStart;
    Event<const std::string&> OnPrograss;
    Event<> OnEnd;
};

// The battle that runs. Its scene has exactly one, which registers with the game manager when it wakes;
// units, skills, projectiles, the stage script and the HUD all reach it through GameManager::CurrentBattle().
//
// It holds what all kinds of battles share, with one source file for each concern. Who fights, and how the
// battle begins and ends, is for the stage battle and the PvP battles to say. A battle may lack a HUD, a
// stage script and a camera rig, so whatever gives a pointer may give none.
class CombatControllerBase : public Component {
public:
    using Units = std::vector<AIModule*>;
    static constexpr const char* AutoPreference = "Auto";  // where the device keeps the automatic mode
    static constexpr const char* BoxIndicatorKey = "BoxIndicator";
    static constexpr const char* CircleIndicatorKey = "CircleIndicator";

    int TestAwaken = -1;  // 0 or more: every unit takes it as its breakthrough
    TeamRangeData GlobalTeamRangeData;
    Curve HitEffectCurve = Curve::Linear(0, 1, 1, 0);
    bool UseAIisKinematicFalse = false;
    Curve _cameraChangeCurve;  // how far the camera backs off, by how fast it moves to another hero
    float _limitSize = 1;
    Ref<Camera> _mainCamera;
    Ref<::VirtualCamera> _virtualCamera;
    Ref<::CombatCanvas> _combatCanvas;
    Ref<::TimeLineController> _timeLineController;
    FIELDS(CombatControllerBase, TestAwaken, GlobalTeamRangeData, HitEffectCurve, UseAIisKinematicFalse,
           _cameraChangeCurve, _limitSize)
    OPTIONAL_FIELDS(CombatControllerBase, _mainCamera, _virtualCamera, _combatCanvas, _timeLineController)

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    // The parts of the battle, and its beginning and end (CombatControllerBase.cpp).
    const ::CombatOptionObject& CombatOptionObject() const;
    ::EventController* EventController() const { return _eventController; }
    ::CombatMapSupport* CombatMapSupport() const { return _combatMapSupport; }
    ::SpeechController* SpeechController() const;  // its own, or else that of the screens
    ::UIBossScene* UIBossScene() const { return _uiBossScene; }
    ::CombatCanvas* CombatCanvas() const { return _combatCanvas; }
    ::CombatPlayerDisplay* CombatPlayerDisplay() const;
    ::SkillButtonController* SkillButtonController() const;
    ::AutoButtonController* AutoButtonController() const;
    ::CombatComboLink* CombatComboLink() const;
    ::Joystick* Joystick() const;
    PlayType PlayMode() const { return _playMode; }
    Consts::CombatType CombatType = Consts::CombatType::Stage;
    int InfinityIndex = 0;    // the row of the endless road on which the battle began
    bool IsEndStage = false;  // the stage's end has been shown
    bool GameEnd = false;     // the end has been asked for
    float RemainTime() const;

    Event<> CombatControllerGlobalEvent;  // first in every frame
    Event<int, float, float>
        OnChargePointEvent;  // a hero's index, and the team's DP and the SP that he earned
    // Runs once, at the end of the next late frame.
    void AddLateEvent(std::function<void()> callback) { _lateEvent.Add(std::move(callback)); }
    // These bars are kept facing the camera.
    void AddDisplayUI(DisplayUI* display);
    void RemoveDisplayUI(const DisplayUI* display);
    void SetCombatCanvasGroupAlpha(float alpha, bool isNextFrame);
    bool ShowsButtons() const;
    virtual void CombatControllerUISwitch(bool shown);
    void PlayTimeLine(const std::string& timeLineKey, std::function<void()> callback);

    // Builds the stage's battle, once its map is there.
    virtual void CustomInit() {}
    // The scene is shown: gives the player his controls, or starts the stage's script, which does.
    void HandOver(ControllType holderUntilScript = ControllType::SceneManager);
    // Asks for the end. Only the first request counts.
    void Defeat(ResultType resultType, float waitTime);
    void TimeOut() { Defeat(ResultType::TimeOut, 0); }
    // Not after the last blow, when there is nothing left to give up, nor behind the black of a fade.
    bool CanPause() const;
    // No hero can take over: the battle is lost as soon as all have landed.
    void EndCheck();
    void GameFailed() { EndCheck(); }
    virtual void UnitAllStop() {}
    // The unit drops its target, notices nobody any more and stands still.
    static void HoldUnit(AIModule& unit);
    // Drops what the battle draws with.
    void Clear();

    // Overlays over the whole picture. Black and white is asked for under a key, such as the id of a unit.
    virtual void VictoryView(bool /*shown*/) {}
    virtual void VictoryAni(float /*share*/) {}
    virtual void LostView(bool /*shown*/) {}
    virtual void LostAni(float /*share*/) {}
    virtual void BlackWihteEnable(int /*key*/) {}
    virtual void BlackWihteDisable(int /*key*/) {}
    virtual void SetBlackWihteValue(int /*key*/, float /*value*/) {}

    // The heroes, and which of them the player drives (.Heroes.cpp).
    virtual Units Players() const { return {}; }                               // the team of a stage
    virtual Units PlayerArray() const { return {}; }                           // in PvP both sides
    virtual Units GetPlayers(bool /*isPvpEnemy*/) const { return Players(); }  // one side
    virtual AIModule* TryGetPlayer(int /*index*/) const { return nullptr; }
    virtual void AddPlayer(AIModule& /*hero*/) {}
    std::vector<Ref<AIModule>> Summons;
    AIModule* SetupPlayer(SarnInfo& record, glm::vec3 position, glm::quat rotation);
    AIModule* CreateTempPlayer(const std::string& sarnTid, int index, int level);
    virtual glm::vec3 GetStartPoint(int /*index*/) const { return glm::vec3(0); }
    virtual glm::quat GetStartRotation(int /*index*/) const { return {1, 0, 0, 0}; }
    virtual void PlayerSwitchOn() {}
    virtual void PlayerSwitchOff() {}

    AIModule* SelectModule() const { return _selectModule; }
    void SetSelectModule(AIModule* hero);
    Event<AIModule*> OnSelectModuleChangeEvent;
    // The next living hero after the selected one.
    AIModule* NextModule() const { return _nextModule; }
    void SetNextModule();
    virtual AIModule* GetNextSeletModule() const { return nullptr; }
    void CharacterDeath(const AIModule* hero);
    // Lets another hero take over from a fallen one, and says whether there was any.
    virtual bool SetNewSelectModule(bool /*force*/) { return false; }
    virtual bool OtherAnyModuleLive() const { return true; }
    virtual bool SelectCharacterSwap(int /*index*/, bool /*force*/) { return false; }
    virtual void SelectCharacterSwap() {}
    virtual void ChangePreSelectCharacter() {}
    virtual void ChangeNextSelectCharacter() {}
    virtual void SquadSpecialSkill(int /*index*/) {}
    virtual void AllPlayerAutoOffAttackOrder() {}
    virtual void UpdateFollowObjects() {}
    virtual AIModule* GetMvp() const { return nullptr; }
    void FocusMvp() { SetSelectModule(GetMvp()); }
    bool IgnoreCharacterChange = false;
    bool IgnoreLinkSkill = false;
    bool IgnoreSkill4Button = false;

    AutoControllState AutoControllMode() const { return _autoControllMode; }
    virtual void SetAutoControllMode(AutoControllState mode) { _autoControllMode = mode; }
    AutoControllState TempAutoState = AutoControllState::AllAuto;  // the mode before the stage's end
    // The selected hero follows the mode.
    void AiStateChange();
    // The player takes over by hand.
    void ToForceAutoOff();
    static bool IsAutoCombatUnLock();
    static bool AimAutoRotation();
    CharacterControllerType CharacterControllerState() const { return _characterControllerType; }
    void SetCharacterControllerState(CharacterControllerType type);

    // Bringing a waiting hero in (.Swap.cpp).
    bool SelectCharacterSwapSkillDown(int index, const SwapPress& press = {});
    void SelectCharacterSwapSkillUp(int index);
    void ActiveLinkSkill(int index, bool fromAuto);
    void ActiveStrikerSkill(int index);
    // None for an index that the team does not have.
    SwapCoolTime* GetSwapCoolTime(int index);
    bool IsChangeCoolTime(int index) const;
    // Starts the cooldown when it answers yes, except by force and during the time stop.
    bool CanSelectModuleChange(int index, bool force);

    // The player's input (.Input.cpp).
    ControllType UseController() const { return _input.holder; }
    void SetUseController(ControllType holder);
    bool CanUseController() const { return _input.holder == ControllType::CanUse; }
    void SetController(ControllerType type);
    const ::ControlleCoupler& ControlleCoupler() const { return _input.coupler; }
    bool IsMove() const { return _input.isMove; }
    bool IsMoveInput() const { return _input.isMoveInput; }
    Event<> OnMoveEvent;  // in each frame in which the player steers
    void InputData();
    void SkillActive(CharacterState state);
    void SkillUnActive(CharacterState state);
    // As if the key had gone down or up.
    void ForceSkillActive(KeyCode key) { _input.coupler.SkillEventForceActive(key); }
    void ForceSkillUnActive(KeyCode key) { _input.coupler.SkillEventForceUnActive(key); }
    void AddIgnoreSkill(CharacterState state) { _input.ignoredSkills.Add(state); }
    void RemoveIgnoreSkill(CharacterState state) { _input.ignoredSkills.Remove(state); }
    bool IsIgnoreSkill(CharacterState state) const { return _input.ignoredSkills.Contains(state); }
    // Skill keys are read while nobody blocks them.
    void UpdateUserSkillInput(const std::string& key, bool blocked);
    bool UseSkillInput() const { return _input.skillBlockers.empty(); }
    KeyCode GetStateToKeycode(CharacterState state) const;
    KeyCode GetTheWorldKeycode() const;
    KeyCode GetIndexToLinkKeycode(int index) const;
    KeyCode GetIndexToChangeKeycode(int index) const;

    // Time (.Time.cpp). The engine runs at TimeScale; heroes and monsters have real speeds of their own, and
    // the converted scales are what turns the engine's time into real time and into theirs.
    float TimeScale() const { return _time.scale; }
    float PlayerUnitTimeScale() const { return _time.heroes; }
    float MonsterTimeScale() const { return _time.monsters; }
    float ConvertTimeScale() const { return _time.toReal; }
    float ConvertUnitTimeScale() const { return _time.toHeroes; }
    float ConvertMonsterTimeScale() const { return _time.toMonsters; }
    void SetTimeScale(float scale) { TimeScaleManual(scale, _time.heroes, _time.monsters); }
    void SetPlayerUnitTimeScale(float speed);
    void SetMonsterTimeScale(float speed);
    void TimeScaleManual(float scale, float heroes, float monsters);
    Event<float> OnUnitTimeScaleChange;
    // Everything stands still while there is a hold.
    void TimeStopStart(const std::string& key);
    void TimeStopEnd(const std::string& key);
    void Pause(bool paused);
    bool IsPause() const { return _time.isPause; }
    // Counts down on the HUD, then calls back. The caller runs it.
    Routine LeftTimerRoutine(float totalSeconds, std::function<void()> endCallback);
    void ShowLeftTime();
    void UpdateTimerText(int minutes, int seconds, int hundredths);

    // The time stop, which the heroes earn by fighting (.TheWorld.cpp).
    void TheWorldPointChange(float points);
    void TheWorldEvent();
    void TheWorldEventStop();
    bool ActiveTheWorldEvent() const { return _theWorld.isActive; }
    float TheWorldRatio() const;
    bool CanTheWorld() const;
    Event<float> OnChangeTheWorldPoint;  // how full the gauge is
    Event<bool> OnCanTheWorldPoint;
    Event<bool> OnTheWorldActive;

    // Aiming in slow motion (.Aim.cpp).
    void TimeScaleEvent(AimRequest request);
    void TimeScaleEventWithOutPlayer(AimRequest request);  // the heroes keep their speed
    void TimeSclaeEventStop(bool runCallback);
    // A blow, the hero's death or another hero ends the aim of a skill, which doesn't fire.
    void CancelSkillAim();
    bool ActiveTimeScaleEvent() const { return _aim.isActive; }
    bool TimeScaleHitCancel() const { return _aim.request.hitCancel; }
    float TimeScaleEventPrograss() const { return _aim.prograss; }
    glm::vec3 TimeScaleRot() const { return _aim.direction; }
    // Where the aim points in the world.
    glm::quat NavigationRot() const;
    Event<float> OnTimeScaleEventPrograssChange;  // cleared when the arrow goes
    NavigationArrow* SkillNavigationArrow() const { return _aim.arrow; }
    void SkillNavigationOn(Consts::SKILL_ACTION_TYPE kind, float min, float max);
    void SkillNavigationOff();

    // The scene darkens for aims, special skills and the time stop (.Dim.cpp).
    void SkillDecalDimOn();
    bool IsSkillDim() const { return _dim.isSkillDim; }
    float GlobalDimValue() const { return _dim.level; }
    void GlobalDecalStart(float holdSeconds);
    void GlobalDecalStop();
    void SkillActiveEvent(AIModule& hero, const Skill_TableData& skill, CharacterState slot);
    static bool IsSpecialSkill(CharacterState slot);

    // The camera (.Camera.cpp).
    Camera* MainCamera() const { return _mainCamera; }
    ::VirtualCamera* VirtualCamera() const { return _virtualCamera; }
    ::CameraShakeCommander& CameraShakeCommander() { return _camera.shake; }
    glm::vec3 BaseAngle() const { return _camera.baseAngle; }
    glm::quat BaseRotation() const { return Euler(_camera.baseAngle); }
    // Turns the view around the vertical axis, from where the rig looks by itself.
    void UpdateBaseAngle(float yaw);
    void CameraChange(Object* target);
    // The callback runs at the end of the frame.
    void CameraDamping(float damping, std::function<void()> callback = {});
    void ResetCameraDamping();
    void MainCameraOff();
    void virtualCameraCler() { _virtualCamera = nullptr; }
    // Effects of skills that stick to the screen.
    void AddCameraSkill(const std::string& key);
    void ShowCameraSkill(const std::string& key, AIModule& hero, const std::shared_ptr<SkillData>& skill,
                         int prograssIndex);

    // Aggro, whether a fight is going on, and the boss's box (.Aggro.cpp).
    void CombatStart();
    Event<int> OnAggroReduceEvent;  // with the points that every aggro value loses
    Event<> OnAggroUpdateEvent;     // time to choose the main target again
    int Qn_Aggro_Reduce_Rate_Hited() const { return _aggroReduceRateHited; }
    void WaitNoneCombat();
    void RefreshRemainCombatTime();
    void RefreshRemainNoneCombatTime();
    void ForceNoneCombat();
    bool IsCombat() const { return _combat.remaining != 0; }
    bool CombatState() const { return _isCombat; }
    Event<bool> OnCombatStateChangeEvent;
    void WaitDisplayBossBox(AIModule& boss);
    // A little later, if the box still shows this boss.
    void CloseBossBox(AIModule& boss);

    // Monsters (.Monsters.cpp).
    bool MonsterCreate = false;  // a spawner is making its monsters, and sets them up itself
    // Those that spawners have borrowed, also if they still wait.
    Units Monsters() const;
    EventControllerGenPrefab* SpawnerOf(const AIModule& monster) const;
    const std::vector<Ref<EventControllerGenPrefab>>& GenPrefabs() const { return _genPrefabs; }
    // What brings the monsters of a task, or none.
    virtual GenPrefab* GetGenPrefab(const std::string& taskGroup) const;
    bool CanGetMonster(const std::string& tid) const { return _combatPool.UnitCashPool.HasKey(tid); }
    void AddCachMonster(const std::string& tid, const std::string& templateName);
    // Lends a hidden monster. A kind that was not preloaded gives none, unless caching is forced.
    AIModule* GetMonster(const std::string& tid, const std::string& templateName, bool forceCacsh);
    AIModule* GetMonsterEventController(const EventControllerGenData& data, EventControllerGenPrefab& spawner,
                                        bool forceCacsh);
    void RemoveMonster(AIModule& monster);
    // Every unit that dies says so.
    void DeathMonster(AIModule* unit, bool isMonster) const { OnAiDeathEvent.Raise(unit, isMonster); }
    Event<AIModule*, bool> OnAiDeathEvent;
    int GetActiveMonster() const;
    int GetPoolMonsterCount() const;

    // Effects, projectiles and indicators (.Pools.cpp). A key without a template gives none.
    ::CombatPool& CombatPool() { return _combatPool; }
    void ClearCach() { _combatPool.Clear(); }
    void InitializeProjectileCash(const std::string& key);
    ProjectileBase* GetProjectile(const std::string& key);  // hidden
    ProjectileBase* GetProjectile(const std::string& key, const ProjectileLaunch& launch);
    void DisposeProjectileCash(const std::string& key, ProjectileBase& projectile);
    void InitializeOneTimeParticleCache(const std::string& key);
    BuffObject* GetOneTimeParticle(const std::string& key);     // hidden; only of a prepared key
    BuffObject* TryGetOneTimeParticle(const std::string& key);  // prepares the key if need be
    void DisposeOneTimeParticleCache(const std::string& key, BuffObject& particle);
    void InitializeGenParticleCache(const std::string& key);
    GenParticle* GetGenParticle(const std::string& key);
    void DisposeGenParticleCache(const std::string& key, GenParticle& particle);
    void InitializeIndicatorCache(const std::string& key);
    IndicatorObject* GetIndicatorObject(Consts::INDICATOR_TYPE type);
    IndicatorObject* GetIndicatorObject(const std::string& key);
    void DisposeIndicatorObjectCache(const std::string& key, IndicatorObject& indicator);
    // A mark on the ground that fills up until a blow lands there.
    void ShowIndicator(const IndicatorArea& area, float duration);
    void InitializeHitObjectCash(const std::string& key, bool isPlayer);
    void DisplayHitObject(const std::string& key, glm::vec3 position);
    void DisplayNumber(int value, DamageUIType type, glm::vec3 position);

protected:
    // The steps of which the kinds of battles put their beginnings together.
    void SetUpCameraRig();
    void TakeBaseAngle(const Component& camera);
    void FollowHero(const AIModule& hero);
    void SetUpCanvas();
    void InitMapSupport();
    void InitBatchedDisplays();
    void FindEventController();
    void ReadAutoMode();
    static void PrepareSound();
    void CreatCoolTimeData(int count);
    void AddCoolTimeData();
    void PreLoadMonster(bool firstOnly);
    void PreLoadSpawnParticle();
    void FindSpawners();
    void UpdateGlobalSelectModuleChangeTime();

    // None, and an error in the log, when the template or the hero's row is missing.
    static AIModule* CreateUnit(const std::string& templateName, Object* parent = nullptr);
    static AIModule* CreateHero(SarnInfo& record, bool wearsCostume, Object* parent = nullptr);
    static void GiveStats(AIModule& hero, SarnInfo& record);
    static Units Existing(const std::vector<Ref<AIModule>>& units);
    // Who has dealt the most damage; of equal ones the first.
    static AIModule* HardestHitter(const Units& units);

    virtual void CharacterControllerTypeChangeEvent(CharacterControllerType /*type*/) {}
    virtual Routine WaitGround();
    // What the units' bars turn to.
    virtual const Component* BarCamera() const { return _virtualCamera; }

    PlayType _playMode = PlayType::Squad;
    AutoControllState _autoControllMode = AutoControllState::AllAuto;

private:
    // The last skill that was pressed while its hero couldn't act: he staggered, was just arriving or busy
    // with another skill. It starts as soon as he can, if that is soon enough for the player.
    struct KeptPress {
        CharacterState slot{};
        Ref<AIModule> hero;
        float secondsLeft = 0;  // in the hero's time, which a time stop slows at first
        bool wasAutomatic = false;
    };
    struct InputState {
        ControllType holder = ControllType::CanUse;
        ::ControlleCoupler coupler;
        bool isMove = false;
        bool isMoveInput = false;
        OrderedSet<std::string> skillBlockers;
        OrderedSet<CharacterState> ignoredSkills;
        KeptPress keptPress;
    };
    struct TimeScales {
        float scale = 1, heroes = 1, monsters = 1;
        float toReal = 1, toHeroes = 1, toMonsters = 1;
        OrderedSet<std::string> holds;
        bool isPause = false;
    };
    struct TimeStop {
        float points = 0;
        bool wasReady = false;  // what listeners were told last
        bool isActive = false;
        bool isFirstFrame = false;
        bool areHeroesFree = false;
        float clock = 0;
        Ref<AvoidSpace> space;
    };
    struct Aim {
        bool isActive = false;
        AimRequest request;
        float clock = 0;
        float prograss = 0;
        glm::vec3 direction{0};  // as the camera sees it
        Ref<NavigationArrow> arrow;
        bool isKeyHeld = false;  // the one whose release fires
    };
    struct Dim {
        bool isSkillDim = false;
        float level = 1;  // 1 is bright
        float holdLeft = 0;
        bool isHeld = false;  // darkening or dark
        RoutineSlot routine;
    };
    struct CameraState {
        glm::vec3 pivotAngle{0};
        glm::vec3 baseAngle{0};
        float baseDistance = 18.74f;
        bool hasFollowed = false;
        RoutineSlot change;
        ::CameraShakeCommander shake;
        OrderedMap<std::string, Ref<CameraSkill>> skills;
    };
    struct Countdown {
        int remaining = 0;  // seconds
        RoutineSlot routine;
    };

    Routine WaitNextFrame(std::function<void()> callback);
    bool IsBringingIn() const;  // the player aims with a hero who waits beside the field
    Object* CreateBeside(const std::string& key) const;
    Object* TakeCameras() const;
    static std::optional<PlayType> SelectedTeamType();
    void Unselect(AIModule& hero);
    InputEventData SkillBinding(CharacterState input);
    void KeepPress(CharacterState slot);
    std::optional<CharacterState> TakeKeptPress();
    ::ControlleCoupler::SkillEvents KeyBindings(const ControllerData& keys, bool isPad);
    void OnMove();
    void SwapByRightStick();
    const KeyCodeGroup* LinkKeys(int index) const;
    const KeyCodeGroup* SkillKeys(CharacterState state) const;
    bool IsTimeHeld() const { return !_time.holds.empty(); }
    static void SetEngineTime(float scale);
    void TimeSacleEventCheck();
    void UpdateTheWorld();
    void SetFreeSkills(bool free);
    void ShowSkillCosts() const;
    void StartAim(AimRequest request, float heroSpeed);
    void UpdateAim();
    glm::quat ToWorld(glm::vec3 aim) const;
    const KeyCodeGroup* AimKeys() const;
    void ShowHoldSlider(bool shown, float share = 0) const;
    void SetDim(float level);
    void SetSkillDim(bool dim);
    Routine DimRoutine();
    Routine BackOffCamera();
    Routine EaseCameraBack();
    Routine AggroRoutine(int reduceRate, float reduceInterval, float updateInterval);
    Routine CombatCountdown();
    void SetCombatState(bool isCombat);
    bool IsBossBoxTimed(const AIModule* boss) const;
    Routine BossBoxCountdown();
    Routine CloseBossBoxLater(Ref<AIModule> boss);
    void HideBossBox();
    int GetMaxGenCount(const std::string& tid) const;
    void RegisterMonster(const std::string& tid, const std::string& templateName, int copies);
    void CountMonsters(int change);
    // A hidden copy of a template, for a pool to make its copies from.
    Object* MakeOrigin(const std::string& key);
    template <class T>
    void Prepare(MultiObjectPool<std::string, T>& pool, const std::string& key, const std::string& asset,
                 int copies);

    mutable std::shared_ptr<const ::CombatOptionObject> _combatOptionObject;
    Ref<::EventController> _eventController;
    Ref<::CombatMapSupport> _combatMapSupport;
    Ref<::UIBossScene> _uiBossScene;
    Ref<MapInfoUI> _mapInfoUI;
    Ref<BRG_DamageUI> _bRG_DamageUI;
    Ref<BRG_HitUI> _bRG_HitUI;
    OrderedMap<const DisplayUI*, Ref<DisplayUI>> _displayUIs;
    Event<> _lateEvent;
    bool _isHandedOver = false;

    Ref<AIModule> _selectModule;
    Ref<AIModule> _nextModule;
    CharacterControllerType _characterControllerType = CharacterControllerType::Normal;
    std::deque<SwapCoolTime> _swapCoolTimes;  // by the hero's index

    InputState _input;
    TimeScales _time;
    TimeStop _theWorld;
    Aim _aim;
    Dim _dim;
    CameraState _camera;

    int _aggroReduceRateHited = 0;
    bool _isCombat = false;
    Countdown _combat;
    RoutineSlot _bossBox;

    ::CombatPool _combatPool;
    std::vector<Ref<EventControllerGenPrefab>> _genPrefabs;
    OrderedSet<int> _lentMonsters;  // the ids of all that are out, with a spawner or without
    Ref<Object> _origins;
    Ref<Object> _anyPoolParent;
    Ref<Object> _monsterPoolParent;
};
