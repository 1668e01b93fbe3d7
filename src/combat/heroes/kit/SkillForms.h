#pragma once

#include "combat/units/UnitStates.h"

class AIModule;

// One of a hero's buttons that stands for two skills in turn. The hero's template pairs them, in
// `NormalSkills` or `_skillChangeInputDic`.
struct SkillForms {
    CharacterState usual;
    CharacterState other;

    // Puts one of the two on the button, and on the HUD while the hero is played. Asking for what is so
    // already changes nothing.
    void Select(AIModule& hero, bool takesOther) const;
};
