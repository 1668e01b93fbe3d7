#pragma once

#include "combat/heroes/kit/HeroUnit.h"

// Radovero fights in two stances, Yang and Yin, each with a normal attack and two active skills of its own.
// From his first breakthrough on, his normal attacks bring his special nearer; the computer keeps that for
// PvP. Once he is awakened, his whole side begins the battle with a buff that grows with the number of his
// allies who share one attribute.
class RadoveroUnit final : public HeroUnit {
public:
    bool IsYangState() const { return !IsSkillChange; }
    void ToggleSkillSetting();

    void OnDisabled() override;
    void SkillRandomSelect() override;
    void HitCheck(const HitReport& report) override;

private:
    void PassiveInit() override;
    void ActiveEvent(bool active) override;
    bool MayDraw(CharacterState slot, bool attacksToo) const override;

    Routine AwakenInitCo();
    // Does its work once, however often it is asked.
    void Awaken6PassiveActive();

    float _discountCooltimeValue = 0.2f;  // seconds for each normal hit
    bool _owesAwakenBuff = false;
};
