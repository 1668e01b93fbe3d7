/*
 * Turns a path into motion in stages: Search finds the way, Decide sets the desired velocity,
 * Accelerate brings the real velocity closer to it, and Go moves and turns the object. Navigation
 * calls these in that order in each step and may put a velocity that avoids others between Decide
 * and Accelerate. A requested search stays pending from SearchPath until Search or Stop. Advance
 * runs Decide and Accelerate by hand and leaves the transform alone.
 */
#include "engine/navigation/PathFollower.h"

#include "engine/navigation/NavMesh.h"
#include "engine/navigation/NavPath.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/CharacterMotor.h"
#include "engine/physics/Collider.h"
#include "engine/physics/CollisionWorld.h"

#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

namespace {

glm::vec3 Flat(glm::vec3 way) { return {way.x, 0, way.z}; }

glm::vec3 Shortened(glm::vec3 way, float longest) {
    const float length = glm::length(way);
    return length > longest ? way * (longest / length) : way;
}

// The navigation mesh knows heights only roughly; the level itself is exact.
float GroundHeight(const Object& walker, glm::vec3 place) {
    constexpr float reach = 0.5f;
    CollisionWorld& world = CollisionWorld::Current();
    const glm::vec3 above = place + glm::vec3(0, reach, 0);
    const Bounds column = Bounds{place, place}.Grown(reach);
    // It starts out as a contact at the place itself, so where the ray finds nothing the height
    // stays as it was. The ray begins 0.5 above the place and looks 0.5 below it.
    Contact ground{2 * reach, place, {}};
    for (const int near : world.Near(column, world.Meeting(walker.Layer()), 0)) {
        const auto& volume = world.At(near);
        if (!volume.collider->Carrier()) CastRay(above, {0, -1, 0}, volume.solid, ground);
    }
    return ground.point.y;
}

}  // namespace

PathFollower::PathFollower() : _path(std::make_unique<NavPath>()) {}
PathFollower::~PathFollower() = default;

void PathFollower::OnEnabled() {
    Navigation::Current().followers.Add(*this);
    // A turn that came while the follower was off was used up without a search, so a pending one
    // has to be queued again.
    if (_pathPending) Navigation::Current().Queue(*this);
}

void PathFollower::OnDisabled() {
    Navigation::Current().followers.Remove(*this);
    // Path, destination and a pending search outlast being switched off; only the motion ends.
    _velocity = _desiredVelocity = extraVelocity = glm::vec3(0);
}

void PathFollower::SetDestination(glm::vec3 destination) {
    _destination = destination;
    _hasDestination = true;
}

void PathFollower::SearchPath() {
    // While a search is pending a new destination needs no second request, since Search reads the
    // destination only when its turn comes.
    if (!_hasDestination || _pathPending) return;
    _pathPending = true;
    _reachedEnd = false;
    Navigation::Current().Queue(*this);
}

bool PathFollower::HasPath() const { return _path->Exists(); }

void PathFollower::Stop() {
    _path->Clear();
    // An entry may still wait in the queue; without a destination Search passes over it.
    _hasDestination = _pathPending = _reachedEnd = false;
    _velocity = _desiredVelocity = extraVelocity = glm::vec3(0);
}

float PathFollower::RemainingDistance() const {
    return HasPath() ? _path->LookAhead().remaining : std::numeric_limits<float>::infinity();
}

void PathFollower::Teleport(glm::vec3 position) { Teleport(position, GetTransform().Rotation()); }

void PathFollower::Teleport(glm::vec3 position, glm::quat rotation) {
    CollisionWorld::Current().glide.Forget(GetObject());
    GetTransform().SetPosition(position);
    GetTransform().SetRotation(rotation);
    _velocity = glm::vec3(0);
    SearchPath();
}

glm::vec3 PathFollower::ClampToMesh(glm::vec3 point) const {
    NavMesh* mesh = NavMesh::Current();
    return mesh ? mesh->Closest(point) : point;
}

// The motor has the unit while it is on.
bool PathFollower::HasUnit() const {
    const CharacterMotor* motor = canMove ? Get<CharacterMotor>() : nullptr;
    return canMove && (!motor || !motor->ActiveAndEnabled());
}

bool PathFollower::Stand() {
    NavMesh* mesh = NavMesh::Current();
    return _path->Stand(mesh ? mesh->Graph() : nullptr, GetTransform().Position());
}

