#pragma once

#include "combat/heroes/kit/HeroUnit.h"

// Ravav gathers stacks with the last step of her normal attack, and with breakthroughs also with her skills.
// When they are full, her next active skill costs nothing and spends them. Each active skill also feeds her
// passive buff. Her skills play at speeds of their own.
class RavavUnit final : public HeroUnit {
public:
    int CurrentPassiveStack() const { return _currentPassiveStack; }
    void AddStack(int stack);

    void OnSelectEvent() override;
    // The screen stays dim for as long as her quickened special plays.
    void SpecialGlobalDecalStartCheck(float time) override;
    void AttackSpeedUpdate() override;
    void CustomUnitEvent(const std::string& arg) override;
    bool SkillAnimationEnterEvent(const SkillStep& step) override;

    FIELDS(RavavUnit, _maxPassiveStack)

private:
    void SkillInit() override;
    void PassiveInit() override;
    void SkillDpChange(CharacterState slot, float costDp, int prograss) override;
    void SetPassiveReady(bool ready);
    void ShowStacks();

    int _maxPassiveStack = 5;

    // What her breakthroughs add to the attack speed.
    float _normalBtAttackSpeedValue = 0;
    float _activeBBtAttackSpeedValue = 0;
    float _specialBtAttackSpeedValue = 0;
    float _specialBtDiscountCoolTimeValue = 0;  // a share of the special's cooldown
    std::shared_ptr<BaseCustomBuff> _passiveBuff;

    int _currentPassiveStack = 0;
    bool _passiveReady = false;
};
