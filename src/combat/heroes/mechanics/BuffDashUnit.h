#pragma once

#include "combat/heroes/kit/HeroUnit.h"

// A hero whose dash is no leap but a buff: it takes no time, and the hero runs on if it was running. It can't
// be used during a skill. The hero's skills begin without a blend or an aim, and each step costs DP.
class BuffDashUnit : public HeroUnit {
public:
    BuffDashUnit();

    bool CanAimInSlowMotion(CharacterState) const override { return false; }

protected:
    void SkillFire(CharacterState slot, bool stateChange) override;
    void SkillStateChangeEvent(CharacterState slot) override;

private:
    void DashByBuff(const SkillData& dash);

    bool _isRun = false;  // when its last skill began
};
