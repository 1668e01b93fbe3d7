/*
 * Moves a button on to its other skill by one step of the hero's own rotation, which lands right
 * because it pairs two skills.
 */
#include "combat/heroes/kit/SkillForms.h"

#include "combat/skills/SkillChangeBuffs.h"
#include "combat/units/AIModule.h"

void SkillForms::Select(AIModule& hero, bool takesOther) const {
    const bool isNormal = hero.IsNormalSkill(usual);
    const CharacterState wanted = takesOther ? other : usual;
    if ((isNormal ? hero.SelectNormalSkill() : hero.SelectSkillState(usual)) == wanted) return;
    isNormal ? hero.NextNormalSelect() : hero.NextSkillState(usual);
    ShowSkillForm(hero, usual, other, takesOther);
}
