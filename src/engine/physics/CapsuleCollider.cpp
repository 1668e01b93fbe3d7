/*
 * Builds a world-space capsule as an upright segment with a radius, empty if that radius isn't
 * positive.
 */
#include "engine/physics/CapsuleCollider.h"

#include "engine/physics/Solid.h"

#include <glm/common.hpp>

void CapsuleCollider::SetSize(float newRadius, float newHeight) {
    radius = newRadius;
    height = newHeight;
    Reshaped();
}

void CapsuleCollider::SetCenter(glm::vec3 to) {
    center = to;
    Reshaped();
}

Solid CapsuleCollider::Shape() const {
    const glm::vec3 scale = glm::abs(GetTransform().Scale());
    const float around = radius * std::max(scale.x, scale.z);
    if (around <= 0) return {};
    // Height includes both caps: height 2 and radius 0.5 leave a half segment of 0.5. A capsule
    // too short becomes a ball.
    return {.center = GetTransform().TransformPoint(center),
            .axes = glm::mat3_cast(GetTransform().Rotation()),
            .half = {0, std::max(height * scale.y / 2 - around, 0.0f), 0},
            .radius = around};
}
