/*
 * Turns level triangles into a tiled Detour mesh and finds the place on it that is nearest to a
 * point. The constructor lays a grid over the ground's bounds and runs Build for each tile; Build
 * has Cut work out the polygons with Recast, then packs them and hands them to _mesh. SetObstacles
 * rebuilds just the tiles near boxes that differ, which is why _ground and _blocks are kept. At
 * and Nearest search through _query, which reads the same _mesh and so sees rebuilt tiles at once.
 */
#include "engine/navigation/NavGraph.h"

#include "engine/object/Transform.h"

#include <recastnavigation/DetourNavMesh.h>
#include <recastnavigation/DetourNavMeshBuilder.h>
#include <recastnavigation/DetourNavMeshQuery.h>
#include <recastnavigation/Recast.h>

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

namespace {

constexpr int tileCells = 96;
constexpr int cornersPerPolygon = 6;
constexpr unsigned char closed = RC_NULL_AREA;

int NewVersion() {
    static int versions = 0;
    return ++versions;
}

// The free function is part of the type, so each return from Cut, the early ones included, gives
// Recast's memory back.
template <auto Free>
struct Freed {
    template <class T>
    void operator()(T* made) const {
        Free(made);
    }
};
template <class T, auto Free>
using Made = std::unique_ptr<T, Freed<Free>>;

// The comparison is exact, so even the slightest move or turn counts as a change.
bool SameBox(const Solid& a, const Solid& b) {
    return a.center == b.center && a.axes == b.axes && a.half == b.half;
}

// Closes the ground plan of an upright box between two heights.
void Close(rcContext& context, const Solid& box, float low, float high, rcCompactHeightfield& field) {
    const glm::vec3 x = box.axes[0] * box.half.x, z = box.axes[2] * box.half.z;
    // The corners must follow the outline around, or the sides would cross. Recast reads only
    // their x and z; low and high give the heights.
    const glm::vec3 corners[] = {box.center - x - z, box.center + x - z, box.center + x + z,
                                 box.center - x + z};
    rcMarkConvexPolyArea(&context, &corners[0].x, 4, low, high, closed, field);
}

}  // namespace

// The stages of one tile on the way from triangles to polygons.
struct NavGraph::Tile {
    rcContext context{false};
    Made<rcPolyMesh, rcFreePolyMesh> polygons{rcAllocPolyMesh()};
    Made<rcPolyMeshDetail, rcFreePolyMeshDetail> heights{rcAllocPolyMeshDetail()};
};

NavGraph::NavGraph(const NavAgent& agent, std::vector<Triangle> ground, std::vector<Solid> blocks)
    : _agent(agent), _ground(std::move(ground)), _blocks(std::move(blocks)), _version(NewVersion()) {
    // A single point stands in for missing ground: front() needs a triangle, and the grid still
    // gets one tile.
    if (_ground.empty()) _ground.push_back({{glm::vec3(0), glm::vec3(0), glm::vec3(0)}});
    _reach = _ground.front().Reach();
    for (const Triangle& triangle : _ground) {
        const Bounds reach = triangle.Reach();
        _reach = {glm::min(_reach.low, reach.low), glm::max(_reach.high, reach.high)};
    }
    const float tileSize = tileCells * _agent.cellSize;
    _columns = static_cast<int>((_reach.high.x - _reach.low.x) / tileSize) + 1;
    _rows = static_cast<int>((_reach.high.z - _reach.low.z) / tileSize) + 1;

    // A polygon's number holds the tile's in as many bits as the tiles need, and 22 bits in all.
    int tileBits = 1;
    while (1 << tileBits < _columns * _rows) ++tileBits;
    // A grid of 3 by 3 needs 4 bits for its tiles, which leaves 18 for the polygons of each. The
    // cap of 14 leaves at least 8, or 256 polygons. Detour's 32-bit references need the other 10
    // bits to tell a replaced tile from its successor.
    tileBits = std::min(tileBits, 14);
    const dtNavMeshParams params{
        {_reach.low.x, _reach.low.y, _reach.low.z}, tileSize, tileSize, 1 << tileBits, 1 << (22 - tileBits)};
    _mesh = std::make_unique<dtNavMesh>();
    _mesh->init(&params);
    for (int z = 0; z < _rows; ++z)
        for (int x = 0; x < _columns; ++x) Build(x, z);
    _query = std::make_unique<dtNavMeshQuery>();
    _query->init(_mesh.get(), 2048);
}

NavGraph::~NavGraph() = default;

