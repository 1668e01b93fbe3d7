#pragma once

#include "combat/heroes/mechanics/NoCastUnit.h"
#include "combat/heroes/mechanics/PressSkillData.h"

// A hero with skills that are held; see PressSkillData. Entering the slot's state starts the hold. Another
// skill ends it, as do whatever cuts the skill off, death, and leaving the field.
class PressSkillUnit : public HeroUnit {
public:
    bool SkillAnimationEnterEvent(const SkillStep& step) override;
    void OnDisabled() override;

    OPTIONAL_FIELDS(PressSkillUnit, _pressSkill)

protected:
    void PassiveInit() override;
    void SkillStateChangeEvent(CharacterState slot) override;
    void ForceDisposeSkillEvent() override;
    void StatDeathEvent() override;
    // Tells the held skills whose they are. A hero with a PassiveInit all its own has to call it.
    void PressSkillValueChange();

    PressSkill _pressSkill;
};

// The same for a hero that also has skills without a cast.
class NoCastPresesSkillUnit : public NoCastUnit {
public:
    bool SkillAnimationEnterEvent(const SkillStep& step) override;
    void OnDisabled() override;

    OPTIONAL_FIELDS(NoCastPresesSkillUnit, _pressSkill)

protected:
    void PassiveInit() override;
    void SkillStateChangeEvent(CharacterState slot) override;
    // Starts the slot's hold, or ends all holds when it has none.
    virtual void NoCastSkillStateChangeEvent(CharacterState slot);
    void ForceDisposeSkillEvent() override;
    void StatDeathEvent() override;
    void PressSkillValueChange();

    PressSkill _pressSkill;
};
