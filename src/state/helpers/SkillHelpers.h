#pragma once

#include "core/consts/Combat.h"

#include <string>
#include <string_view>

// Names and kinds of skills.
namespace ExtensionMethod {

// The skill that a hero has for a category; empty for none.
std::string ToSkillTid(Consts::SKILL_CATEGORY category, std::string_view pcTid);

// The name of a kind of skill in the player's language.
std::string ToTableString(Consts::SKILL_TYPE type);
std::string ToTableString(Consts::SKILL_CATEGORY category);
// The same by what the skill's id says about it, and the word itself that says so.
std::string ToSkillTypeTableString(std::string_view skillTid);
std::string ToSkillTypeString(std::string_view skillTid);

}  // namespace ExtensionMethod
