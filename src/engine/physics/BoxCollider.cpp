#include "engine/physics/BoxCollider.h"

#include "engine/physics/Solid.h"

#include <glm/common.hpp>

void BoxCollider::SetSize(glm::vec3 size) {
    _size = size;
    Reshaped();
}

void BoxCollider::SetCenter(glm::vec3 center) {
    _center = center;
    Reshaped();
}

Solid BoxCollider::Shape() const {
    return {.center = GetTransform().TransformPoint(_center),
            .axes = glm::mat3_cast(GetTransform().Rotation()),
            .half = glm::abs(_size * GetTransform().Scale()) / 2.0f};
}
