#pragma once

#include "core/consts/Character.h"

#include <functional>
#include <string>
#include <string_view>

struct Character_PC_TableData;
enum class LikeAbilityInfoType : std::int32_t;

// What belongs to a hero: portraits, costume, voice and profile.
namespace ExtensionMethod {

std::string ToPortraitName(std::string_view name, Consts::PORTRAIT_TYPE type);
// The name of a model or picture with the costume that the player's hero wears.
std::string ToCostumeKey(const std::string& resourceid, const std::string& characterTid);
// What the hero says when it joins a team.
std::string GetOrgnizationString(std::string_view tid);
// The heading of a line in the hero's profile.
std::string toTableString(LikeAbilityInfoType type);

}  // namespace ExtensionMethod

namespace Utils {

// The level at which a hero is shown who hasn't joined yet: the highest that can be reached.
int HighestLevel(const Character_PC_TableData& hero);

// Plays one of the stories that heroes tell in the messenger.
void PlayMemorialSequence(const std::string& sequenceName, std::function<void()> started,
                          std::function<void()> completed);

}  // namespace Utils
