#pragma once

#include "engine/physics/Collider.h"

// A ball. The largest scale of its object counts. Without a radius it meets nothing.
class SphereCollider final : public Collider {
public:
    float Radius() const { return _radius; }
    void SetRadius(float radius);
    const glm::vec3& Center() const { return _center; }
    void SetCenter(glm::vec3 center);
    Solid Shape() const override;

    FIELDS(SphereCollider, _center, _radius)

private:
    glm::vec3 _center{0};
    float _radius = 0.5f;
};
