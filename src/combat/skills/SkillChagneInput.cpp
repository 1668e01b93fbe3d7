/*
 * Steps through a list of skills in a circle, giving Skill1 for an empty list.
 */
#include "combat/skills/SkillChagneInput.h"

#include "combat/units/UnitStates.h"

CharacterState SkillChagneInput::SelectSkill() const {
    return Skills.empty() ? CharacterState::Skill1 : Skills[_selectIndex];
}

void SkillChagneInput::NextNormalSelect() {
    if (++_selectIndex >= Skills.size()) _selectIndex = 0;
}
