#include "engine/physics/SphereCollider.h"

#include "engine/physics/Solid.h"

#include <glm/common.hpp>

void SphereCollider::SetRadius(float radius) {
    _radius = radius;
    Reshaped();
}

void SphereCollider::SetCenter(glm::vec3 center) {
    _center = center;
    Reshaped();
}

Solid SphereCollider::Shape() const {
    const glm::vec3 scale = glm::abs(GetTransform().Scale());
    return {.center = GetTransform().TransformPoint(_center),
            .radius = _radius * std::max({scale.x, scale.y, scale.z})};
}
