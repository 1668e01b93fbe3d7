#pragma once

#include "engine/physics/Collider.h"

// An upright cylinder with round ends. The height is that of the whole, ends included.
class CapsuleCollider final : public Collider {
public:
    float Radius() const { return radius; }
    float Height() const { return height; }
    void SetSize(float newRadius, float newHeight);
    const glm::vec3& Center() const { return center; }
    void SetCenter(glm::vec3 to);
    Solid Shape() const override;

    FIELDS(CapsuleCollider, center, radius, height)

private:
    glm::vec3 center{0, 1, 0};
    float radius = 0.5f;
    float height = 2;
};
