#pragma once

#include "engine/physics/Solid.h"

#include <cstdint>
#include <memory>
#include <vector>

class dtNavMesh;
class dtNavMeshQuery;

// For whom a graph is made, and how finely.
struct NavAgent {
    float radius;
    float height;
    float climb;
    float slope;  // degrees
    float cellSize;
};

// Where units of one size can walk. It is kept in square tiles, so that a gate that opens costs little.
class NavGraph {
public:
    // Blocks are the boxes of the level, which have no walkable inside.
    NavGraph(const NavAgent& agent, std::vector<Triangle> ground, std::vector<Solid> blocks);
    ~NavGraph();

    // The boxes that close the way at present.
    void SetObstacles(std::vector<Solid> obstacles);
    // No two graphs, and no two states of one, have the same number.
    int Version() const { return _version; }

    struct Spot {
        std::uint32_t polygon = 0;  // none
        glm::vec3 point{0};
    };
    // Where somebody stands.
    Spot At(glm::vec3 feet) const;
    // The place for a destination, whose height is not known well.
    Spot Nearest(glm::vec3 point) const;
    dtNavMeshQuery& Query() const { return *_query; }

private:
    struct Tile;

    void Build(int x, int z);
    bool Cut(Tile& tile, const Bounds& reach) const;
    // The nearest place in a box around this point.
    Spot Within(glm::vec3 extents, glm::vec3 point) const;

    NavAgent _agent;
    std::vector<Triangle> _ground;
    std::vector<Solid> _blocks;
    std::vector<Solid> _obstacles;
    Bounds _reach;
    int _columns = 0;
    int _rows = 0;
    int _version;
    std::unique_ptr<dtNavMesh> _mesh;
    std::unique_ptr<dtNavMeshQuery> _query;
};
