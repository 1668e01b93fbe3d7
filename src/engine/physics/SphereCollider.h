#pragma once

#include "engine/physics/Collider.h"

// A ball. The largest scale of its object counts. Without a radius it meets nothing.
class SphereCollider final : public Collider {
public:
    float Radius() const { return radius; }
    void SetRadius(float to);
    const glm::vec3& Center() const { return center; }
    void SetCenter(glm::vec3 to);
    Solid Shape() const override;

    FIELDS(SphereCollider, center, radius)

private:
    glm::vec3 center{0};
    float radius = 0.5f;
};
