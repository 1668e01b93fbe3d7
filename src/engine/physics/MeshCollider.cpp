#include "engine/physics/MeshCollider.h"

#include "engine/physics/LevelMesh.h"

void MeshCollider::SetMesh(std::vector<glm::vec3> points, std::vector<int> triangles) {
    _points = std::move(points);
    _triangles = std::move(triangles);
    Reshaped();
}

Solid MeshCollider::Shape() const {
    std::vector<glm::vec3> points;
    points.reserve(_points.size());
    for (const glm::vec3& point : _points) points.push_back(GetTransform().TransformPoint(point));
    auto mesh = std::make_shared<LevelMesh>(points, _triangles);
    if (mesh->Triangles().empty()) return {};
    return {.mesh = std::move(mesh)};
}
