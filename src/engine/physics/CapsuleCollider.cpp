#include "engine/physics/CapsuleCollider.h"

#include "engine/physics/Solid.h"

#include <glm/common.hpp>

void CapsuleCollider::SetSize(float radius, float height) {
    _radius = radius;
    _height = height;
    Reshaped();
}

void CapsuleCollider::SetCenter(glm::vec3 center) {
    _center = center;
    Reshaped();
}

Solid CapsuleCollider::Shape() const {
    const glm::vec3 scale = glm::abs(GetTransform().Scale());
    const float radius = _radius * std::max(scale.x, scale.z);
    if (radius <= 0) return {};
    return {.center = GetTransform().TransformPoint(_center),
            .axes = glm::mat3_cast(GetTransform().Rotation()),
            .half = {0, std::max(_height * scale.y / 2 - radius, 0.0f), 0},
            .radius = radius};
}
