#pragma once

#include "engine/physics/Collider.h"

// An upright cylinder with round ends. The height is that of the whole, ends included.
class CapsuleCollider final : public Collider {
public:
    float Radius() const { return _radius; }
    float Height() const { return _height; }
    void SetSize(float radius, float height);
    const glm::vec3& Center() const { return _center; }
    void SetCenter(glm::vec3 center);
    Solid Shape() const override;

    FIELDS(CapsuleCollider, _center, _radius, _height)

private:
    glm::vec3 _center{0, 1, 0};
    float _radius = 0.5f;
    float _height = 2;
};
