/*
 * Keeps one walker on a Detour corridor, a chain of neighbouring polygons from its place to its
 * target. Stand must come first: it takes the graph and creates the corridor, which Search,
 * LookAhead and Move use unchecked once there is a graph. Search fills the corridor, LookAhead
 * reads the next corner from it, and Move shifts its start. Without a graph or a first polygon,
 * the way is a straight line.
 */
#include "engine/navigation/NavPath.h"

#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/DetourPathCorridor.h>

#include <glm/geometric.hpp>
#include <glm/gtc/type_ptr.hpp>

namespace {

constexpr int longest = 256;
// Farther from its place on the graph than this, a walker was put elsewhere.
constexpr float farOff = 0.5f;

const dtQueryFilter everywhere;

float FlatLength(glm::vec3 way) { return std::hypot(way.x, way.z); }

}  // namespace

NavPath::NavPath() = default;
NavPath::~NavPath() = default;

bool NavPath::Stand(std::shared_ptr<const NavGraph> graph, glm::vec3 position) {
    _graph = std::move(graph);
    const int version = _graph ? _graph->Version() : 0;
    const bool sameGraph = std::exchange(_version, version) == version;
    if (!_graph) {
        _position = position;
        return sameGraph;
    }
    if (!_corridor) {
        _corridor = std::make_unique<dtPathCorridor>();
        _corridor->init(longest);
    }
    if (sameGraph && _corridor->getFirstPoly()) {
        if (FlatLength(position - _position) > 0.001f)
            _corridor->movePosition(&position.x, &_graph->Query(), &everywhere);
        _position = position;
        // The corridor's own position slides along the mesh and stops at walls. A gap of less than
        // farOff to the real position is kept, and Move works it off; with a wider one the
        // corridor starts anew.
        if (FlatLength(position - glm::make_vec3(_corridor->getPos())) < farOff) return true;
    }
    _position = position;
    const NavGraph::Spot spot = _graph->At(position);
    // The chain shrinks to this one polygon, so the old way is lost and the answer is no.
    _corridor->reset(spot.polygon, &spot.point.x);
    return false;
}

void NavPath::Clear() {
    _exists = false;
    if (_corridor) {
        const glm::vec3 place = glm::make_vec3(_corridor->getPos());
        _corridor->reset(_corridor->getFirstPoly(), &place.x);
    }
}

void NavPath::Search(glm::vec3 destination) {
    _destination = destination;
    // Set before the graph is asked, so that a straight way without a graph exists and is whole
    // too.
    _exists = _isWhole = true;
    if (!_graph || !_corridor->getFirstPoly()) return;
    const NavGraph::Spot end = _graph->Nearest(destination);
    if (!end.polygon) return;

    const dtNavMeshQuery& query = _graph->Query();
    const dtPolyRef start = _corridor->getFirstPoly();
    const float* from = _corridor->getPos();
    dtPolyRef polygons[longest];
    int count = 0;
    float free = 0;
    glm::vec3 wall;
    glm::vec3 target = end.point;
    // Mostly the way is clear, which is cheaper to see than to search for.
    query.raycast(start, from, &target.x, &everywhere, &free, &wall.x, polygons, &count, longest);
    // A ray that meets no wall leaves a huge number in free. It is followed in the plane only and
    // may end on another floor, so the last polygon has to match as well.
    if (free <= 1 || count == 0 || polygons[count - 1] != end.polygon) {
        query.findPath(start, end.polygon, from, &target.x, &everywhere, polygons, &count, longest);
        if (count == 0) return;
        _isWhole = polygons[count - 1] == end.polygon;
        // An end out of reach gives a path to the polygon nearest to it; the target becomes that
        // polygon's point closest to the wish.
        if (!_isWhole) query.closestPointOnPoly(polygons[count - 1], &end.point.x, &target.x, nullptr);
    }
    _corridor->setCorridor(&target.x, polygons, count);
}

NavPath::Ahead NavPath::LookAhead() const {
    if (!_graph || !_corridor->getFirstPoly()) return {_destination, FlatLength(_destination - _position)};
    constexpr int mostCorners = 4;
    glm::vec3 corners[mostCorners];
    unsigned char flags[mostCorners];
    dtPolyRef polygons[mostCorners];
    const int count =
        _corridor->findCorners(&corners[0].x, flags, polygons, mostCorners, &_graph->Query(), &everywhere);
    const glm::vec3 target = glm::make_vec3(_corridor->getTarget());
    if (count == 0) return {target, FlatLength(target - _position)};
    float remaining = FlatLength(corners[0] - _position);
    for (int i = 1; i < count; ++i) remaining += FlatLength(corners[i] - corners[i - 1]);
    // With 3 to the first corner, 4 on to a second and 5 from there to the target, 12 remain.
    return {corners[0], remaining + FlatLength(target - corners[count - 1])};
}

glm::vec3 NavPath::Move(glm::vec3 way) {
    if (!_graph || !_corridor->getFirstPoly()) return _position += way;
    const glm::vec3 before = glm::make_vec3(_corridor->getPos());
    const glm::vec3 wanted = before + way;
    _corridor->movePosition(&wanted.x, &_graph->Query(), &everywhere);
    const glm::vec3 place = glm::make_vec3(_corridor->getPos());
    // Who was left beside the graph, close to a wall, comes back to it without a jump.
    glm::vec3 beside = _position - before;
    beside.y = 0;
    const float aside = glm::length(beside);
    // With 0.4 aside and a step of 0.1 the factor is 0.75, so 0.3 stays; a step of 0.4 or more
    // closes the gap.
    _position = place + beside * (aside > 0 ? std::max(1 - glm::length(way) / aside, 0.0f) : 0);
    return _position;
}
