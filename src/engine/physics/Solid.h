#pragma once

#include <glm/mat3x3.hpp>
#include <glm/vec3.hpp>

#include <memory>
#include <vector>

class LevelMesh;

struct Bounds {
    glm::vec3 low;
    glm::vec3 high;

    bool Meets(const Bounds& other) const {
        return low.x <= other.high.x && other.low.x <= high.x && low.y <= other.high.y &&
               other.low.y <= high.y && low.z <= other.high.z && other.low.z <= high.z;
    }
    Bounds Grown(float by) const { return {low - by, high + by}; }
    // As far as it reaches while it moves.
    Bounds Moved(glm::vec3 way) const { return {glm::min(low, low + way), glm::max(high, high + way)}; }
};

struct Triangle {
    glm::vec3 corners[3];

    Bounds Reach() const;
};

// A volume as it stands in the world: a turned box with a rounding around it. A box without any size is a
// ball, one with a height alone a capsule. Keeping the two apart makes distances exact and cheap.
struct Solid {
    glm::vec3 center{0};
    glm::mat3 axes{1};
    glm::vec3 half{0};
    float radius = 0;
    std::shared_ptr<const LevelMesh> mesh;  // instead of all that: the surface of a level

    bool IsEmpty() const { return !mesh && radius <= 0 && half == glm::vec3(0); }
    // Balls and capsules.
    bool IsLine() const { return half.x == 0 && half.z == 0; }
    Bounds Reach() const;
};

// The free space between two volumes; below 0, how deep one is in the other.
struct Gap {
    float distance;
    glm::vec3 normal;  // away from the second volume
    glm::vec3 point;   // on the second volume
};

Gap Between(const Solid& a, const Solid& b);
Gap Between(const Solid& a, const Triangle& b);

// Whether they share space. Volumes that only touch do not.
bool Overlap(const Solid& a, const Solid& b);

struct Contact {
    float distance;
    glm::vec3 point;
    glm::vec3 normal;
};
// How far a volume gets on a straight way, at most to the contact's distance, before it meets another one.
// Overlapping at the start is a contact at distance 0. The direction has unit length.
bool Cast(const Solid& moving, glm::vec3 direction, const Solid& other, Contact& contact);
// Where a ray enters a volume.
bool CastRay(glm::vec3 from, glm::vec3 direction, const Solid& other, Contact& contact);
bool CastRay(glm::vec3 from, glm::vec3 direction, const Triangle& other, Contact& contact);
