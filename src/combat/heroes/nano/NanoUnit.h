#pragma once

#include "combat/heroes/kit/HeroUnit.h"

// Radu. Each hit that she lands adds to a counter on her gauge; a full one empties and gives her passive buff
// another stack. Her animations can make her blink forward, and some run faster with her attack speed.
class NanoUnit final : public HeroUnit {
public:
    int CurrentStack() const { return _currentStack; }

    void OnSelectEvent() override;
    void AttackSpeedUpdate() override;
    void CustomUnitEvent(const std::string& arg) override;
    // Straight towards the place, stopping before whatever stands in the way.
    void TeleportNaveCheck(glm::vec3 position) override;

private:
    void PassiveInit() override;
    void Hited(const HitReport& report, const Skill_Hit_TableData& row) override;
    bool NeedBuffCheck(bool /*needBuff*/) override { return true; }

    void AddPassiveBuff(const Skill_Hit_TableData& hit);
    void AddStack();
    void EndSpecialBonus();

    std::shared_ptr<BaseCustomBuff> _passiveBuff;
    int _maxStack = 0;
    int _addtiveStack = 0;    // for each hit
    float _specialBonus = 0;  // while the passive buff has stacks, from her seventh breakthrough on
    int _currentStack = 0;
};