void NavGraph::SetObstacles(std::vector<Solid> obstacles) {
    std::vector<Bounds> changed;
    // The margin must cover the border that Cut looks at beyond a tile, or a neighbour would keep
    // an outdated edge. With a radius of 0.4 and cells of 0.2 the border is 5 cells, 1.0, and the
    // margin 1.2.
    const auto compare = [&](const std::vector<Solid>& these, const std::vector<Solid>& others) {
        for (const Solid& box : these)
            if (std::none_of(others.begin(), others.end(),
                             [&](const Solid& other) { return SameBox(box, other); }))
                changed.push_back(box.Reach().Grown(_agent.radius + 4 * _agent.cellSize));
    };
    // Both directions are needed: the first finds boxes that went, the second those that came. A
    // moved box counts at its old and its new place.
    compare(_obstacles, obstacles);
    compare(obstacles, _obstacles);
    if (changed.empty()) return;
    // Has to come before the rebuilding, since Cut reads _obstacles.
    _obstacles = std::move(obstacles);

    const float tileSize = tileCells * _agent.cellSize;
    for (int z = 0; z < _rows; ++z) {
        for (int x = 0; x < _columns; ++x) {
            const glm::vec3 low(_reach.low.x + x * tileSize, _reach.low.y, _reach.low.z + z * tileSize);
            const Bounds tile{low, {low.x + tileSize, _reach.high.y + _agent.height, low.z + tileSize}};
            if (std::any_of(changed.begin(), changed.end(),
                            [&](const Bounds& one) { return one.Meets(tile); }))
                Build(x, z);
        }
    }
    _version = NewVersion();
}

void NavGraph::Build(int x, int z) {
    // Detour refuses a tile where one already lies. If nothing walkable is found below, the place
    // stays empty.
    if (const dtTileRef old = _mesh->getTileRefAt(x, z, 0)) _mesh->removeTile(old, nullptr, nullptr);
    const float tileSize = tileCells * _agent.cellSize;
    const glm::vec3 low(_reach.low.x + x * tileSize, _reach.low.y, _reach.low.z + z * tileSize);
    const Bounds reach{low, {low.x + tileSize, _reach.high.y, low.z + tileSize}};
    Tile tile;
    if (!Cut(tile, reach)) return;

    rcPolyMesh& polygons = *tile.polygons;
    // The default filter of the queries passes over polygons without any flag.
    std::fill_n(polygons.flags, polygons.npolys, 1);
    dtNavMeshCreateParams params{};
    params.verts = polygons.verts;
    params.vertCount = polygons.nverts;
    params.polys = polygons.polys;
    params.polyAreas = polygons.areas;
    params.polyFlags = polygons.flags;
    params.polyCount = polygons.npolys;
    params.nvp = polygons.nvp;
    params.detailMeshes = tile.heights->meshes;
    params.detailVerts = tile.heights->verts;
    params.detailVertsCount = tile.heights->nverts;
    params.detailTris = tile.heights->tris;
    params.detailTriCount = tile.heights->ntris;
    params.walkableHeight = _agent.height;
    params.walkableRadius = _agent.radius;
    params.walkableClimb = _agent.climb;
    params.tileX = x;
    params.tileY = z;
    std::copy_n(polygons.bmin, 3, params.bmin);
    std::copy_n(polygons.bmax, 3, params.bmax);
    params.cs = polygons.cs;
    params.ch = polygons.ch;
    params.buildBvTree = true;
    unsigned char* data = nullptr;
    int size = 0;
    if (!dtCreateNavMeshData(&params, &data, &size)) return;
    // Once added, the data belongs to the mesh, which frees it with the tile; after a failure it
    // is still ours.
    if (dtStatusFailed(_mesh->addTile(data, size, DT_TILE_FREE_DATA, 0, nullptr))) dtFree(data);
}

