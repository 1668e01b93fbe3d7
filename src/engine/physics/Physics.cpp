/*
 * Answers overlap and cast questions about the current world. Each question first gathers volumes
 * by their bounds, then tests the exact shapes, then sorts what it found. The layers are used as
 * given; the table of meeting layers plays no part. Rays and moving solids share OnWay and differ
 * just in the contact test that they pass to it.
 */
#include "engine/physics/Physics.h"

#include "engine/physics/Collider.h"
#include "engine/physics/CollisionWorld.h"

#include <glm/common.hpp>

namespace {

// Where endless rays end.
constexpr float farAway = 100'000;

// Asks every volume that may reach into the bounds.
template <class Ask>
void AskNear(const Bounds& bounds, LayerMask layers, Triggers triggers, Ask ask) {
    CollisionWorld& world = CollisionWorld::Current();
    // Objects moved since the last physics step are found where they are now.
    world.Refresh();
    // The list belongs to the world and the next search overwrites it, so ask must not start
    // another question.
    for (const int place : world.Near(bounds, layers, triggers == Triggers::Included ? layers : 0)) {
        const auto& volume = world.At(place);
        ask(*volume.collider, volume.solid);
    }
}

std::vector<Collider*> Overlapping(const Solid& solid, LayerMask layers, Triggers triggers) {
    std::vector<Collider*> found;
    AskNear(solid.Reach(), layers, triggers, [&](Collider& collider, const Solid& other) {
        if (Overlap(solid, other)) found.push_back(&collider);
    });
    // Places are used again and say nothing about order; age gives the same order for the same
    // colliders.
    std::sort(found.begin(), found.end(),
              [](const Collider* a, const Collider* b) { return a->Age() < b->Age(); });
    return found;
}

// Asks every volume near the way for its contact.
template <class FindContact>
std::vector<PhysicsHit> OnWay(const Bounds& start, glm::vec3 direction, float distance, LayerMask layers,
                              Triggers triggers, FindContact findContact) {
    // A negative distance becomes 0, and an infinite one ends at 100000, which keeps the bounds of
    // the way finite.
    distance = std::clamp(distance, 0.0f, farAway);
    std::vector<PhysicsHit> hits;
    AskNear(start.Moved(direction * distance), layers, triggers, [&](Collider& collider, const Solid& solid) {
        // The contact goes in with the full distance as its limit and comes out with that of the
        // hit.
        Contact contact{distance, {}, {}};
        if (findContact(solid, contact))
            hits.push_back({&collider, contact.distance, contact.point, contact.normal});
    });
    std::sort(hits.begin(), hits.end(), [](const PhysicsHit& a, const PhysicsHit& b) {
        // Nearest first. Volumes hit at the same distance come in order of age, so ties don't
        // change from call to call.
        return a.distance == b.distance ? a.collider->Age() < b.collider->Age() : a.distance < b.distance;
    });
    return hits;
}

std::vector<PhysicsHit> CastAll(const Solid& moving, glm::vec3 direction, float distance, LayerMask layers,
                                Triggers triggers) {
    direction = SafeNormalize(direction);
    return OnWay(moving.Reach(), direction, distance, layers, triggers,
                 [&](const Solid& solid, Contact& contact) {
                     if (!Cast(moving, direction, solid, contact)) return false;
                     // A solid that overlaps at the start has no clear point of touch. It reports
                     // its own center and a normal against the way.
                     if (contact.distance == 0) contact = {0, moving.center, -direction};
                     return true;
                 });
}

}  // namespace

std::vector<Collider*> Physics::OverlapSphere(glm::vec3 center, float radius, LayerMask layers,
                                              Triggers triggers) {
    return Overlapping({.center = center, .radius = radius}, layers, triggers);
}

std::vector<Collider*> Physics::OverlapBox(glm::vec3 center, glm::vec3 halfSize, glm::quat rotation,
                                           LayerMask layers, Triggers triggers) {
    // A negative half size counts like a positive one: (-1, 2, 1) makes the same box as (1, 2, 1).
    const Solid box{
        .center = center, .axes = glm::mat3_cast(SafeRotation(rotation)), .half = glm::abs(halfSize)};
    return Overlapping(box, layers, triggers);
}

std::optional<PhysicsHit> Physics::Raycast(glm::vec3 from, glm::vec3 direction, float distance,
                                           LayerMask layers, Triggers triggers) {
    // The hits come sorted, so the first is the nearest. All volumes on the way are still tested
    // for it.
    const auto hits = RaycastAll(from, direction, distance, layers, triggers);
    return hits.empty() ? std::nullopt : std::optional(hits.front());
}

std::vector<PhysicsHit> Physics::RaycastAll(glm::vec3 from, glm::vec3 direction, float distance,
                                            LayerMask layers, Triggers triggers) {
    direction = SafeNormalize(direction);
    // Without a direction there is no ray, so even a volume around the start isn't reported.
    if (direction == glm::vec3(0)) return {};
    // A ray has no width, so its starting bounds are a single point, stretched along the way.
    return OnWay(
        {from, from}, direction, distance, layers, triggers,
        [&](const Solid& solid, Contact& contact) { return CastRay(from, direction, solid, contact); });
}

std::vector<PhysicsHit> Physics::SphereCastAll(glm::vec3 from, float radius, glm::vec3 direction,
                                               float distance, LayerMask layers, Triggers triggers) {
    return CastAll({.center = from, .radius = radius}, direction, distance, layers, triggers);
}

std::vector<PhysicsHit> Physics::BoxCastAll(glm::vec3 from, glm::vec3 halfSize, glm::quat rotation,
                                            glm::vec3 direction, float distance, LayerMask layers,
                                            Triggers triggers) {
    const Solid box{
        .center = from, .axes = glm::mat3_cast(SafeRotation(rotation)), .half = glm::abs(halfSize)};
    // The box keeps its rotation on the whole way; only its center moves.
    return CastAll(box, direction, distance, layers, triggers);
}

glm::vec3 Physics::Gravity() { return CollisionWorld::Current().gravity; }

void Physics::SetLayerTable(const OrderedMap<int, std::vector<int>>& table) {
    CollisionWorld::Current().SetLayerTable(table);
}
