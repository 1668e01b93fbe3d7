#pragma once

#include "engine/physics/BoxTree.h"
#include "engine/physics/Solid.h"

#include <span>
#include <vector>

// Triangles in the world, ready to be searched by place.
class LevelMesh {
public:
    // Three indices into the points make a triangle; one that names a missing point is left out.
    LevelMesh(std::span<const glm::vec3> points, std::span<const int> indices);

    const std::vector<Triangle>& Triangles() const { return _triangles; }
    const Bounds& Reach() const { return _reach; }
    void Collect(const Bounds& bounds, std::vector<Triangle>& found) const;

private:
    std::vector<Triangle> _triangles;
    Bounds _reach{glm::vec3(0), glm::vec3(0)};
    BoxTree _tree;
};
