/*
 * Draws whole numbers, fractions and points from one generator shared by all calls, so each draw
 * moves the sequence on for the next caller.
 */
#include "engine/base/Random.h"

#include <glm/geometric.hpp>

#include <random>

namespace {

std::mt19937_64& Source() {
    static std::mt19937_64 source(std::random_device{}());
    return source;
}

}  // namespace

void Random::Seed(std::uint64_t seed) { Source().seed(seed); }

int Random::Range(int from, int to) {
    if (to <= from) return from;
    // Widened first, because the distance can exceed an int: from -2147483648 to 2147483647 it is
    // 4294967295.
    const auto count = static_cast<std::uint64_t>(static_cast<std::int64_t>(to) - from);
    return static_cast<int>(from + static_cast<std::int64_t>(Source()() % count));
}

float Random::Range(float from, float to) {
    constexpr std::uint64_t steps = 1 << 24;
    const float share = static_cast<float>(Source()() % (steps + 1)) / static_cast<float>(steps);
    return share == 1.0f ? to : from + (to - from) * share;
}

glm::vec2 Random::InsideUnitCircle() {
    for (;;) {
        const glm::vec2 point(Range(-1.0f, 1.0f), Range(-1.0f, 1.0f));
        // Points in the square's corners are drawn again, so the number of draws per call varies.
        if (glm::dot(point, point) <= 1) return point;
    }
}

glm::vec3 Random::InsideUnitSphere() {
    for (;;) {
        const glm::vec3 point(Range(-1.0f, 1.0f), Range(-1.0f, 1.0f), Range(-1.0f, 1.0f));
        if (glm::dot(point, point) <= 1) return point;
    }
}
