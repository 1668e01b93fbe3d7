#pragma once

#include "combat/skills/SkillUseData.h"
#include "combat/units/AIFindType.h"
#include "core/consts/Combat.h"
#include "engine/base/Event.h"
#include "engine/object/Routine.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include <functional>
#include <limits>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

class AIModule;
class Collider;
class SkillInfo;
struct SkillAudioPack;
struct Skill_Hit_TableData;
struct Skill_TableData;
enum class CharacterState : std::int32_t;

// A skill waits in PlayEnd for its cooldown, and in CoolTimeEnd for its animation.
ENUM(SkillState, Ready = 0, Play = 1, PlayEnd = 3, CoolTimeEnd = 4)

// One skill in one slot of a unit: its steps, where its combo stands, its cooldown and stacks, and whom its
// hits reach. It never moves the unit or plays anything; the unit tells it what happens. Its timers run on
// the battle, in the unit's time, so that they go on while the unit is hidden.
//
// It is always held by a shared pointer: a projectile keeps the skill that fired it.
class SkillData : public Referable, public std::enable_shared_from_this<SkillData> {
public:
    // Which hits a SkillCustomData is for: that of the first hit for all of them, that of each step's first
    // hit for the step, or each for its own.
    ENUM_IN_CLASS(SkillCustomSelectType, None, All, Prograss, Hit)
    // Charge scales the hit's volume; Override replaces it.
    ENUM_IN_CLASS(SkillCustomType, None, Charge, Override)

    // What a hero changes about one hit.
    struct SkillCustomData {
        SkillCustomType CustomType = SkillCustomType::None;
        glm::vec3 Center{1};
        glm::vec3 Box{1};
        float Damage = 1;
        float Scale = 1;
        glm::quat Rotation{0, 0, 0, 0};  // all zeros: not given
    };

    // One hit at one place.
    struct Strike {
        const Skill_Hit_TableData* hit = nullptr;
        int prograssIndex = 0;
        int hitIndex = 0;
        int eventIndex = -1;  // of the animation event; it finds the turn of the hit's indicator
        bool isProjectile = false;
        glm::vec3 position{0};
        glm::quat rotation{1, 0, 0, 0};
    };
    // Where a hit lands, and all that stands there.
    struct Volume {
        std::vector<Collider*> colliders;
        glm::vec3 center{0};
        glm::quat rotation{1, 0, 0, 0};
    };
    using OnStruck = std::function<void(AIModule&, AIFindType)>;
    // Who is struck among the colliders of a volume, and what happens to each at once.
    struct Filter {
        AIModule* ignore = nullptr;
        OnStruck callback;
        bool angleCheck = true;  // whether the hit's sector and inner radius count
        // In PvP battles the sides alone say who is an enemy, unless the tribes are asked too.
        bool tribeCheckInPvp = false;
    };
    // A unit stands here once for each of its colliders that was struck.
    struct Targets {
        std::vector<AIModule*> units;
        std::vector<AIFindType> findTypes;
    };

    // A name that the tables don't know is reported and gives a skill without steps.
    SkillData(std::string skillName, int weight, int uselimit, CharacterState slot, AIModule* master);
    ~SkillData();
    SkillData(const SkillData&) = delete;
    SkillData& operator=(const SkillData&) = delete;
    // The same skill for another unit, with its stacks, cooldown and listeners.
    std::shared_ptr<SkillData> NewSkillData(AIModule* master) const;

    CharacterState Slot;
    Ref<AIModule> Master;
    int Weight;    // in the computer's choice
    int Uselimit;  // 0: no limit
    ::SkillUseData SkillUseData;

    // The id of its first step.
    const std::string& SkillName() const { return _skillName; }
    void SetSkillName(std::string skillName);
    const std::string& SkillGroupName() const { return _skillGroupName; }
    bool HasTable() const;
    const std::shared_ptr<SkillInfo>& GetSkillInfo() const { return _skillInfo; }
    bool Combo() const { return _combo; }
    // A special skill has a panel that shows when it starts.
    bool HasPanel() const { return _hasPanel; }

