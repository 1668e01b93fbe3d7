/*
 * Feels for walls by ray or by sphere, with a mask built afresh from the layer list.
 */
#include "combat/heroes/kit/WallLayers.h"

#include "engine/physics/Physics.h"

namespace {

constexpr glm::vec3 AboveTheFloor{0, 0.2f, 0};

LayerMask MaskOfWalls(const WallLayers& walls) {
    LayerMask mask = 0;
    // Layer 30 becomes bit 30; a layer listed twice changes nothing, and an empty list leaves the
    // mask at 0.
    for (const int layer : walls.layers) mask |= LayerMask(1) << layer;
    return mask;
}

}  // namespace

std::optional<float> WallLayers::DistanceAhead(glm::vec3 from, glm::vec3 direction, float length) const {
    const auto wall = Physics::Raycast(from + AboveTheFloor, direction, length, MaskOfWalls(*this));
    return wall ? std::optional(wall->distance) : std::nullopt;
}

bool WallLayers::Touch(glm::vec3 center, float radius) const {
    return !Physics::OverlapSphere(center + AboveTheFloor, radius, MaskOfWalls(*this)).empty();
}
