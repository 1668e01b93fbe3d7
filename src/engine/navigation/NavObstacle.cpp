/*
 * Reports to the current NavMesh when the box is switched on or off, and gives its place in the
 * world when the mesh collects its obstacles.
 */
#include "engine/navigation/NavObstacle.h"

#include "engine/navigation/NavMesh.h"
#include "engine/physics/Solid.h"

#include <glm/common.hpp>

void NavObstacle::OnEnabled() { UpdateMesh(); }
void NavObstacle::OnDisabled() { UpdateMesh(); }

void NavObstacle::UpdateMesh() {
    if (NavMesh* mesh = NavMesh::Current()) mesh->ObstaclesChanged();
}

Solid NavObstacle::Shape() const {
    return {.center = GetTransform().TransformPoint(center),
            .axes = glm::mat3_cast(GetTransform().Rotation()),
            .half = glm::abs(size * GetTransform().Scale()) / 2.0f};
}
