#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include <cstdint>

// The game's one source of chance. Tests seed it to repeat a battle.
class Random {
public:
    static void Seed(std::uint64_t seed);

    // A whole number from `from` up to, but not including, `to`; `from` when the range is empty.
    static int Range(int from, int to);
    // A fraction between both ends, both included.
    static float Range(float from, float to);
    static float Value() { return Range(0.0f, 1.0f); }
    static glm::vec2 InsideUnitCircle();
    static glm::vec3 InsideUnitSphere();
};
