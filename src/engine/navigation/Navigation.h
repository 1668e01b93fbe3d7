#pragma once

#include "engine/navigation/PathFollower.h"
#include "engine/object/World.h"
#include "engine/physics/StepList.h"

#include <memory>
#include <vector>

class dtObstacleAvoidanceQuery;
class NavMesh;

// Steps all path followers. They decide where to go on what they all see at the start of the step.
class Navigation final : public FrameSystem {
public:
    static Navigation& Current();
    Navigation();
    ~Navigation() override;

    void OnPhase(FramePhase phase) override;
    // The follower waits for its turn to have a path searched; one that waits already keeps its place.
    void Queue(PathFollower& follower);

    StepList<PathFollower> followers;
    std::vector<NavMesh*> meshes;  // those that are switched on

private:
    // A follower as the others see it.
    struct Walker {
        PathFollower* follower;
        glm::vec3 position;
        glm::vec3 velocity;  // in the time of the world
        glm::vec3 push{0};   // out of others that it has got into
    };
    // What the search for neighbours needs of a walker that avoids others.
    struct Spot {
        glm::vec3 position;
        float radius;
        float speed;
        Walker* walker;
    };
    class Nearest;

    void Step(float seconds);
    void Search();
    void LineUp();
    glm::vec3 Avoid(std::size_t place);
    static void Meet(const Spot& self, const Spot& other, Nearest& nearest);

    std::vector<Ref<PathFollower>> _searches;
    std::vector<Walker> _walkers;
    std::vector<Spot> _line;  // from west to east
    float _largestRadius = 0;
    std::unique_ptr<dtObstacleAvoidanceQuery> _avoidance;
};
