#pragma once

#include "combat/heroes/kit/HeroUnit.h"

// Sinsi's hawk, the hit of her passive skill, strikes whenever she begins a step of any skill. Until she is
// awakened it then rests for the passive's cooldown.
class SinsiUnit final : public HeroUnit {
public:
    bool SkillAnimationEnterEvent(const SkillStep& step) override;

private:
    void PassiveInit() override;
    void OnPassive();
    Routine WaitPassive();

    const Skill_Hit_TableData* _hitData = nullptr;
    float _passiveCooltime = 5;
    RoutineSlot _rest;
};