void PathFollower::Search() {
    if (!_hasDestination) return;
    // The object may have moved since the request, and the path has to begin where it stands now.
    Stand();
    _path->Search(_destination);
    _pathPending = false;
    _sinceSearch = 0;
    _reachedEnd = _path->LookAhead().remaining <= endDistance;
}

void PathFollower::Decide(float seconds) {
    const bool onItsWay = Stand();
    _sinceSearch += seconds;
    if (_hasDestination && !_pathPending && _path->Exists()) {
        const bool outdated = !_path->IsWhole() || _path->Destination() != _destination;
        // Off its way, it queues at once; for a changed destination or a path that falls short,
        // only once per repathInterval. The path isn't marked as pending, so the old one is
        // followed meanwhile.
        if (!onItsWay || (outdated && _sinceSearch >= repathInterval)) {
            _sinceSearch = 0;
            Navigation::Current().Queue(*this);
        }
    }

    _desiredVelocity = glm::vec3(0);
    if (!_path->Exists()) return;
    const auto [next, remaining] = _path->LookAhead();
    const bool isThere = remaining <= endDistance;
    // While a requested search is pending, nearness to the old path's end must not count as
    // arrival.
    if (!_pathPending) _reachedEnd = isThere;
    if (isThere || !canMove) return;
    // With a slowDownDistance of 1 and 0.75 remaining, a maxSpeed of 3 gives 2.25. A distance of 0
    // means full pace to the end and avoids the division.
    const float pace = slowDownDistance > 0 ? std::min(remaining / slowDownDistance, 1.0f) : 1;
    _desiredVelocity = SafeNormalize(Flat(next - GetTransform().Position())) * (maxSpeed * pace);
}

void PathFollower::Accelerate(glm::vec3 velocity, float seconds) {
    // With a maxAcceleration of 20, a step of 0.02 seconds changes the velocity by at most 0.4.
    _velocity += Shortened(velocity - _velocity, maxAcceleration * seconds);
    _velocity = Shortened(_velocity, maxSpeed);
}

glm::quat PathFollower::Turned(float seconds) const {
    const glm::quat rotation = GetTransform().Rotation();
    // Who has no velocity, such as one whose position is driven by something else, turns towards
    // where it wants to go.
    const glm::vec3 way = Flat(_velocity == glm::vec3(0) ? _desiredVelocity : _velocity);
    if (glm::length(way) < 0.05f) return rotation;
    const glm::quat wanted = LookRotation(way);
    // A quaternion and its negative are the same rotation, so the absolute value picks the shorter
    // turn. The limit of 1 keeps rounding errors out of acos.
    const float angle = 2 * std::acos(std::min(std::abs(glm::dot(rotation, wanted)), 1.0f));
    const float turn = glm::radians(turnSpeed) * seconds;
    // At 720 degrees per second, 0.02 seconds allow 14.4 degrees, which is 0.16 of a turn of 90.
    // An angle of 0 takes the first branch and is never divided by.
    return angle <= turn ? wanted : glm::slerp(rotation, wanted, turn / angle);
}

void PathFollower::Go(glm::vec3 push, float seconds) {
    // Taken before any return, so that a push lasts one step even when the object stays put.
    const glm::vec3 extra = std::exchange(extraVelocity, {});
    const bool hasUnit = HasUnit(), drives = hasUnit && drivesPosition;
    if (!drives) _velocity = glm::vec3(0);
    // Being pushed out of others goes at half of maxSpeed at most: 0.03 in 0.02 seconds at a speed
    // of 3.
    const glm::vec3 way = (_velocity + extra) * seconds + Shortened(push, maxSpeed * seconds / 2);
    const glm::quat rotation = hasUnit && drivesRotation ? Turned(seconds) : GetTransform().Rotation();
    if (rotation == GetTransform().Rotation() && (!drives || way == glm::vec3(0))) return;

    CollisionWorld::Current().glide.Moves(GetObject());
    GetTransform().SetRotation(rotation);
    if (!drives || way == glm::vec3(0)) return;
    glm::vec3 place = _path->Move(way);
    place.y = GroundHeight(GetObject(), place);
    GetTransform().SetPosition(place);
}

void PathFollower::Advance(float seconds, glm::vec3& nextPosition, glm::quat& nextRotation) {
    // The caller gives the world's seconds, while Decide, Accelerate and Turned count in the
    // unit's own.
    seconds *= timeFactor;
    Decide(seconds);
    Accelerate(_desiredVelocity, seconds);
    nextRotation = Turned(seconds);
    nextPosition = GetTransform().Position() + _velocity * seconds;
}
