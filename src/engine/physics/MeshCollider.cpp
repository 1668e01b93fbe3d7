/*
 * Keeps points in the object's own space and builds a new LevelMesh in world space whenever the
 * shape is asked for, so moving a large mesh costs time.
 */
#include "engine/physics/MeshCollider.h"

#include "engine/physics/LevelMesh.h"

void MeshCollider::SetMesh(std::vector<glm::vec3> newPoints, std::vector<int> newTriangles) {
    points = std::move(newPoints);
    triangles = std::move(newTriangles);
    Reshaped();
}

Solid MeshCollider::Shape() const {
    std::vector<glm::vec3> inWorld;
    inWorld.reserve(points.size());
    for (const glm::vec3& point : points) inWorld.push_back(GetTransform().TransformPoint(point));
    auto mesh = std::make_shared<LevelMesh>(inWorld, triangles);
    if (mesh->Triangles().empty()) return {};
    return {.mesh = std::move(mesh)};
}
