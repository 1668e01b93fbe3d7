#pragma once

#include "combat/skills/BaseCustomBuff.h"
#include "combat/units/UnitStates.h"

// Puts a hero's other skills on its three buttons, or the usual ones back. Asking for what is so already
// changes nothing.
void SetSkillSetChanged(AIModule& hero, bool changed);
// The same for its normal attack alone; says whether that has changed.
bool SwapNormalAttack(AIModule& hero, bool changed);
// While the hero is played, the HUD shows one of two skills that share a button.
void ShowSkillForm(const AIModule& hero, CharacterState usual, CharacterState other, bool showsOther);

// Lasts as long as a hero's other form; its end changes the hero back and frees the special skill.
class SkillChangeBuffBase : public BaseCustomBuff {
public:
    bool Check(float) override { return true; }
    void ChangeEvent(bool active) override;
    void EndEvent() final;

protected:
    virtual void ChangeBack();
    void LeaveForm();
};

// Leaves the form before the buttons come back.
class ZazuSpeicalBuff final : public SkillChangeBuffBase {
    void ChangeBack() override;
};

// Only the normal attack was another.
class DiziverSkillBuff final : public SkillChangeBuffBase {
    void ChangeBack() override;
};
