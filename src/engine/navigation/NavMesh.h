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
    // The mesh that is switched on in the scene; the newest of several.
    static NavMesh* Current();

    void SetTags(std::vector<std::string> tags) { _tags = std::move(tags); }
    void SetBuildAtStart(bool buildAtStart) { _buildAtStart = buildAtStart; }
    // Works the whole mesh out anew.
    void Build();
    bool IsBuilt() const { return _graph != nullptr; }

    // The nearest point on the mesh; the point itself when there is none near.
    glm::vec3 Closest(glm::vec3 point);

    // Obstacles came, went or moved; the mesh follows before it is used again.
    void ObstaclesChanged() { _obstaclesChanged = true; }
    // None before the mesh is built.
    const NavGraph* Graph();

    NavMesh();
    ~NavMesh() override;
    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;

    FIELDS(NavMesh, _tags, _buildAtStart, _agentRadius, _agentHeight, _maxClimb, _maxSlope, _cellSize)
    OPERATIONS(NavMesh, Build)

private:
    bool IsLevel(const Object& object) const;

    std::vector<std::string> _tags{"Ground"};
    bool _buildAtStart = true;
    float _agentRadius = 0.4f;
    float _agentHeight = 1.8f;
    float _maxClimb = 0.4f;
    float _maxSlope = 45;  // degrees
    float _cellSize = 0.2f;

    std::unique_ptr<NavGraph> _graph;
    bool _obstaclesChanged = false;
};
