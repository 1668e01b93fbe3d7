#pragma once

#include <glm/geometric.hpp>
#include <glm/vec2.hpp>

#include <cmath>

// The one of the four directions that a push goes to; exactly between two, the horizontal one. None for no
// push.
inline glm::ivec2 NearestDirection(glm::vec2 push) {
    if (glm::length(push) <= 1e-5f) return {0, 0};
    if (std::abs(push.x) >= std::abs(push.y)) return {push.x < 0 ? -1 : 1, 0};
    return {0, push.y < 0 ? -1 : 1};
}

// A pad's stick has to be pushed far to one side.
inline glm::ivec2 PushedDirection(glm::vec2 stick) {
    constexpr float Far = 0.7071f;
    const glm::ivec2 direction = NearestDirection(stick);
    return std::abs(direction.x ? stick.x : stick.y) >= Far ? direction : glm::ivec2(0);
}
