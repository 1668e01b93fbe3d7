#pragma once

#include "combat/skills/CustomSkill.h"
#include "combat/skills/SkillChagneInput.h"
#include "combat/units/AIModule.h"
#include "combat/units/UnitSounds.h"
#include "combat/visuals/IndicatorLease.h"
#include "engine/animation/Curve.h"

#include <map>

class ParticleEffect;
class ProjectileBase;
class Renderer;
class SarnInfo;
struct SkillPrograssHitIndex;
struct Skill_TableData;

// A unit that uses skills: it keeps them, decides which may start, plays their animations and sounds, and
// deals their hits. That is all a drone or a trap of the stage needs. It can't walk, think or be hurt, and
// whatever it asks of those things comes to nothing unless it is an AIUnit.
//
// Where heroes differ from the usual way in a step or two, that step is a small operation of its own here.
class AISkillUser : public AIModule {
public:
    using AIModule::GetSkillData;
    SkillData* GetSkillData(std::string_view name) const override;
    void SkillAdd(CharacterState slot, const std::string& skillName, int weight, int limit,
                  Consts::SKILL_ARG arg) override;
    void SkillRemove(CharacterState slot) override;
    void NextNormalSelect() override;
    CharacterState SelectSkillState(CharacterState input) const override;
    void NextSkillState(CharacterState input) override;
    CustomSkill* TryGetCustomSkill(std::string_view key) const override;
    CustomSkillCollider* TryGetCustomSkillColliderSkill(std::string_view key) const override;
    void AddCustomSkillCollider(const std::string& key, CustomSkillCollider& collider);
    void CustomSkillStop() override;
    // Whether the player can have time nearly stand still while he aims this skill.
    virtual bool CanAimInSlowMotion(CharacterState slot) const { return !IsNoCast(slot); }
    // The sum of the weights of the skills that can be used now.
    int TotalWeight() const;

    bool SkillButtonInputDown(CharacterState slot, bool force = false, bool fromAuto = false) override;
    void SkillButtonInputUp(CharacterState slot) override;
    void SkillSelectAndActive(CharacterState slot, bool force) override;
    void SkillActive(CharacterState slot, bool stateChange) override;
    bool Combo() const override;
    void SetCombo(bool combo) override;
    void Recycle() override;
    void GlobalCoolTimeCheck() override;
    void OnPreCoolTimeEventActive() override;

    void SkillAnimationExitEvent(int prograss, bool end) override;
    void SkillAnimationSoftExitEvent(SkillData& skill, int prograss, bool end) override;
    void ForceDisposeSkill(bool coolTime, bool force) override;

    int AnimationAttackActiveEvent(std::string_view hitKey, const AttackEvent& event) override;
    int AnimationAttackActiveEvent(SkillData& skill, int prograssIndex, int hitIndex,
                                   const AttackEvent& event) override;
    void IndicatorActive(std::string_view hitKey, int key, int index, glm::vec2 window,
                         int linkIndex) override;
    void IndicatorUpdate(int key, float time) override;
    void IndicatorOff(int key, std::optional<int> index = {}) override;
    void IndicatorAllOff() override;

    bool FriendlyTribeCheck(const AIModule& other, bool thisCheck) const override;
    bool AttackTribeCheck(const AIModule& other, bool thisCheck) const override;
    std::vector<AIModule*> CheckOnHit(const HitQuery& query) override;
    std::vector<Collider*> CheckOnHitNoTribe(const HitQuery& query) override;
    void ApplySkill(const Hit& hit) override;
    void HitToOther(const Hit& hit) override;
    void HitCheck(const HitReport& report) override;
    void HitLagActive(float seconds) override;
    void HitLagEnd() override;
    bool IsHitLag() const override { return _hitLagCoroutine.Running(); }
    // Ends the lag without its event.
    void StopHitLag() { _hitLagCoroutine.Stop(); }

