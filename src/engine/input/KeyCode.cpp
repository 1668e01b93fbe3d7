/*
 * Looks a key up by its name in any case, and leaves text that matches no name to
 * ParseNameOrNumber.
 */
#include "engine/input/KeyCode.h"

#include "engine/base/Utf8.h"

std::optional<KeyCode> ParseKeyCode(std::string_view text) {
    const std::string name = ToLower(text);
    for (const auto& entry : EnumNamesOf(static_cast<const KeyCode*>(nullptr)).Entries())
        if (ToLower(entry.name) == name) return static_cast<KeyCode>(entry.value);
    return ParseNameOrNumber<KeyCode>(text);
}
