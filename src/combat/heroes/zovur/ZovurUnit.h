#pragma once

#include "combat/heroes/mechanics/PressSkillUnit.h"
#include "combat/units/ScopedCounts.h"

// Zovur's active A is a flurry that is held. Each hit that lands makes it faster, up to a number of hits, and
// a buff guards her meanwhile, best in the first half second. Awakened, she also stands firm against the
// first blow. Her hits wake her passive.
class ZovurUnit final : public PressSkillUnit {
public:
    using PressSkillUnit::AnimationAttackActiveEvent;
    int AnimationAttackActiveEvent(SkillData& skill, int prograssIndex, int hitIndex,
                                   const AttackEvent& event) override;
    void HitToOther(const Hit& hit) override;
    void CustomUnitEvent(const std::string& arg) override;
    void OnDisabled() override;
    void ActiveABuffOff();

    OPTIONAL_FIELDS(ZovurUnit, _activeAParticle)
    OPERATIONS(ZovurUnit, ActiveABuffOff)

private:
    void PassiveInit() override;
    void WidenFlurry(const HitArgs& args);
    void SkillStateChangeEvent(CharacterState slot) override;
    void Hited(const HitReport& report, const Skill_Hit_TableData& row) override;
    float HitFromOtherActive(const Hit& hit) override;
    Routine WaitEnd();
    void EndFlurry();
    void StopFlurryParticles() const;
    void SetGuard(float rate);
    void SetFlurrySpeed(float speed);

    Ref<Object> _activeAParticle;
    std::shared_ptr<BaseCustomBuff> _passiveBuff;
    const Buff_TableData* _buffTableData = nullptr;
    float _avtiveATime = 5;
    float _activeAAddSpeed = 0.075f;
    int _maxCount = 30;

    Ref<Buff> _activeABuff;
    float _activeASpeed = 1;
    int _localCount = 0;  // hits of this flurry
    std::optional<ScopedSuperArmor> _awakenSuperArmor;
    int _awakenSuperArmorCount = 0;  // blows taken in it
    RoutineSlot _flurry, _aiMove;
};
