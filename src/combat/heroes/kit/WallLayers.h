#pragma once

#include "core/Consts.h"
#include "engine/base/Fields.h"

#include <glm/vec3.hpp>

#include <optional>
#include <vector>

// What counts as a wall for something that a hero throws or sends along the ground, and the ways to feel for
// one. Walls stand on the floor, so it feels a little above the places that it is given.
struct WallLayers {
    static constexpr int OuterWalls = 30;

    std::vector<int> layers{Consts::Layer::ProjectileOnlyCollider, OuterWalls};
    FIELDS(WallLayers, layers)

    // How far it is to the nearest one; none when there is none within the length.
    std::optional<float> DistanceAhead(glm::vec3 from, glm::vec3 direction, float length) const;
    bool Touch(glm::vec3 center, float radius) const;
};
