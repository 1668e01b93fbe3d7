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
    // Where to go. The path is looked for in one of the next physics steps and then again every so often;
    // until the first search is done the path is pending.
    void SetDestination(glm::vec3 destination);
    const glm::vec3& Destination() const { return _destination; }
    void SearchPath();
    bool PathPending() const { return _pathPending; }
    bool HasPath() const;
    // Forgets path, destination and speed.
    void Stop();
    bool ReachedEnd() const { return _reachedEnd; }
    // Along the path; endless without one.
    float RemainingDistance() const;

    // What it wants, and how it really moves.
    const glm::vec3& DesiredVelocity() const { return _desiredVelocity; }
    const glm::vec3& Velocity() const { return _velocity; }

    // Whether it moves by itself at all, and which parts of the object's pose it then drives.
    bool CanMove() const { return _canMove; }
    void SetCanMove(bool canMove) { _canMove = canMove; }
    bool DrivesPosition() const { return _drivesPosition; }
    void SetDrivesPosition(bool drives) { _drivesPosition = drives; }
    bool DrivesRotation() const { return _drivesRotation; }
    void SetDrivesRotation(bool drives) { _drivesRotation = drives; }

    // One step by hand: says where the object would go next and leaves moving it to the caller.
    void Advance(float seconds, glm::vec3& nextPosition, glm::quat& nextRotation);

    // Puts the object somewhere at once. The way to the destination is looked for anew.
    void Teleport(glm::vec3 position);
    void Teleport(glm::vec3 position, glm::quat rotation);
    // The nearest point on the navigation mesh.
    glm::vec3 ClampToMesh(glm::vec3 point) const;

    // Units per second. It is the caller's: a slowed unit gets a lower limit.
    float MaxSpeed() const { return _maxSpeed; }
    void SetMaxSpeed(float speed) { _maxSpeed = speed; }
    void SetMaxAcceleration(float acceleration) { _maxAcceleration = acceleration; }
    void SetTurnSpeed(float degreesPerSecond) { _turnSpeed = degreesPerSecond; }
    void SetSlowDownDistance(float distance) { _slowDownDistance = distance; }
    void SetEndDistance(float distance) { _endDistance = distance; }
    void SetRepathInterval(float seconds) { _repathInterval = seconds; }
    // How fast the unit's own time runs. It counts for turning and for the extra velocity.
    float TimeFactor() const { return _timeFactor; }
    void SetTimeFactor(float factor) { _timeFactor = factor; }
    // A push from outside, such as a pull towards something, used up by the next step.
    const glm::vec3& ExtraVelocity() const { return _extraVelocity; }
    void SetExtraVelocity(glm::vec3 velocity) { _extraVelocity = velocity; }

    // Whether it walks around others, and they around it.
    bool Avoids() const { return _avoids; }
    void SetAvoids(bool avoids) { _avoids = avoids; }
    float Radius() const { return _radius; }

    PathFollower();
    ~PathFollower() override;
    void OnEnabled() override;
    void OnDisabled() override;

    FIELDS(PathFollower, _radius, _maxSpeed, _maxAcceleration, _turnSpeed, _slowDownDistance, _endDistance,
           _repathInterval, _avoids, _canMove, _drivesPosition, _drivesRotation)

private:
    friend class Navigation;

    // The parts of one step. First everybody decides where to go, then everybody goes.
    void Search();
    void Decide(float seconds);
    void Accelerate(glm::vec3 velocity, float seconds);
    void Go(glm::vec3 push, float seconds);
    glm::quat Turned(float seconds) const;
    bool Drives() const;
    // Takes up the path where the object stands; says no when it was taken off its way.
    bool Stand();

    float _radius = 0.4f;
    float _maxSpeed = 3;
    float _maxAcceleration = 20;
    float _turnSpeed = 720;  // degrees per second
    float _slowDownDistance = 1;
    float _endDistance = 0.5f;
    float _repathInterval = 0.5f;
    bool _avoids = true;
    bool _canMove = true;
    bool _drivesPosition = true;
    bool _drivesRotation = true;

    glm::vec3 _destination{0};
    bool _hasDestination = false;
    bool _pathPending = false;
    bool _reachedEnd = false;
    float _sinceSearch = 0;
    float _timeFactor = 1;
    glm::vec3 _desiredVelocity{0};
    glm::vec3 _velocity{0};
    glm::vec3 _extraVelocity{0};
    std::unique_ptr<NavPath> _path;
};
