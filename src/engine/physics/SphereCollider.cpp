/*
 * Describes a ball as a Solid with only a centre and a radius, taken from the transform at each
 * call; both setters report through Reshaped.
 */
#include "engine/physics/SphereCollider.h"

#include "engine/physics/Solid.h"

#include <glm/common.hpp>

void SphereCollider::SetRadius(float to) {
    radius = to;
    Reshaped();
}

void SphereCollider::SetCenter(glm::vec3 to) {
    center = to;
    Reshaped();
}

Solid SphereCollider::Shape() const {
    // Mirroring makes a scale negative, hence the absolute value: (1, -3, 2) turns radius 0.5 into
    // 1.5.
    const glm::vec3 scale = glm::abs(GetTransform().Scale());
    return {.center = GetTransform().TransformPoint(center),
            .radius = radius * std::max({scale.x, scale.y, scale.z})};
}
