/*
 * Picks random ground points by drawing an angle or a side together with a distance, turning that
 * offset and adding it to a pivot.
 */
#include "combat/projectiles/MathUtil.h"

#include "engine/base/Random.h"

namespace {

glm::vec3 OffsetInSector(glm::vec2 angles, glm::vec2 distances) {
    const float angle = Random::Range(angles.x, angles.y);
    // Angle 0 lies along z and the turn is about y, so the height stays 0.
    return Euler({0, angle, 0}) * glm::vec3(0, 0, Random::Range(distances.x, distances.y));
}

}  // namespace

glm::vec3 MathUtil::SectorRingPos(float minRadius, float maxRadius) {
    return OffsetInSector({0, 359.9999f}, {minRadius, maxRadius});
}

std::vector<glm::vec3> MathUtil::SectorPos(glm::vec3 pivot, glm::vec2 angles, glm::vec2 distances,
                                           int count) {
    // std::ssize is signed, so a count of zero or less gives an empty list.
    std::vector<glm::vec3> points;
    while (std::ssize(points) < count) points.push_back(pivot + OffsetInSector(angles, distances));
    return points;
}

std::vector<glm::vec3> MathUtil::SectorPos(glm::vec3 pivot, glm::quat rotation, float horizontal,
                                           float vertical, int count) {
    std::vector<glm::vec3> points;
    while (std::ssize(points) < count) {
        // A width of 4 gives sides from -2 to 2, while the depth starts at the pivot.
        const float side = Random::Range(-horizontal / 2, horizontal / 2);
        points.push_back(pivot + rotation * glm::vec3(side, 0, Random::Range(0.0f, vertical)));
    }
    return points;
}