    void Play(std::string_view key, float normalize = 0) override;
    void PlayLayer(std::string_view key, int layer, float normalize = 0) override;
    void CrossFade(std::string_view key, float fade, float normalize = 0, bool containCheck = false) override;
    void CrossFadeFixedTime(std::string_view key, float fade, float normalize = 0) override;
    bool IsLastPlayAnimation(std::string_view key) const override { return key == _lastPlayAnimation; }
    void AnimationStop();
    void ForceChangeToIdle() override;
    float GetFloat(std::string_view key) const override;
    void SetFloat(std::string_view key, float value, bool force = false) override;
    void SetBool(std::string_view key, bool value) override;
    void SetInt(std::string_view key, int value) override;
    void AnimationKeyEventReciverCustomClipObjectOff() override;
    void SetCameraPivot(CameraPivot pivot);

    void SetEnableAudioListener(bool enable) override;
    std::shared_ptr<AudioClip> GetHitAudioClip(const std::string& key) const override;
    void PlayHitSound(const std::shared_ptr<AudioClip>& clip) override;
    void PlayCustomAudio(const std::string& audioKey) override;
    void PlaySpawnSound() override;
    void PlayLinkSound() override;
    void PlayFootSound() override;
    void PlayForceFootSound() override;
    void PlayCustomSound(std::string_view hitKey) override;
    void PlayAttackSound(std::string_view hitKey) override;
    void PlayVoiceSound(std::string_view hitKey) override;
    void PlayVoiceSound(const SkillData& skill, int step);
    void PlayFirstSound(const SkillData& skill);

    void Dissolve(bool on, float speed, std::function<void()> endEvent = {}) override;
    void ForceStopDissolve(bool on = true) override;
    void SetSuperArmourColor(float value) override;
    void UseShadow(bool use) override;

    OPTIONAL_FIELDS(AISkillUser, _skillChangeInputDic, _globalCoolTime, _spawnSoundString, _deathSoundString,
                    _dissolveOnCurve)

protected:
    // Where a kind of unit departs from the usual rules of starting a skill.
    struct SelectionRules {
        bool coolingRefusesStart = false;  // also with no skill running, one that cools down can't start
        bool forceNeedsStack = true;  // otherwise a forced request without a stack is taken as a plain one
        bool dashInterrupts = true;
        bool dashInterruptsInHitLag = true;
        bool asksComboInput = true;  // ComboInputEvent may take a press during another skill
        // Under SkillCancelState::HitLag only a skill that cools down needs the unit to be in hit lag, and
        // then it may start.
        bool hitLagOnlyForCooling = false;
    };
    // Where a projectile starts, and how large.
    struct Muzzle {
        HitOrigin place;
        glm::vec3 scale{1};
    };
    // A hit key, resolved.
    struct AnimationEventData {
        const SkillPrograssHitIndex* index;
        SkillData* skill;
    };

    virtual void SkillInit();
    virtual void SkillInitFromTable();
    bool AddSkillFromTable(CharacterState slot, const std::string& key, int weight, int limit,
                           Consts::SKILL_ARG arg);
    virtual void CustomSkillInit(CharacterState slot, const std::string& key);
    virtual CustomSkill::Owner CustomSkillOwner() const { return CustomSkill::Owner::Unit; }
    void CustomSkillStart(std::string_view key);
    virtual bool OnNormalSkillChangeEvent(CharacterState last, CharacterState current);
    virtual void SkillDeathEvent() {}
    virtual void SkillDestroy();
    // What the player has chosen for a step in place of its row's action type, if anything.
    std::optional<Consts::SKILL_ACTION_TYPE> CustomeActionType(CharacterState slot, int step) const;

