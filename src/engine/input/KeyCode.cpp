#include "engine/input/KeyCode.h"

#include <algorithm>

std::optional<KeyCode> ParseKeyCode(std::string_view text) {
    const auto same = [](char a, char b) { return std::tolower(a & 0xff) == std::tolower(b & 0xff); };
    for (const auto& entry : EnumNamesOf(static_cast<const KeyCode*>(nullptr)).Entries())
        if (std::ranges::equal(entry.name, text, same)) return static_cast<KeyCode>(entry.value);
    return ParseNameOrNumber<KeyCode>(text);
}
