#pragma once

#include <algorithm>
#include <cmath>
#include <concepts>
#include <limits>
#include <utility>

// Casts a floating point number to an integer, cutting toward zero. What does not fit gives the nearest end
// of the range, and what is not a number gives 0.
template <std::integral Integer = int, std::floating_point Float>
constexpr Integer SaturatingCast(Float value) {
    constexpr auto lowest = static_cast<Float>(std::numeric_limits<Integer>::min());
    // The largest integer may not have an exact Float; from the next power of two on everything is too large.
    constexpr auto tooLarge = static_cast<Float>(std::numeric_limits<Integer>::max() / 2 + 1) * 2;
    if (value != value) return 0;
    if (value <= lowest) return std::numeric_limits<Integer>::min();
    if (value >= tooLarge) return std::numeric_limits<Integer>::max();
    return static_cast<Integer>(value);
}

// Narrows an integer to the range of another type.
template <std::integral Integer = int, std::integral Wide>
constexpr Integer SaturatingCast(Wide value) {
    if (std::cmp_less(value, std::numeric_limits<Integer>::min())) return std::numeric_limits<Integer>::min();
    if (std::cmp_greater(value, std::numeric_limits<Integer>::max()))
        return std::numeric_limits<Integer>::max();
    return static_cast<Integer>(value);
}

// Rounds halves to the even neighbour: 0.5 gives 0, 1.5 and 2.5 give 2.
template <std::floating_point Float>
Float RoundHalfEven(Float value) {
    const Float floor = std::floor(value);
    const Float rest = value - floor;
    if (rest < Float(0.5)) return floor;
    if (rest > Float(0.5)) return floor + 1;
    return std::fmod(floor, Float(2)) == 0 ? floor : floor + 1;
}
template <std::integral Integer = int, std::floating_point Float>
Integer RoundToInt(Float value) {
    return SaturatingCast<Integer>(RoundHalfEven(value));
}

constexpr float Clamp01(float value) { return value > 0 ? std::min(value, 1.0f) : 0.0f; }
constexpr float Lerp(float from, float to, float share) { return from + (to - from) * Clamp01(share); }
