#pragma once

#include "combat/battle/hud/SkillButton.h"

// The button of the dash. It never darkens for its cooldown: its gauge fills up as the dashes come back.
class DashButton final : public SkillButton {
public:
    void AddEventsBaisc(::AIModule& unit, CharacterState slot, CharacterState skill, int index) override;
    // The share of all dashes that the hero has.
    float DashPrograss() const;

protected:
    void StackUpdate(int stacks) override;
    void OnSkillCoolTimeStartEvent() override {}
    void OnSkillCoolTimeChangeEvent(float weight, float seconds) override;
    void OnSkillCoolTimeEndEvent() override {}

private:
    void ShowGauge();
};