    // Whether its state and its buffs let it hear the button of the slot.
    bool TakesPress(CharacterState slot) const;
    // Ends an aim whose skill won't follow, since the unit falls, reels or starts something else.
    void DropAim() const;
    // The steps of SkillSelectAndActive.
    virtual bool Skill6Check(CharacterState slot, const SkillData* skill, bool& isSwapSkill);
    virtual bool CustomCheck(CharacterState /*slot*/) { return true; }
    virtual bool SkillDPCheck(const SkillData* skill, bool isSwapSkill);
    // Whether the slot fires without a cast, beside whatever the unit does.
    virtual bool IsNoCast(CharacterState /*slot*/) const { return false; }
    // Another slot is pressed during a skill; true takes the press.
    virtual bool ComboInputEvent(CharacterState /*slot*/) { return false; }
    virtual void SameSkillInput(CharacterState /*slot*/) {}
    // A dash will start; the running skill, if there is one, isn't cut off yet.
    virtual void OnDashAccepted(bool /*force*/) {}
    virtual void AllWithMoveSame(bool force, SkillData& skill);
    virtual void SkillFire(CharacterState slot, bool stateChange);

    // The steps of playing one step of a skill.
    virtual void SkillStateChangeEvent(CharacterState slot);
    virtual void StartSkillStep(CharacterState slot, SkillData& skill, const Skill_TableData& row);
    virtual const Skill_TableData& SetStrikerSkill(SkillData& skill, const Skill_TableData& row);
    virtual void SkillCrossFade(CharacterState slot, float costDp, const Skill_TableData& row, int prograss);
    virtual void DashStart(CharacterState /*slot*/) {}
    // The first step costs DP and charges the time stop.
    virtual void PayForStep(CharacterState slot, float costDp, const Skill_TableData& row, int prograss);
    virtual void SkillDpChange(CharacterState slot, float costDp, int prograss);
    // The state of the animator for a step: the row's id.
    virtual std::string StepAnimation(SkillData& skill, const Skill_TableData& row);
    Routine GlobalCoolTimeProcess();

    // The steps of leaving one. CloseStep ends the skill or moves it on, and says whether the unit is free.
    virtual bool CloseStep(SkillData& skill, int prograss, bool end);
    virtual void OnSkillLeft() {}
    virtual void ForceDisposeSkillEvent() {}
    // Makes room for the same skill to start again.
    void ForceDisposeSkillOnlySame();
    // No skill is active any more. Says whether the unit lives, and so is idle now.
    bool LeaveSkill();

    std::optional<AnimationEventData> GetAnimationEventData(std::string_view hitKey) const;
    // The turn that a projectile of the slot starts with.
    virtual glm::quat Rot(CharacterState slot) const;
    // The template of a hit's projectile; empty for a direct hit.
    virtual const std::string& ProjectileKey(const SkillData& skill, const Skill_Hit_TableData& hit) const;
    // Where a projectile starts when neither its row nor the model has a place for it.
    virtual Muzzle UsualMuzzle(const SkillData& skill, const Skill_Hit_TableData& hit) const;
    // The point that a projectile is sent to: the unit's target, or else straight ahead.
    glm::vec3 ShotTarget(const HitOrigin& muzzle, float distance) const;
    virtual void OnProjectileShot(ProjectileBase& /*projectile*/) {}
    virtual void Summon(const std::string& /*key*/, const Skill_TableData& /*row*/,
                        const Skill_Hit_TableData& /*hit*/) {}

    // The steps of ApplySkill.
    virtual float GetLastSkillMutiply(const SkillData& skill, int prograssIndex, int hitIndex);
    virtual float GetLocalMultiply(SkillData& /*skill*/, AIModule& /*target*/) { return _cacheMultiply; }
    // The local multiplier, raised in PvP against a target of a higher level.
    virtual float HitMultiplier(const Hit& hit);
    virtual bool ShakesCamera() const { return true; }
    // Whether a damaging hit lands.
    virtual bool DamageActiveCheck(const Hit& /*hit*/, bool /*avoidCheck*/) { return true; }
    virtual bool NeedBuffCheck(bool needBuff) { return needBuff; }
    virtual void ApplySkillAddBuff(const Hit& hit, const Skill_Hit_TableData& row);
    // The steps of HitCheck.
    virtual void ChargeForHit(const Skill_TableData& step, const Skill_Hit_TableData& row);
    virtual void Hited(const HitReport& report, const Skill_Hit_TableData& row);
    Routine HitLagIEnumerator(float seconds);

