/*
 * Stores triangles with a tree over their bounds; the tree holds indices into the triangle list,
 * so that list must keep its order.
 */
#include "engine/physics/LevelMesh.h"

LevelMesh::LevelMesh(std::span<const glm::vec3> points, std::span<const int> indices) {
    const auto known = [&](int index) { return index >= 0 && index < std::ssize(points); };
    for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
        const int a = indices[i], b = indices[i + 1], c = indices[i + 2];
        if (!known(a) || !known(b) || !known(c)) continue;
        const Triangle triangle{{points[a], points[b], points[c]}};
        const Bounds reach = triangle.Reach();
        _tree.Add(reach, static_cast<int>(_triangles.size()));
        // The first triangle replaces the zero box, which would otherwise stretch the reach to the
        // origin.
        _reach = _triangles.empty()
                     ? reach
                     : Bounds{glm::min(_reach.low, reach.low), glm::max(_reach.high, reach.high)};
        _triangles.push_back(triangle);
    }
    _tree.Balance();
}

void LevelMesh::Collect(const Bounds& bounds, std::vector<Triangle>& found) const {
    static std::vector<int> near;
    near.clear();
    _tree.Collect(bounds, near);
    // Sorting gives the order of the triangle list, whatever order the tree finds them in.
    std::sort(near.begin(), near.end());
    for (const int index : near) found.push_back(_triangles[index]);
}
