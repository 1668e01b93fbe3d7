#pragma once

#include "core/consts/App.h"
#include "engine/device/Device.h"

#include <string>

// The languages that the game speaks, and those that a device can be set to.
namespace ExtensionMethod {

SystemLanguage ToSystemLanguage(Consts::TEXT_LANGUAGE_TYPE language);
Consts::TEXT_LANGUAGE_TYPE ToTextLangaugeType(SystemLanguage language);
Consts::SOUND_LANGUAGE_TYPE ToSoundLanguageType(SystemLanguage language);
std::string ToTableText(Consts::TEXT_LANGUAGE_TYPE language);
// The notices for players of a language.
std::string ToNoticeGroupId(SystemLanguage language);

}  // namespace ExtensionMethod

namespace Utils {

// What the player chose, or else the nearest to what the device speaks.
SystemLanguage GetLanguage();

}  // namespace Utils
