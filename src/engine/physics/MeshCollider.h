#pragma once

#include "engine/physics/Collider.h"

#include <memory>
#include <vector>

// The surface of a level: triangles that stop what comes from either side. It has no inside, so it can't be a
// trigger.
class MeshCollider final : public Collider {
public:
    // Three indices into the points make a triangle.
    void SetMesh(std::vector<glm::vec3> points, std::vector<int> triangles);
    const std::vector<glm::vec3>& Points() const { return _points; }
    const std::vector<int>& Triangles() const { return _triangles; }
    Solid Shape() const override;

    FIELDS(MeshCollider, _points, _triangles)

private:
    std::vector<glm::vec3> _points;
    std::vector<int> _triangles;
};