    virtual void AnimationInit();
    virtual void LateAnimationInit();

    virtual void AudioInit();
    // For a skill that is added later.
    void SoundInit(const SkillData& skill) { _sounds.AddSkill(skill, GetPlayState() != PlayState::Player); }
    void PlayDeathAudio();
    virtual void AudioPreDestroy();

    virtual void EffectInit();
    // The figure and the meshes that it shows from the start.
    const std::vector<Ref<Renderer>>& Renderers() const { return _renderers; }
    void EffectOff();
    void AllMeshEnable();
    // Starts the flash of a hit, or starts it over.
    void HitFlash();
    void SetHitLerpValue(float value);
    void SetDissolveValue(float value);
    virtual void UpdateSimulationSpeed(float timeScale);

    SelectionRules _selectionRules;
    float _stepFade = 0.05f;  // of the animation into a step
    OrderedMap<std::string, CharacterState> _skillInventoryConvertKey;
    OrderedMap<CharacterState, SkillChagneInput> _skillChangeInputDic;
    OrderedMap<std::string, std::shared_ptr<CustomSkill>> _customSkillDic;
    OrderedMap<std::string, Ref<CustomSkillCollider>> _customSkillColliderDic;
    int _selectNormalIndex = 0;
    bool _combo = false;
    float _globalCoolTime = 1;  // the pause that the computer makes between two skills
    float _currentGlobalTime = 0;
    RoutineSlot _globalCoolTimeProcess;
    Event<> _onPreCoolTimeEvent;
    glm::vec3 _skillEnterPoint{0};  // where the running step was aimed
    float _cacheMultiply = 0;       // of the hit that is being applied
    RoutineSlot _hitLagCoroutine;

    std::string _lastPlayAnimation;
    std::string _spawnSoundString, _deathSoundString;
    Curve _dissolveOnCurve = Curve::Linear();

private:
    // A mark on the ground, and the part of its state in which it fills.
    struct ShownIndicator {
        IndicatorLease object;
        glm::vec2 window;
    };

    void CustomeKeyInit();
    void PreloadHits(const SkillData& skill) const;
    bool CanInterrupt(SkillData& skill);
    void StartFirstSkill(SkillData& skill);
    void InterruptByDash(SkillData& dash, bool force);
    void InterruptBySkill(SkillData& skill, bool force);
    void PressAgain(SkillData& skill, bool force);
    void StartAim(CharacterState slot, SkillData& skill, const Skill_TableData& row);
    void Shoot(SkillData& skill, int prograssIndex, int hitIndex, int eventIndex);
    Muzzle MuzzleOf(const SkillData& skill, const Skill_Hit_TableData& hit) const;
    void SetOnRenderers(std::string_view name, float value) const;
    void ShowRenderers(bool shown) const;
    Routine HitEffectIEnumerator();
    Routine DissolveIEnumerator(bool on, float speed);

    std::shared_ptr<SarnInfo> _ownedHero;  // the player's record of it, with his choices of how to aim
    // By the state that shows them and the number of their event.
    std::map<std::pair<int, int>, ShownIndicator> _indicatorObject;
    UnitSounds _sounds;
    std::vector<Ref<Renderer>> _renderers;
    std::vector<std::pair<Ref<ParticleEffect>, float>> _particleSystems;  // with their speeds at scale 1
    RoutineSlot _hitEffect;
    RoutineSlot _dissolceCoroutine;
    std::function<void()> _endEvent;
};
