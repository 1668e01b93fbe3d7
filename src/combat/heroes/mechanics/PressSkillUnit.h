#pragma once

#include "combat/heroes/mechanics/NoCastUnit.h"
#include "combat/heroes/mechanics/PressSkillData.h"

// Gives a kind of hero skills that are held; see PressSkillData. Entering the slot's state starts the hold.
// Another skill ends it, as do whatever cuts the skill off, death, and leaving the field.
template <std::derived_from<HeroUnit> Kind>
class WithPressSkills : public Kind {
public:
    bool SkillAnimationEnterEvent(const SkillStep& step) override {
        if (!Kind::SkillAnimationEnterEvent(step)) return false;
        const CharacterState slot = this->CurrentActiveSkill();
        if (PressSkillData* hold = _pressSkill.Find(slot)) hold->PrograssCheck(step.prograss, slot);
        return true;
    }

    void OnDisabled() override {
        Kind::OnDisabled();
        EndHolds();
    }

protected:
    void PassiveInit() override {
        Kind::PassiveInit();
        PressSkillValueChange();
    }

    void ForceDisposeSkillEvent() override { EndHolds(); }

    void StatDeathEvent() override {
        EndHolds();
        Kind::StatDeathEvent();
    }

    // Tells the held skills whose they are. A hero with a PassiveInit all its own has to call it.
    void PressSkillValueChange() {
        for (auto& [slot, hold] : _pressSkill) hold.Init(slot, *this);
    }

    // Ends all holds, and starts the slot's if it has one.
    void StartHold(CharacterState slot) {
        EndHolds();
        if (PressSkillData* hold = _pressSkill.Find(slot)) hold->ActivePressSkill();
    }

    PressSkill _pressSkill;

private:
    void EndHolds() {
        for (auto& [slot, hold] : _pressSkill) hold.ExitSkill();
    }
};

// A hero with skills that are held.
class PressSkillUnit : public WithPressSkills<HeroUnit> {
public:
    OPTIONAL_FIELDS(PressSkillUnit, _pressSkill)

protected:
    void SkillStateChangeEvent(CharacterState slot) override {
        HeroUnit::SkillStateChangeEvent(slot);
        StartHold(slot);
    }
};

// One that also has skills without a cast.
class NoCastPresesSkillUnit : public WithPressSkills<NoCastUnit> {
public:
    OPTIONAL_FIELDS(NoCastPresesSkillUnit, _pressSkill)

protected:
    void SkillStateChangeEvent(CharacterState slot) override {
        NoCastUnit::SkillStateChangeEvent(slot);
        NoCastSkillStateChangeEvent(slot);
    }
    virtual void NoCastSkillStateChangeEvent(CharacterState slot) { StartHold(slot); }
};