// Works the polygons of a tile out; says whether there are any.
bool NavGraph::Cut(Tile& tile, const Bounds& reach) const {
    const float cell = _agent.cellSize, cellHeight = cell / 2;
    // Radius and height round up and the climb rounds down, so no agent gets more room than it
    // has. A radius of 0.4, a height of 1.8 and a climb of 0.4 give 2, 18 and 4 with cells of 0.2.
    const int radius = static_cast<int>(std::ceil(_agent.radius / cell));
    const int height = static_cast<int>(std::ceil(_agent.height / cellHeight));
    const int climb = static_cast<int>(_agent.climb / cellHeight);
    // Neighbours must come to the same result along the common edge.
    const int border = radius + 3;
    const int cells = tileCells + 2 * border;
    const float flattest = std::cos(glm::radians(_agent.slope));

    Bounds around = reach.Grown(border * cell);
    around.low.y = reach.low.y - cellHeight / 2;
    around.high.y = reach.high.y + _agent.height;
    std::vector<Triangle> triangles;
    std::vector<unsigned char> areas;
    for (const Triangle& triangle : _ground) {
        if (!triangle.Reach().Meets(around)) continue;
        const glm::vec3(&corners)[3] = triangle.corners;
        const glm::vec3 normal = SafeNormalize(glm::cross(corners[1] - corners[0], corners[2] - corners[0]));
        triangles.push_back(triangle);
        // Steep triangles stay in as closed ones, because they still stand in the way. The sign of
        // the normal is ignored, since the corners may run either way around.
        areas.push_back(std::abs(normal.y) >= flattest ? RC_WALKABLE_AREA : closed);
    }
    // Recast gets the address of the first triangle and reads on from there, so there must be one,
    // and a Triangle must hold nothing but its corners.
    if (triangles.empty()) return false;

    rcContext& context = tile.context;
    const Made<rcHeightfield, rcFreeHeightField> spans(rcAllocHeightfield());
    const Made<rcCompactHeightfield, rcFreeCompactHeightfield> field(rcAllocCompactHeightfield());
    const Made<rcContourSet, rcFreeContourSet> outlines(rcAllocContourSet());
    if (!rcCreateHeightfield(&context, *spans, cells, cells, &around.low.x, &around.high.x, cell,
                             cellHeight) ||
        !rcRasterizeTriangles(&context, &triangles[0].corners[0].x, areas.data(),
                              static_cast<int>(areas.size()), *spans, climb))
        return false;
    // Runs first, as it makes low steps such as kerbs walkable again; the next two filters can
    // then still close those at a ledge or without headroom.
    rcFilterLowHangingWalkableObstacles(&context, climb, *spans);
    rcFilterLedgeSpans(&context, height, climb, *spans);
    rcFilterWalkableLowHeightSpans(&context, height, *spans);
    if (!rcBuildCompactHeightfield(&context, height, climb, *spans, *field)) return false;

    // Closes the inside but stops two height steps below the top, which stays walkable: a block
    // from 0 to 1 with steps of 0.1 is closed up to 0.8.
    for (const Solid& block : _blocks)
        if (block.Reach().Meets(around))
            Close(context, block, block.center.y - block.half.y,
                  block.center.y + block.half.y - 2 * cellHeight, *field);
    // Unlike a block, an obstacle is closed up to its very top, and from one climb below its
    // bottom, so that the floor is caught even if the box hovers a little above it.
    for (const Solid& obstacle : _obstacles)
        if (obstacle.Reach().Meets(around))
            Close(context, obstacle, obstacle.center.y - obstacle.half.y - _agent.climb,
                  obstacle.center.y + obstacle.half.y, *field);

    // Eroding comes after all closing, so that the radius is kept from blocks and obstacles too.
    // Each stage needs the one before, and the first failure ends the chain. With cells of 0.2,
    // isolated regions under 30 cells, 1.2 square units, are dropped, and outline edges are split
    // at 12 units.
    return rcErodeWalkableArea(&context, radius, *field) && rcBuildDistanceField(&context, *field) &&
           rcBuildRegions(&context, *field, border, 30, 400) &&
           rcBuildContours(&context, *field, 1.3f, static_cast<int>(12 / cell), *outlines) &&
           rcBuildPolyMesh(&context, *outlines, cornersPerPolygon, *tile.polygons) &&
           tile.polygons->npolys > 0 &&
           rcBuildPolyMeshDetail(&context, *tile.polygons, *field, 6 * cell, cellHeight, *tile.heights);
}

// At the edge of the level the query also names polygons outside its box, and leaves out nearer ones.
NavGraph::Spot NavGraph::Within(glm::vec3 extents, glm::vec3 point) const {
    const dtQueryFilter filter;
    Spot spot;
    _query->findNearestPoly(&point.x, &extents.x, &filter, &spot.polygon, &spot.point.x);
    const glm::vec3 way = glm::abs(spot.point - point);
    // Height is left unchecked here. If the query found nothing, polygon is 0 and either result
    // means none.
    return way.x <= extents.x && way.z <= extents.z ? spot : Spot{};
}

NavGraph::Spot NavGraph::At(glm::vec3 feet) const {
    const Spot spot = Within({2 * _agent.radius, _agent.height, 2 * _agent.radius}, feet);
    return spot.polygon ? spot : Nearest(feet);
}

NavGraph::Spot NavGraph::Nearest(glm::vec3 point) const {
    // Enough to span the whole level from any height: for a level from 0 to 10, a point at 30 and
    // a height of 1.8 it is 41.8.
    const float tall = _reach.high.y - _reach.low.y + std::abs(point.y - _reach.low.y) + _agent.height;
    // First what lies right below. Only who is under the whole level is lifted: others would end on a wall.
    Spot above{0, point};
    for (const float wide : {0.05f, 3.0f, 30.0f}) {
        const Spot spot = Within({wide, tall, wide}, point);
        if (!spot.polygon) continue;
        if (spot.point.y < point.y + _agent.height) return spot;
        if (!above.polygon) above = spot;
    }
    // Reached when no width found a place low enough: gives the narrowest find above, or the point
    // itself with polygon 0.
    return above;
}
