#pragma once

#include "combat/heroes/kit/HeroUnit.h"
#include "combat/heroes/summer_reruz/SurfEffects.h"

// Reruz in summer. Her hits fill a gauge; once it is full she is stronger and makes all bleed whom she
// strikes, until it has drained. Her active A strikes for as long as it is held, and her active B is a ride
// on her board that the player steers. The animator's "Custom" is on while either lasts.
class SummerReruzUnit final : public HeroUnit {
public:
    SummerReruzUnit();

    float CurPassiveValue() const { return _curPassiveValue; }
    bool IsPassiveOn() const { return _isPassiveOn; }
    // A gauge that becomes full starts her passive state.
    void SetPassiveStack(float value);
    void AddPassiveStack(float value) { SetPassiveStack(_curPassiveValue + value); }
    void RemovePassiveStack(float value) { SetPassiveStack(_curPassiveValue - value); }
    bool IsSurfing() const { return _surfingState; }

    void OnSelectEvent() override;
    void CustomUnitEvent(const std::string& arg) override;
    void SkillActive(CharacterState slot, bool stateChange) override;
    void SkillAnimationSoftExitEvent(SkillData& skill, int prograss, bool end) override;
    bool SetAutoTarget(CharacterState slot) override;
    std::vector<AIModule*> CheckOnHit(const HitQuery& query) override;
    void ApplySkill(const Hit& hit) override;
    void HitCheck(const HitReport& report) override;
    void UpdateVelocity(glm::vec3& velocity, float seconds) override;
    void ToAerial(glm::vec3 force, float baseTime = 0) override;
    void ToStiffness(glm::vec3 force, float baseTime, float addTime = 0) override;
    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(SummerReruzUnit, _skillBPoolCreateCount, _surfingRotSpeed, _skillBAiUseTerm)
    OPTIONAL_FIELDS(SummerReruzUnit, _activeBLoopParticle, _normalHoldParticle, _normalEndParticle,
                    _activeAHoldParticle, _activeAEndParticle, _activeBTempParticle, _activeBHoldParticle,
                    _activeBEndParticle)

private:
    static constexpr float DamageTerm = 1.0f / 6;  // between two ticks of the hold or the ride

    void PassiveInit() override;
    bool CustomCheck(CharacterState slot) override;
    bool MayDraw(CharacterState slot, bool attacksToo) const override;
    bool ShakesCamera() const override { return Focurs() || IsBoss(); }
    float GetRotationSpeed() const override;
    bool StateChangerCharacterStateChangeChack(CharacterState from, CharacterState to) override;

    void SetAddHitPoint();
    void PassiveOn();
    Routine PassiveOnCo();
    void ShowPassiveState();
    void StartSpecial();

    void StartSkillA();
    Routine SkillACo();
    void SkillAHoldEnd();

    void SurfingStateStart();
    Routine SurfingStateCo();
    Routine SuffingButtonUpEndCo();
    void SurfingEnd();
    Routine SkillBAiUseTermCo();
    // She is still getting onto her board.
    bool IsMounting() const;
    void SurfingEffectActive();

    // Deals the first hit of the skill's current step so many times.
    void Tick(CharacterState slot, int count, int eventIndex);
    void EndHoldParticle(CharacterState slot, bool playEndParticle);

    int _skillBPoolCreateCount = 15;
    float _surfingRotSpeed = 200;  // degrees a second
    float _skillBAiUseTerm = 8;    // seconds after a ride in which the computer starts no other
    Ref<SummerReruzSkillBLoopEffect> _activeBLoopParticle;
    Ref<ParticleEffect> _normalHoldParticle, _normalEndParticle;
    Ref<ParticleEffect> _activeAHoldParticle, _activeAEndParticle;
    Ref<ParticleEffect> _activeBTempParticle, _activeBEndParticle;
    Ref<SummerReruzSharkEffect> _activeBHoldParticle;

    // From her rows, for her breakthrough.
    float _passiveMaxValue = 100;
    float _passiveDecreasedPerSecond = 10;
    float _passiveGaugeMul = 1;
    OrderedMap<CharacterState, OrderedMap<int, float>> _hitPoints;  // for the gauge, by slot and hit
    float _awaken1SpecialMulValue = 0.3f;
    float _awaken6MulValue = 0.1f;
    float _skillADuring = 1.5f;
    float _surfingDuring = 2.5f, _surfingMinDuring = 0.5f;
    const Buff_TableData* _passiveBuff = nullptr;
    const Buff_TableData* _passiveDebuff = nullptr;

    float _curPassiveValue = 0;
    bool _isPassiveOn = false;
    bool _isSkillAPlay = false;
    bool _skillAAttackOn = false;  // the hold's animation has got to where it strikes
    bool _skillAFullHold = false;
    bool _surfingState = false;
    float _surfingCurDuring = 0;
    HeroPool<SummerReruzSkillBLoopEffect> _activeBLoopParticlePool;
    RoutineSlot _passiveOnCo, _skillACo, _surfingStateCo, _surfingButtonUpCo, _skillBAiUseTermCo;
};
