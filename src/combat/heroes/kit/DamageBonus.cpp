/*
 * Adds or removes a keyed damage multiplier in a skill's SkillInfo; a bonus that doesn't apply
 * takes the path of removal, so callers can pass their condition straight in.
 */
#include "combat/heroes/kit/DamageBonus.h"

#include "combat/skills/SkillData.h"
#include "state/stats/SkillInfo.h"

void SetDamageBonus(const SkillData* skill, const std::string& key, float share, bool applies) {
    if (!applies) return RemoveDamageBonus(skill, key);
    if (skill) skill->GetSkillInfo()->AddMultiplierAddtiveValue(key, share, true);
}

void RemoveDamageBonus(const SkillData* skill, const std::string& key) {
    if (skill) skill->GetSkillInfo()->RemoveMulAddtiveValue(key, true);
}
