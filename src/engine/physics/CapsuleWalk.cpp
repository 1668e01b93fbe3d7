/*
 * Moves a capsule through one step by measuring it against a list of nearby obstacles. LookAround
 * must come first, because the other methods see just what it gathered; PushOut then frees the
 * capsule, Fly or Go carries it along, and Land may set it down. They all change the same stored
 * capsule, whose center the caller reads at the end. Sweep finds the first stop on a way for them
 * and moves nothing itself.
 */
#include "engine/physics/CapsuleWalk.h"

#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/CollisionWorld.h"
#include "engine/physics/LevelMesh.h"

#include <glm/geometric.hpp>

namespace {

// What a moving capsule keeps between itself and walls, and how far it is lifted to glide over the ground.
constexpr float wallGap = 0.001f;
constexpr float lift = 0.01f;
constexpr int mostTurns = 4;

// Without what leads into a wall.
glm::vec3 Along(glm::vec3 way, glm::vec3 wall) { return way - wall * std::min(glm::dot(way, wall), 0.0f); }

// The same way over the ground, up or down its slope.
glm::vec3 OnSlope(glm::vec3 way, glm::vec3 normal) {
    // Picks the y that makes the way perpendicular to the normal, so x and z keep their pace. For
    // the normal (0.6, 0.8, 0) the way (1, 0, 0) gets y = -0.75. The normal's y must not be zero.
    return {way.x, -(normal.x * way.x + normal.z * way.z) / normal.y, way.z};
}

}  // namespace

void CapsuleWalk::LookAround(CollisionWorld& world, const Object& walker, glm::vec3 way) {
    static std::vector<Triangle> triangles;
    // The margin covers what goes beyond the way itself: climbing a step, the lift and landing. A
    // step height of 0.4 gives 0.42.
    const Bounds around = _capsule.Reach().Moved(way).Grown(_stepHeight + 2 * lift);
    for (const int place : world.Near(around, world.Meeting(walker.Layer()), 0)) {
        const auto& volume = world.At(place);
        if (volume.collider->GetObject().IsBelow(walker)) continue;
        if (!volume.solid.mesh) {
            // This points into the world's own list, so no volume may be added or reshaped while
            // the walk is in use.
            _obstacles.push_back({volume.collider, &volume.solid, {}, volume.solid.Reach()});
            continue;
        }
        // The buffer is shared by all calls and Collect appends to it, so it must be emptied for
        // each mesh.
        triangles.clear();
        volume.solid.mesh->Collect(around, triangles);
        for (const Triangle& triangle : triangles)
            _obstacles.push_back({volume.collider, nullptr, triangle, triangle.Reach()});
    }
}

Gap CapsuleWalk::To(const Obstacle& obstacle, glm::vec3 center) const {
    Solid at = _capsule;
    at.center = center;
    return obstacle.solid ? Between(at, *obstacle.solid) : Between(at, obstacle.triangle);
}

void CapsuleWalk::PushOut() {
    for (int i = 0; i < mostTurns; ++i) {
        // Starting at -0.002 leaves shallower overlaps alone. Each turn treats just the deepest
        // one, as pushing out of it may change the others.
        Gap deepest{-2 * wallGap, {}, {}};
        const Bounds reach = _capsule.Reach();
        for (const Obstacle& obstacle : _obstacles) {
            if (!obstacle.reach.Meets(reach)) continue;
            const Gap gap = To(obstacle, _capsule.center);
            if (gap.distance < deepest.distance) deepest = gap;
        }
        if (deepest.normal == glm::vec3(0)) return;
        // The distance is negative inside an obstacle, so subtracting it moves the capsule outward
        // along the normal.
        _capsule.center -= deepest.normal * deepest.distance;
    }
}

// Steps towards each obstacle by the gap left, divided by how fast it closes, until the step is
// tiny. Head-on with a gap of 0.501 and keepOff 0.001 it goes 0.5, then 0, and stops; on a way of
// length 2 that is a share of 0.25. The nearest stop wins.
CapsuleWalk::Stop CapsuleWalk::Sweep(glm::vec3 way, float keepOff) const {
    Stop stop;
    const float length = glm::length(way);
    if (length == 0) return stop;
    const glm::vec3 direction = way / length;
    const Bounds reach = _capsule.Reach().Moved(way).Grown(keepOff);
    float farthest = length;
    for (const Obstacle& obstacle : _obstacles) {
        if (!obstacle.reach.Meets(reach)) continue;
        float gone = 0;
        for (int i = 0; i < 16; ++i) {
            const Gap gap = To(obstacle, _capsule.center + direction * gone);
            const float closing = -glm::dot(direction, gap.normal);
            // Moving away from the surface or alongside it can't run into it.
            if (closing < 0.001f) break;
            // The gap closes ever more slowly, so this never goes too far.
            const float step = (gap.distance - keepOff) / closing;
            // A capsule already nearer than keepOff gets a negative step. It stops where it is
            // instead of backing off.
            gone = std::max(gone + step, 0.0f);
            if (gone >= farthest) break;
            if (step > 1e-4f) continue;
            farthest = gone;
            stop = {&obstacle, gone / length, gap.normal, gap.point};
            break;
        }
    }
    return stop;
}

