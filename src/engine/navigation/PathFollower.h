#pragma once

#include "engine/object/Component.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

#include <memory>

class NavPath;

// Walks its object along a path on the navigation mesh, once in each physics step, and around other
// followers. The object's transform is the one place where the unit stands: whoever moves it in between hands
// over simply so. A follower never drives an object whose character motor is on; it still knows the way and
// its desired velocity.
class PathFollower final : public Component {
public:
    float radius = 0.4f;
    float maxSpeed = 3;  // units per second
    float maxAcceleration = 20;
    float turnSpeed = 720;        // degrees per second
    float slowDownDistance = 1;   // before the end
    float endDistance = 0.5f;     // so near the end counts as reached
    float repathInterval = 0.5f;  // seconds until a changed destination is followed without being asked to
    // Whether it walks around others, and they around it.
    bool avoids = true;
    // Whether it moves by itself at all, and which parts of the object's pose it then drives.
    bool canMove = true;
    bool drivesPosition = true;
    bool drivesRotation = true;
    FIELDS(PathFollower, radius, maxSpeed, maxAcceleration, turnSpeed, slowDownDistance, endDistance,
           repathInterval, avoids, canMove, drivesPosition, drivesRotation)

    // How fast the unit's own time runs. All seconds here are its own, so with a factor of 20 it walks 20
    // times as fast as others see it, and speeds up, turns and stops in a twentieth of the time.
    float timeFactor = 1;
    // A push from outside, such as a pull towards something, used up by the next step.
    glm::vec3 extraVelocity{0};

    // Where to go. The search is done in one of the next physics steps; until then the path is pending.
    void SetDestination(glm::vec3 destination);
    const glm::vec3& Destination() const { return _destination; }
    void SearchPath();
    bool PathPending() const { return _pathPending; }
    bool HasPath() const;
    bool ReachedEnd() const { return _reachedEnd; }
    // Along the path; endless without one.
    float RemainingDistance() const;
    // Forgets path, destination and speed.
    void Stop();

    // What it wants, and how it really moves.
    const glm::vec3& DesiredVelocity() const { return _desiredVelocity; }
    const glm::vec3& Velocity() const { return _velocity; }

    // One step by hand: says where the object would go next and leaves moving it to the caller.
    void Advance(float seconds, glm::vec3& nextPosition, glm::quat& nextRotation);

    // Puts the object somewhere at once. The way to the destination is looked for anew.
    void Teleport(glm::vec3 position);
    void Teleport(glm::vec3 position, glm::quat rotation);
    // The nearest point on the navigation mesh.
    glm::vec3 ClampToMesh(glm::vec3 point) const;

    PathFollower();
    ~PathFollower() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Navigation;

    // The parts of one step, in the unit's own time. First everybody decides where to go, then everybody
    // goes.
    void Search();
    void Decide(float seconds);
    void Accelerate(glm::vec3 velocity, float seconds);
    void Go(glm::vec3 push, float seconds);
    glm::quat Turned(float seconds) const;
    bool HasUnit() const;
    // Takes up the path where the object stands; says no when it was taken off its way.
    bool Stand();

    glm::vec3 _destination{0};
    bool _hasDestination = false;
    bool _pathPending = false;
    bool _reachedEnd = false;
    float _sinceSearch = 0;
    glm::vec3 _desiredVelocity{0};
    glm::vec3 _velocity{0};
    std::unique_ptr<NavPath> _path;
};