    // Steps. A row that the skill doesn't have is none.
    int PrograssIndex = 0;
    int SkillGroupCount() const;
    bool FirstCombo() const { return PrograssIndex == 0; }
    bool LastCombo() const { return PrograssIndex >= SkillGroupCount() - 1; }
    const Skill_TableData* GetSkillTableData(int step) const;
    const Skill_TableData* CurrnetSkillTalbeData() const { return GetSkillTableData(PrograssIndex); }
    const Skill_TableData* NextSkillTalbeData() const;
    const Skill_Hit_TableData* GetSkillHitTableData(int step, int hit) const;
    std::optional<std::string> GetSkillName(int step) const;
    // After the last step comes the first again.
    std::string GetSkillNameLoop(int step) const;
    float AttackRange() const;
    // Whether the combo ends with a step, or with the current one. Asking uses ForceEnd up.
    bool PrograssEndCheck(int step);
    bool PrograssEndCheck();
    bool ForceEnd = false;

    // What the playing step allows; the unit and its animator's states set it.
    bool IsAniPlay = false;
    bool IsMoveControl = true;
    float IsMoveControlValue = 0;
    bool IsRotationControl = true;
    std::string PreChargeKey;  // behind the names of the states while a charged variant plays
    bool UseTargetQuaternion = false;
    glm::quat TargetQuaternion{1, 0, 0, 0};

    SkillState State() const { return _state; }
    void SetState(SkillState state);
    // The unit starts a step; the first one, or any that is forced to, spends a stack.
    void SkillActive(bool forceStack);
    // The skill's animation (PlayEnd) or a cycle of its cooldown (CoolTimeEnd) has ended.
    void SkillStateChange(SkillState ended);
    int UseCount() const { return _useCount; }
    void SetUseCount(int count);
    // Ready for a new life of its unit.
    void Reset();
    void UpdateSkillUseState();
    void UpdateUseCountLimit();
    void UpdateNotEnoughDp();

    // What a step costs the unit; a negative step is the current one.
    float GetCostDP(const AIModule& unit, int step = -1) const;
    // `runtimeStatMul` is the unit's bonus for skills of this slot.
    float GetSkillMultiplier(int step, int hit, float runtimeStatMul) const;
    float CusomMultiply = 1;
    // In ten-thousandths. From then on nothing else counts, for any hit.
    void OverrideMultiplier(int value);
    void OverrideMultiplier(int step, int hit, int value);
    SkillCustomSelectType CustomSelectType = SkillCustomSelectType::None;
    const SkillCustomData* GetCustomData(int step, int hit) const;
    SkillCustomData& InitCustomData(int step, int hit);

    // Cooldown, in seconds. One cycle gives one stack back, and cycles follow each other until all are there.
    float MaxCoolTime = 0;
    float CurrentCoolTime = 0;
    bool IsCoolTime() const { return CurrentCoolTime > 0; }
    float CoolTimeWeight() const { return MaxCoolTime > 0 ? CurrentCoolTime / MaxCoolTime : 0; }
    bool HasStack() const { return SkillUseData.LocalStack() > 0; }
    bool IsStackSkill() const { return SkillUseData.MaxStack() > 1; }
    void UpdateMaxCoolTime();
    static constexpr float FullTime = -1;
    // A cooldown that runs already goes on as it is. Callbacks run after every cycle, and once more when the
    // cooldown is stopped.
    void StartCoolTimePrecess(float startCoolTime = FullTime, std::function<void()> callBack = {});
    void StopCoolTimePrecess();
    // Spends a stack without playing anything; the first cycle may be a share of the full one.
    void CoolTimeOnly(std::function<void()> callBack = {}) { CoolTimeOnly(FullTime, std::move(callBack)); }
    void CoolTimeOnly(float coolTimePercent, std::function<void()> callBack);
    void CoolTimeDiscount(float fraction) { CoolTimeFixValueDiscound(MaxCoolTime * fraction); }
    void CoolTimeFixValueDiscound(float seconds);
    // Gives all stacks back at once.
    void CoolTimeClear();
    Event<> OnSkillCoolTimeStartEvent;
    Event<float, float> OnSkillCoolTimeChangeEvent;  // what is left, as a share and in seconds
    Event<> OnSkillCoolTimeEndEvent;

