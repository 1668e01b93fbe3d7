/*
 * Gathers the level's colliders into a NavGraph and keeps that graph in step with the obstacles.
 * Build collects triangles and blocks and replaces _graph; ObstaclesChanged merely sets a flag,
 * and Graph passes the present obstacles on when somebody next asks. Several changes between two
 * calls thus cost one update. Enabled meshes are listed in Navigation, where Current takes the
 * last.
 */
#include "engine/navigation/NavMesh.h"

#include "engine/navigation/NavGraph.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/physics/LevelMesh.h"

namespace {

// Two triangles for each of the six faces. Opposite faces are wound alike, so one normal of each
// pair points inward; NavGraph::Cut ignores its sign.
void AppendTriangles(const Solid& box, std::vector<Triangle>& triangles) {
    for (int axis = 0; axis < 3; ++axis) {
        const glm::vec3 out = box.axes[axis] * box.half[axis];
        const glm::vec3 u = box.axes[(axis + 1) % 3] * box.half[(axis + 1) % 3];
        const glm::vec3 v = box.axes[(axis + 2) % 3] * box.half[(axis + 2) % 3];
        for (const float side : {-1.0f, 1.0f}) {
            const glm::vec3 face = box.center + out * side;
            triangles.push_back({{face - u - v, face + u - v, face + u + v}});
            triangles.push_back({{face - u - v, face + u + v, face - u + v}});
        }
    }
}

}  // namespace

NavMesh::NavMesh() = default;
NavMesh::~NavMesh() = default;

NavMesh* NavMesh::Current() {
    const auto& meshes = Navigation::Current().meshes;
    return meshes.empty() ? nullptr : meshes.back();
}

void NavMesh::OnEnabled() { Navigation::Current().meshes.push_back(this); }
void NavMesh::OnDisabled() { std::erase(Navigation::Current().meshes, this); }

void NavMesh::OnStarted() {
    // A graph that Build has already made before the start is kept.
    if (buildAtStart && !_graph) Build();
}

bool NavMesh::IsLevel(const Object& object) const {
    for (const Object* above = &object; above; above = above->Parent())
        if (std::find(tags.begin(), tags.end(), above->Tag()) != tags.end()) return true;
    return false;
}

void NavMesh::Build() {
    std::vector<Triangle> ground;
    std::vector<Solid> blocks;
    for (const Collider* collider : World::Current().FindComponents<Collider>(true)) {
        if (collider->IsTrigger() || !collider->Enabled() || !IsLevel(collider->GetObject())) continue;
        const Solid solid = collider->Shape();
        if (solid.mesh) {
            ground.insert(ground.end(), solid.mesh->Triangles().begin(), solid.mesh->Triangles().end());
        } else if (solid.radius == 0 && !solid.IsEmpty()) {
            AppendTriangles(solid, ground);
            // Blocks are closed by their ground plan, which fits only upright boxes: 0.999 allows
            // a tilt of about 2.5 degrees.
            if (solid.axes[1].y > 0.999f) blocks.push_back(solid);
        }
    }
    if (ground.empty()) Log::Warning("the navigation mesh of \"{}\" finds no level to walk on", Name());
    constexpr float finestCell = 0.05f;
    // Written as a negation so that NaN is caught as well.
    if (!(cellSize >= finestCell)) {
        Log::Error("the navigation mesh of \"{}\" needs a cellSize of at least {}", Name(), finestCell);
        cellSize = finestCell;
    }
    // Whoever still holds the former graph keeps it alive and unchanged.
    _graph = std::make_shared<NavGraph>(NavAgent{agentRadius, agentHeight, maxClimb, maxSlope, cellSize},
                                        std::move(ground), std::move(blocks));
    // The new graph knows no obstacles yet, so the next call of Graph has to supply them.
    _obstaclesChanged = true;
}

std::shared_ptr<const NavGraph> NavMesh::Graph() {
    // The flag is cleared only once there is a graph to take the obstacles.
    if (_graph && std::exchange(_obstaclesChanged, false)) {
        std::vector<Solid> obstacles;
        for (const NavObstacle* obstacle : World::Current().FindComponents<NavObstacle>())
            if (obstacle->ActiveAndEnabled()) obstacles.push_back(obstacle->Shape());
        _graph->SetObstacles(std::move(obstacles));
    }
    return _graph;
}

glm::vec3 NavMesh::Closest(glm::vec3 point) {
    const auto graph = Graph();
    return graph ? graph->Nearest(point).point : point;
}
