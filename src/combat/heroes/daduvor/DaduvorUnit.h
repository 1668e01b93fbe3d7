#pragma once

#include "combat/heroes/mechanics/NoCastUnit.h"

class DaduvorActiveA;

// Daduvor conjures a blade for each blow of her normal attack, and each step that lands adds to the stacks of
// her passive. Her active A calls up orbs and switches their mode. Her special opens a gate for a beam, which
// is a far larger one once she has enough stacks. Both fire without a cast.
class DaduvorUnit final : public NoCastUnit {
public:
    // For her orbs: the ring has touched an enemy, and the core strikes.
    void ActiveANormalDamage(AIModule& unit, AIFindType findType, glm::vec3 position);
    void ActiveAFocusDamage(glm::vec3 position);

    void SkillRandomSelect() override;
    void CustomUnitEvent(const std::string& arg) override;
    void StrikerShowEvent() override { Play("ANI_CH_daduvor_01_skill_special_01"); }
    using NoCastUnit::AnimationAttackActiveEvent;
    int AnimationAttackActiveEvent(std::string_view hitKey, const AttackEvent& event) override;
    void OnDisabled() override;

    OPTIONAL_FIELDS(DaduvorUnit, _activeAObj, _leftW, _rightW, _activeAMaxWaitTime)

private:
    void PassiveInit() override;
    void ReadSpecial();
    void StatDeathEvent() override;
    glm::quat Rot(CharacterState slot) const override;
    void NoCastSkillActive(CharacterState slot, SkillData& skill) override;
    void CallOrbs(SkillData& skill);
    // 1 for the large beam.
    int ChargeSpecial(const SkillData& skill) const;

    void DaduvorStateChange(CharacterState from, CharacterState to);
    Routine FadeWeapon(Ref<Renderer> weapon, bool appears);
    void ForceWStop();

    Ref<DaduvorActiveA> _activeAObj;
    Ref<Renderer> _leftW, _rightW;  // their material is opaque from an `_Alpha` of 0.1 on
    float _activeAMaxWaitTime = 2;  // after any press of active A the computer leaves it alone for so long

    std::shared_ptr<BaseCustomBuff> _passiveBuff;
    float maxTime = 0;
    float normalLoopCount = 0;
    float focusLoopCount = 0;
    float focusDamageDelay = 0;
    int specialLevelCount = 0;   // the stacks that the large beam needs
    float specialAddDamage = 0;  // for each stack

    RoutineSlot _leftCoroutine, _rightCoroutine;
    RoutineSlot _activeAWait;
};
