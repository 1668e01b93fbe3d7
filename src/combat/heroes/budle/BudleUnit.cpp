/*
 * Skips the added buffs for Skill2 to Skill4 once awakened; other hits keep them.
 */
#include "combat/heroes/budle/BudleUnit.h"

void BudleUnit::ApplySkillAddBuff(const Hit& hit, const Skill_Hit_TableData& row) {
    const CharacterState slot = hit.skill->Slot;
    if (IsAwaken() && slot >= CharacterState::Skill2 && slot <= CharacterState::Skill4) return;
    BuffDashUnit::ApplySkillAddBuff(hit, row);
}
