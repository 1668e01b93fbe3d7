#pragma once

#include "engine/physics/Collider.h"

class BoxCollider final : public Collider {
public:
    const glm::vec3& Size() const { return _size; }
    void SetSize(glm::vec3 size);
    const glm::vec3& Center() const { return _center; }
    void SetCenter(glm::vec3 center);
    Solid Shape() const override;

    FIELDS(BoxCollider, _center, _size)

private:
    glm::vec3 _center{0};
    glm::vec3 _size{1};
};
