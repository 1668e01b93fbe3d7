/*
 * Expands the short form for numbered sounds into a list of keys or one random key. Both functions
 * rely on ReadRange, and a key it can't read as a range is used unchanged as a single name.
 */
#include "core/audio/SoundHelpers.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"

#include <optional>

namespace {

// "voice_a_01-03": the stem "voice_a_" and the numbers 1 and 3.
struct Range {
    std::string_view stem;
    int first = 0;
    int last = 0;
};

std::optional<Range> ReadRange(std::string_view key) {
    const std::size_t dash = key.rfind('-');
    if (dash == std::string_view::npos) return std::nullopt;
    const std::string_view from = key.substr(0, dash);
    // Without an underscore rfind gives npos, and adding 1 wraps it to 0: the stem is then empty
    // and the number starts at the front.
    const std::size_t stem = from.rfind('_') + 1;
    const auto first = Parse<int>(from.substr(stem)), last = Parse<int>(key.substr(dash + 1));
    if (!first || !last) {
        Log::Warning("the sound \"{}\" is no range of numbers", key);
        return std::nullopt;
    }
    return Range{from.substr(0, stem), *first, *last};
}

}  // namespace

std::vector<std::string> Utils::ToSoundKeyList(std::string_view key) {
    if (key.empty()) return {};
    const auto range = ReadRange(key);
    if (!range) return {std::string(key)};
    std::vector<std::string> keys;
    // Both ends are included, so 1 and 3 give three keys; a range whose first number is above its
    // last gives none.
    for (int number = range->first; number <= range->last; ++number)
        keys.push_back(fmt::format("{}0{}", range->stem, number));
    return keys;
}

std::string Utils::GetRandomSoundName(std::string_view soundName) {
    const auto range = ReadRange(soundName);
    if (!range) return std::string(soundName);
    return fmt::format("{}{:02}", range->stem, Random::Range(1, range->last + 1));
}
