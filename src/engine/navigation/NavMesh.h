#pragma once

#include "engine/object/Component.h"

#include <glm/vec3.hpp>

#include <memory>
#include <string>
#include <vector>

class NavGraph;

// The ground that units can walk on by themselves, worked out from the level while the game runs: the mesh
// and box colliders, triggers aside, of the objects with one of its tags and of everything below them. Hidden
// ones count too, since areas of a stage are shown one after another. Where there is no mesh, path followers
// walk straight.
class NavMesh final : public Component {
public:
    std::vector<std::string> tags{"Ground"};
    bool buildAtStart = true;
    float agentRadius = 0.4f;
    float agentHeight = 1.8f;
    float maxClimb = 0.4f;
    float maxSlope = 45;  // degrees
    float cellSize = 0.2f;
    FIELDS(NavMesh, tags, buildAtStart, agentRadius, agentHeight, maxClimb, maxSlope, cellSize)
    OPERATIONS(NavMesh, Build)

    // The mesh that is switched on in the scene; the newest of several.
    static NavMesh* Current();

    // Works the whole mesh out anew.
    void Build();
    // The nearest point on the mesh; the point itself when there is none near.
    glm::vec3 Closest(glm::vec3 point);

    // Obstacles came, went or moved; the mesh follows before it is used again.
    void ObstaclesChanged() { _obstaclesChanged = true; }
    // None before the mesh is built.
    std::shared_ptr<const NavGraph> Graph();

    NavMesh();
    ~NavMesh() override;
    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;

private:
    bool IsLevel(const Object& object) const;

    std::shared_ptr<NavGraph> _graph;
    bool _obstaclesChanged = false;
};
