#pragma once

#include <string>
#include <string_view>
#include <vector>

// Tables name several sounds at once by the first and the last number: "voice_a_01-03".
namespace Utils {

// All sounds of a range. A "0" stands before every number, also before those with two digits.
std::vector<std::string> ToSoundKeyList(std::string_view key);
// One sound from the first up to the last of a range.
std::string GetRandomSoundName(std::string_view soundName);

}  // namespace Utils
