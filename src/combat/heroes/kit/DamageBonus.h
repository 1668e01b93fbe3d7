#pragma once

#include <string>

class SkillData;

// A share that a skill deals more, in place of an earlier one of the same key. Where it doesn't apply, that
// one only goes. Both do nothing without a skill.
//
// It is written into the hero's record, which outlasts the battle: one for a single hit has to be removed.
void SetDamageBonus(const SkillData* skill, const std::string& key, float share, bool applies = true);
void RemoveDamageBonus(const SkillData* skill, const std::string& key);