void CapsuleWalk::Fly(glm::vec3 way, glm::vec3& velocity) {
    glm::vec3 lastWall(0);
    for (int i = 0; i < mostTurns; ++i) {
        const Stop stop = Sweep(way, wallGap);
        _capsule.center += way * stop.share;
        if (!stop.obstacle) return;
        // Only the part not yet gone is turned along the wall, so sliding adds no distance.
        way = Along(way * (1 - stop.share), stop.normal);
        velocity = Along(velocity, stop.normal);
        if (glm::dot(way, lastWall) < 0) {
            // Between two walls only their common edge leads on.
            const glm::vec3 edge = SafeNormalize(glm::cross(lastWall, stop.normal));
            way = edge * glm::dot(way, edge);
            velocity = edge * glm::dot(velocity, edge);
        }
        lastWall = stop.normal;
    }
}

void CapsuleWalk::Go(glm::vec3 way, glm::vec3 groundNormal, glm::vec3& velocity) {
    // OnSlope replaces y, so a rise is saved here and added again. A fall is dropped, since coming
    // down is left to Land.
    const float up = std::max(way.y, 0.0f);
    way = OnSlope(way, groundNormal);
    way.y += up;
    // Raised a little, the sweep doesn't catch on the ground it stands on. The last line takes the
    // lift back, so each way out of the loop must leave it in place.
    _capsule.center.y += lift;
    glm::vec3 lastWall(0);
    for (int i = 0; i < mostTurns; ++i) {
        const Stop stop = Sweep(way, wallGap);
        _capsule.center += way * stop.share;
        if (!stop.obstacle) break;
        way *= 1 - stop.share;
        if (stop.normal.y >= _walkable) {
            way = OnSlope(way, stop.normal);
            continue;
        }
        // A successful step has already used up the way, so nothing is left to slide.
        if (StepUp(way)) break;
        // A wall neither lifts the walker nor presses it down.
        const glm::vec3 wall = SafeNormalize({stop.normal.x, 0, stop.normal.z});
        way = Along(way, wall);
        velocity = Along(velocity, wall);
        // The slide would lead back into the wall before, so the walker stops in the corner.
        if (glm::dot(way, lastWall) < 0) break;
        lastWall = wall;
    }
    _capsule.center.y -= lift;
}

// Tries up, forward and down in turn, and puts the capsule back unless it got forward and landed
// low enough.
bool CapsuleWalk::StepUp(glm::vec3 way) {
    const glm::vec3 start = _capsule.center;
    const glm::vec3 up(0, _stepHeight, 0);
    _capsule.center += up * Sweep(up, wallGap).share;
    const float raised = _capsule.center.y - start.y;
    const glm::vec3 forward(way.x, 0, way.z);
    const Stop ahead = Sweep(forward, wallGap);
    _capsule.center += forward * ahead.share;
    // The foot's height before the lift, plus one step. A center at 1.01 with half.y and radius of
    // 0.5 each and a step of 0.4 allows ground up to 0.4.
    const float highest = start.y - lift - _capsule.half.y - _capsule.radius + _stepHeight;
    if (const Ground ground = Land(raised); ahead.share > 0 && ground.collider && ground.height <= highest) {
        // Go will subtract the lift afterwards, so it is added to the landed height.
        _capsule.center.y += lift;
        return true;
    }
    _capsule.center = start;
    return false;
}

CapsuleWalk::Ground CapsuleWalk::Land(float depth) {
    const glm::vec3 start = _capsule.center;
    // Starting higher lets the sweep find ground that the capsule already touches. The way down
    // grows by the same amount, so the reach below stays at depth.
    _capsule.center.y += lift;
    const glm::vec3 down(0, -depth - lift, 0);
    const Stop stop = Sweep(down, 0);
    if (stop.obstacle) {
        const glm::vec3 normal = SurfaceNormal(stop);
        if (normal.y >= _walkable) {
            _capsule.center += down * stop.share;
            return {stop.obstacle->collider, normal, stop.point.y};
        }
    }
    _capsule.center = start;
    return {};
}

// On an edge the rounded end touches at a slant, however flat the ground behind the edge is.
glm::vec3 CapsuleWalk::SurfaceNormal(const Stop& stop) const {
    // For a steep touch, a short ray just behind the edge asks the same collider for its real
    // surface. Other triangles of that collider count too, as the flat part may be one of them.
    if (stop.normal.y >= _walkable) return stop.normal;
    const glm::vec3 inward = SafeNormalize({-stop.normal.x, 0, -stop.normal.z});
    const glm::vec3 above = stop.point + inward * lift + glm::vec3(0, lift, 0);
    Contact contact{3 * lift, {}, {}};
    bool found = false;
    for (const Obstacle& obstacle : _obstacles) {
        if (obstacle.collider != stop.obstacle->collider) continue;
        found |= obstacle.solid ? CastRay(above, {0, -1, 0}, *obstacle.solid, contact)
                                : CastRay(above, {0, -1, 0}, obstacle.triangle, contact);
    }
    return found ? contact.normal : stop.normal;
}
