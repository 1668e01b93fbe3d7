/*
 * Expands a sound key into the names it stands for, once at construction, and draws from them at
 * random later.
 */
#include "tables/battle/SkillAudioSingle.h"

#include <fmt/format.h>

#include <charconv>

namespace {

// The name of a numbered sound: in the last part of the first sound's name, "01" becomes the number.
std::string NumberedSound(std::string_view firstSound, int number) {
    std::string name(firstSound);
    const std::string digits = fmt::format("{:02}", number);
    // Only the last part is searched, so number 3 turns "se_01_slash_01" into "se_01_slash_03".
    const auto lastPart = name.rfind('_');
    auto place = name.find("01", lastPart == std::string::npos ? 0 : lastPart);
    while (place != std::string::npos) {
        name.replace(place, 2, digits);
        // Goes on behind the inserted digits; those of 101 contain "01" themselves and would be
        // replaced forever.
        place = name.find("01", place + digits.size());
    }
    return name;
}

}  // namespace

SkillAudioSingle::SkillAudioSingle(std::string_view key) {
    if (key.empty()) return;
    const auto dash = key.find('-');
    if (dash == std::string_view::npos) {
        _sounds.emplace_back(key);
        _soundState = AudioPackState::One;
        return;
    }
    int count = 0;
    const std::string_view counted = key.substr(key.rfind('-') + 1);
    const auto [end, error] = std::from_chars(counted.data(), counted.data() + counted.size(), count);
    // The count must fill the whole text after the last dash and be at least 1. Keys ending in
    // "-3b" or "-0" therefore stay without sounds, in state None.
    if (error != std::errc() || end != counted.data() + counted.size() || count < 1) return;

    const std::string_view firstSound = key.substr(0, dash);
    _sounds.emplace_back(firstSound);
    for (int number = 2; number <= count; ++number) _sounds.push_back(NumberedSound(firstSound, number));
    _soundState = AudioPackState::Multi;
}

std::string SkillAudioSingle::GetRandomSound() const {
    return _sounds.empty() ? std::string() : _sounds[Random::Range(0, static_cast<int>(_sounds.size()))];
}