    // The window in which the next step can be asked for.
    bool CanComboInput = false;
    bool IsComboTime = false;
    float AddComboTime = 0;
    float GetCurrentComboTime() const { return _currentComboTime; }
    float ComboTimeWeigt() const { return _temMaxComboTime > 0 ? _currentComboTime / _temMaxComboTime : 0; }
    void StartComboTimeCheckCoroutine(float comboTime = FullTime);
    void StopComboTimeCheckCoroutine();
    void ComboButtonInput();
    Event<> OnSkillComboTimeStartEvent;
    Event<float> OnSkillComboTimeChangeEvent;  // the share that has gone
    Event<> OnSkillComboTimeEndEvent;

    // Raised by heroes when the skill's own mode goes on and off.
    Event<> CustomSkillOnEvent;
    Event<> CustomSkillOffEvent;

    // Whom a hit strikes; the filter's callback runs for each as it is found.
    Targets AttackResults(AIModule& attacker, const Strike& strike, const Filter& filter) const;
    // The volume alone, with friend and foe; none for a hit that is for nobody.
    std::optional<Volume> AttackResultsNoTribe(AIModule& attacker, const Strike& strike) const;
    // For colliders that the caller has gathered itself.
    static Targets TribeAndAngleCheck(Consts::APPLY_TARGET target, AIModule& attacker,
                                      const Skill_Hit_TableData& hit, const Volume& volume,
                                      const Filter& filter);
    // The height of `center` counts from the floor.
    static bool CircleAngleCheck(const Collider& collider, const Skill_Hit_TableData& hit, glm::quat rotation,
                                 glm::vec3 center);
    // The turn that an indicator showed, by the hit's id and the index of the event that strikes.
    std::map<std::pair<std::string, int>, glm::quat> IndicatorRotationDic;

    // One for each step; none for a step without sounds.
    std::span<const SkillAudioPack* const> SkillAudioPacks() const { return _skillAudioPacks; }
    // Sounds, each one by chance; empty when there is none.
    std::string HitAudioKey(int step, int hit) const;
    std::string HitAudioKey(int hit) const { return HitAudioKey(PrograssIndex, hit); }
    std::string GetAttackSound(int hit) const;
    std::string GetCustomSound() const;

private:
    using StepAndHit = std::pair<int, int>;

    const SkillAudioPack* AudioPack(int step) const;
    Routine CoolTimeProcess(float startCoolTime);
    void EndCoolTimeCycle();
    Routine ComboTimeCheck(float comboTime);
    glm::quat ColliderRotation(const Strike& strike) const;

    std::string _skillName;
    std::string _skillGroupName;
    std::shared_ptr<SkillInfo> _skillInfo;
    std::vector<const SkillAudioPack*> _skillAudioPacks;
    bool _combo = false;
    bool _hasPanel = false;
    bool _endMode = false;  // the cooldown starts when the skill ends

    SkillState _state = SkillState::Ready;
    int _useCount = 0;

    std::optional<float> _overrideMultiply;
    std::map<StepAndHit, float> _overrideMultiplyDic;
    std::map<StepAndHit, SkillCustomData> _customSelect;

    RoutineSlot _coolTimeCheckCoroutine;
    Event<> _coolTimeCheckCallback;
    RoutineSlot _comboTimeCheckCoroutine;
    float _currentComboTime = 0;
    float _temMaxComboTime = std::numeric_limits<float>::max();
};
