/*
 * Turns a box given in local units into a world-space solid, and reports each change of its
 * measures.
 */
#include "engine/physics/BoxCollider.h"

#include "engine/physics/Solid.h"

#include <glm/common.hpp>

void BoxCollider::SetSize(glm::vec3 to) {
    size = to;
    Reshaped();
}

void BoxCollider::SetCenter(glm::vec3 to) {
    center = to;
    Reshaped();
}

Solid BoxCollider::Shape() const {
    // Mirroring scales still give positive half sizes.
    return {.center = GetTransform().TransformPoint(center),
            .axes = glm::mat3_cast(GetTransform().Rotation()),
            .half = glm::abs(size * GetTransform().Scale()) / 2.0f};
}
