#pragma once

#include "combat/heroes/kit/HeroPool.h"
#include "combat/heroes/kit/HeroUnit.h"
#include "combat/heroes/summer_zudur/SummerZudurProjectile.h"

// Zudur in summer fights with bubbles, which she keeps herself and lets go for all her skills. One more
// surrounds her: it takes all the harm of one frame, bursts, and is back once she has been left alone for a
// while. Her hits gather stacks for her special, and her active A is a throw that is charged while the
// animator's "Custom" is on.
class SummerZudurUnit final : public HeroUnit {
public:
    Ref<Object> SkillAHandPos;
    float SkillAThrowDistanceValue = 0;  // the share of the farthest throw that she has charged

    // The bubbles leave `from` over the next frames. Each lets `afterProjectile` go when it bursts.
    void ShootBubble(BubbleVolley volley, Object& from, SummerZudurAfterProjectileData afterProjectile = {});
    // What a bubble's flight adds to its damage at most, and after how many seconds.
    float BubbleMulMaxValue() const { return _bubbleMulMaxValue; }
    float BubbleMulMaxDuring() const { return _bubbleMulMaxDuring; }

    int SpecialStack() const { return _specialStack; }
    int MaxUseStack() const { return _maxUseStack; }
    float AwakenSpecialMaxMul() const { return _awakenSpecialMaxMul; }
    // How many steps her stacks have reached; none for a striker.
    int GetSpecialBubbleLevel() const;
    int GetShootBuggleCount(int step) const;
    // Spends the stacks that the step takes, and leaves the rest.
    void RemoveSpecialStack(int step);
    bool IsShieldUp() const { return _isShieldUp; }

    void OnSelectEvent() override;
    void CustomUnitEvent(const std::string& arg) override;
    void SkillActive(CharacterState slot, bool stateChange) override;
    using HeroUnit::AnimationAttackActiveEvent;
    int AnimationAttackActiveEvent(SkillData& skill, int prograssIndex, int hitIndex,
                                   const AttackEvent& event) override;
    void HitCheck(const HitReport& report) override;
    void ToAerial(glm::vec3 force, float baseTime = 0) override;
    void ToStiffness(glm::vec3 force, float baseTime, float addTime = 0) override;
    void UpdateGravityY(float y) override;
    Buff* AddBuff(const BuffRequest& request) override;
    void BuffDamageCheck(const HpChange& change) override;
    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(SummerZudurUnit, _dashSuperArmorDuring, _skillAThrowMaxDistance, _skillAMaxDuring)
    OPTIONAL_FIELDS(SummerZudurUnit, SkillAHandPos, _passiveStartParticle, _passiveLoopParticle,
                    _passiveEndParticle, _actionParticle, _skillAChargeParticle, _skillAChargeEndParticle,
                    _bubbleObjPrefab, _bigBubbleObjPrefab, _particlePoolTr)

private:
    using BubblePool = HeroPool<SummerZudurProjectile>;

    void PassiveInit() override;
    float HitFromOtherActive(const Hit& hit) override;
    bool StateChangerCharacterStateChangeChack(CharacterState from, CharacterState to) override;

    void ReadRows();
    void CreateBubbles(BubblePool& pool, SummerZudurProjectile* prefab, int count);
    Routine BubbleCreateCo(BubbleVolley volley, Ref<Object> from,
                           SummerZudurAfterProjectileData afterProjectile);
    void BlowWithSwing(SkillData& skill, int prograssIndex, int swing);
    void SetSpecialStack(int stacks);
    Routine DashSuperArmorCo();

    // Harm is coming: says whether the shield takes it.
    bool CheckPassiveOn();
    void PassiveActive(bool isOn);
    Routine PassiveOneFrameCo();
    Routine PassiveRecycleCo();

    void SkillAThrowStart();
    Routine SkillAThrowCo();
    void SkillAThrow();
    void SkillAThrowCancel();

    float _dashSuperArmorDuring = 1;
    float _skillAThrowMaxDistance = 1;
    float _skillAMaxDuring = 1;
    Ref<ParticleEffect> _passiveStartParticle, _passiveLoopParticle, _passiveEndParticle;
    Ref<ParticleEffect> _actionParticle, _skillAChargeParticle, _skillAChargeEndParticle;
    Ref<SummerZudurProjectile> _bubbleObjPrefab, _bigBubbleObjPrefab;
    Ref<Object> _particlePoolTr;

    // From her rows.
    std::vector<int> _stepPoint;        // the stacks of each step, rising
    std::vector<int> _specialCountArr;  // the special's bubbles, by the steps reached
    int _maxUseStack = 90;
    float _awakenSpecialMaxMul = 0;
    float _bubbleMulMaxValue = 1.2f, _bubbleMulMaxDuring = 3;
    float _passiveRecycleTerm = 15;

    BubblePool _bubbleObjPool, _bigBubbleObjPool;
    int _specialStack = 0;
    bool _isShieldUp = false;
    bool _isShieldStruck = false;  // in this frame
    float _curPassiveRecycleTerm = 0;
    bool _isCharging = false;
    RoutineSlot _passiveOneFrameCo, _passiveRecycleCo, _dashSuperArmorCo, _skillAThrowCo;
};
