#pragma once

#include "engine/physics/Solid.h"

#include <vector>

class Collider;
class CollisionWorld;
class Object;

// One step of an upright capsule through the volumes around it.
class CapsuleWalk {
public:
    struct Ground {
        Collider* collider = nullptr;
        glm::vec3 normal{0, 1, 0};
        float height = 0;  // where the capsule touches it
    };

    // Ground is walkable while its normal points up at least this far.
    CapsuleWalk(const Solid& capsule, float walkable, float stepHeight)
        : _capsule(capsule), _walkable(walkable), _stepHeight(stepHeight) {}

    // Looks around, as far as the walk may lead. The walker's own volumes don't count.
    void LookAround(CollisionWorld& world, const Object& walker, glm::vec3 way);
    // Leaves what it has got into.
    void PushOut();
    // Goes a way and slides along what stands in it; the velocity loses what was stopped.
    void Fly(glm::vec3 way, glm::vec3& velocity);
    // The same over ground: keeps its pace up and down slopes and climbs low steps.
    void Go(glm::vec3 way, glm::vec3 groundNormal, glm::vec3& velocity);
    // Comes down onto walkable ground that is at most this far below.
    Ground Land(float depth);

    glm::vec3 Center() const { return _capsule.center; }

private:
    struct Obstacle {
        Collider* collider;
        const Solid* solid;  // none: it is the triangle
        Triangle triangle;
        Bounds reach;
    };
    struct Stop {
        const Obstacle* obstacle = nullptr;
        float share = 1;  // of the way
        glm::vec3 normal{0};
        glm::vec3 point{0};
    };

    Gap To(const Obstacle& obstacle, glm::vec3 center) const;
    Stop Sweep(glm::vec3 way, float keepOff) const;
    bool StepUp(glm::vec3 way);
    glm::vec3 SurfaceNormal(const Stop& stop) const;

    Solid _capsule;
    float _walkable;
    float _stepHeight;
    std::vector<Obstacle> _obstacles;
};
