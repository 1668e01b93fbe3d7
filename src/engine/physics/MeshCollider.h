#pragma once

#include "engine/physics/Collider.h"

#include <vector>

// The surface of a level: triangles that stop what comes from either side. It has no inside, so it can't be a
// trigger.
class MeshCollider final : public Collider {
public:
    // Three indices into the points make a triangle.
    void SetMesh(std::vector<glm::vec3> newPoints, std::vector<int> newTriangles);
    Solid Shape() const override;

    FIELDS(MeshCollider, points, triangles)

private:
    std::vector<glm::vec3> points;
    std::vector<int> triangles;
};
