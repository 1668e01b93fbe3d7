/*
 * Reads a colour from a hex code or a name. Both ways build one 32-bit number, with red in the
 * highest byte and opacity in the lowest, which FromBytes splits into parts from 0 to 1. What
 * can't be read gives nullopt.
 */
#include "engine/base/Colour.h"

#include "engine/base/Utf8.h"

#include <cstdint>
#include <string>
#include <utility>

namespace {

// Names have to be in lower case here, because Parse lowers the text before it compares. The
// values have no opacity; Parse adds a full one.
constexpr std::pair<std::string_view, std::uint32_t> Names[] = {
    {"aqua", 0x00FFFF},   {"black", 0x000000},     {"blue", 0x0000FF},    {"brown", 0xA52A2A},
    {"cyan", 0x00FFFF},   {"darkblue", 0x0000A0},  {"fuchsia", 0xFF00FF}, {"green", 0x008000},
    {"grey", 0x808080},   {"lightblue", 0xADD8E6}, {"lime", 0x00FF00},    {"magenta", 0xFF00FF},
    {"maroon", 0x800000}, {"navy", 0x000080},      {"olive", 0x808000},   {"orange", 0xFFA500},
    {"purple", 0x800080}, {"red", 0xFF0000},       {"silver", 0xC0C0C0},  {"teal", 0x008080},
    {"white", 0xFFFFFF},  {"yellow", 0xFFFF00},
};

Colour FromBytes(std::uint32_t rgba) {
    const auto part = [&](int shift) { return static_cast<float>(rgba >> shift & 0xFF) / 255; };
    return {part(24), part(16), part(8), part(0)};
}

}  // namespace

std::optional<Colour> Colour::Parse(std::string_view code) {
    if (!code.starts_with('#')) {
        const std::string name = ToLower(code);
        for (const auto& [known, rgb] : Names)
            if (known == name) return FromBytes(rgb << 8 | 0xFF);
        return std::nullopt;
    }
    code.remove_prefix(1);
    const bool isShort = code.size() == 3 || code.size() == 4;
    if (!isShort && code.size() != 6 && code.size() != 8) return std::nullopt;
    std::uint32_t rgba = 0;
    for (const char digit : code) {
        const auto value =
            std::string_view("0123456789abcdef").find(digit >= 'A' && digit <= 'F' ? digit + 32 : digit);
        if (value == std::string_view::npos) return std::nullopt;
        // A short code counts each digit twice: "#F80" becomes FF8800, and with the opacity added
        // below FF8800FF. So at most eight digits go into the 32 bits.
        for (int i = 0; i < (isShort ? 2 : 1); ++i) rgba = rgba << 4 | static_cast<std::uint32_t>(value);
    }
    if (code.size() == 3 || code.size() == 6) rgba = rgba << 8 | 0xFF;
    return FromBytes(rgba);
}
