#pragma once

#include <glm/vec4.hpp>

#include <optional>
#include <string_view>

// A colour with opacity, each part from 0 to 1.
struct Colour {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    static constexpr Colour Clear() { return {0, 0, 0, 0}; }
    // "#RGB", "#RGBA", "#RRGGBB", "#RRGGBBAA" or one of the usual names, such as "red".
    static std::optional<Colour> Parse(std::string_view code);

    constexpr Colour WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    operator glm::vec4() const { return {r, g, b, a}; }
    bool operator==(const Colour&) const = default;
};
