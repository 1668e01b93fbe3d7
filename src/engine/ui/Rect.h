/*
 * Gives UI code a plain box with tests for points and for other boxes.
 */
#pragma once

#include <glm/common.hpp>
#include <glm/vec2.hpp>

// An upright box: its lower left corner and its size.
struct Rect {
    glm::vec2 min{0};
    glm::vec2 size{0};

    glm::vec2 Max() const { return min + size; }
    glm::vec2 Centre() const { return min + size * 0.5f; }
    // The left and lower edges belong to the box, the right and upper ones don't, so an empty box
    // contains nothing.
    bool Contains(glm::vec2 point) const {
        return point.x >= min.x && point.y >= min.y && point.x < min.x + size.x && point.y < min.y + size.y;
    }
    bool Overlaps(const Rect& other) const {
        return min.x < other.Max().x && other.min.x < Max().x && min.y < other.Max().y &&
               other.min.y < Max().y;
    }

    bool operator==(const Rect&) const = default;
};
