/*
 * A box-shaped collider whose measures are private, so that code changes them through setters that
 * also call Reshaped.
 */
#pragma once

#include "engine/physics/Collider.h"

class BoxCollider final : public Collider {
public:
    const glm::vec3& Size() const { return size; }
    void SetSize(glm::vec3 to);
    const glm::vec3& Center() const { return center; }
    void SetCenter(glm::vec3 to);
    Solid Shape() const override;

    FIELDS(BoxCollider, center, size)

private:
    glm::vec3 center{0};
    glm::vec3 size{1};
};
