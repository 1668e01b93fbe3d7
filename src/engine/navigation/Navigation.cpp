#include "engine/navigation/Navigation.h"

#include "engine/physics/CollisionWorld.h"

#include <recastnavigation/DetourObstacleAvoidance.h>

#include <glm/geometric.hpp>

namespace {

// So many paths are searched in one step; the others wait.
constexpr int searchesPerStep = 32;
constexpr int mostNeighbours = 6;
// Others count while they may be met within so many seconds.
constexpr float foresight = 1.5f;

const dtObstacleAvoidanceParams avoidanceParams{
    .velBias = 0.4f,
    .weightDesVel = 2,
    .weightCurVel = 0.75f,
    .weightSide = 0.75f,
    .weightToi = 2.5f,
    .horizTime = foresight,
    .gridSize = 33,
    .adaptiveDivs = 5,
    .adaptiveRings = 2,
    .adaptiveDepth = 2,
};

}  // namespace

Navigation& Navigation::Current() {
    // Motors step before followers.
    CollisionWorld::Current();
    return World::Current().System<Navigation>();
}

Navigation::Navigation() : _avoidance(std::make_unique<dtObstacleAvoidanceQuery>()) {
    _avoidance->init(mostNeighbours, 0);
}

Navigation::~Navigation() = default;

void Navigation::OnPhase(FramePhase phase) {
    if (phase == FramePhase::UnitMotion) Step(Clock::PhysicsStep());
}

void Navigation::Queue(PathFollower& follower) {
    if (std::find(_searches.begin(), _searches.end(), &follower) == _searches.end())
        _searches.emplace_back(&follower);
}

void Navigation::Search() {
    const auto count = std::min<std::size_t>(_searches.size(), searchesPerStep);
    for (std::size_t i = 0; i < count; ++i)
        if (_searches[i] && _searches[i]->ActiveAndEnabled()) _searches[i]->Search();
    _searches.erase(_searches.begin(), _searches.begin() + static_cast<std::ptrdiff_t>(count));
}

void Navigation::Step(float seconds) {
    followers.Tidy();
    Search();
    followers.ForEach([&](PathFollower& follower) { follower.Decide(seconds); });

    _walkers.clear();
    followers.ForEach([&](PathFollower& follower) {
        _walkers.push_back({&follower, follower.GetTransform().Position(), follower._velocity});
    });
    for (Walker& walker : _walkers)
        if (walker.follower->drivesPosition && walker.follower->HasUnit())
            walker.follower->Accelerate(Avoid(walker), seconds);
    for (const Walker& walker : _walkers) walker.follower->Go(walker.push, seconds);
}

glm::vec3 Navigation::Avoid(Walker& walker) {
    const PathFollower& self = *walker.follower;
    const glm::vec3 desired = self._desiredVelocity;
    if (!self.avoids) return desired;

    struct Neighbour {
        const Walker* walker;
        float distance;
    };
    static std::vector<Neighbour> near;
    near.clear();
    for (const Walker& other : _walkers) {
        if (&other == &walker || !other.follower->avoids) continue;
        const glm::vec3 between = walker.position - other.position;
        const float room = self.radius + other.follower->radius;
        const float reach = room + (self.maxSpeed + glm::length(other.velocity)) * foresight;
        const float squared = between.x * between.x + between.z * between.z;
        if (squared > reach * reach || std::abs(between.y) > 2) continue;
        const float distance = std::sqrt(squared);
        near.push_back({&other, distance - room});
        if (distance >= room) continue;
        // Two on the very same spot part by age.
        const glm::vec3 away = distance > 0.001f ? glm::vec3(between.x, 0, between.z) / distance
                                                 : glm::vec3(&other < &walker ? 1 : -1, 0, 0);
        walker.push += away * ((room - distance) / 2);
    }
    if (near.empty() || desired == glm::vec3(0)) return desired;

    const std::size_t count = std::min<std::size_t>(near.size(), mostNeighbours);
    std::partial_sort(near.begin(), near.begin() + static_cast<std::ptrdiff_t>(count), near.end(),
                      [](const Neighbour& a, const Neighbour& b) {
                          return a.distance == b.distance ? a.walker < b.walker : a.distance < b.distance;
                      });
    _avoidance->reset();
    for (std::size_t i = 0; i < count; ++i) {
        const Walker& other = *near[i].walker;
        _avoidance->addCircle(&other.position.x, other.follower->radius, &other.velocity.x,
                              &other.follower->_desiredVelocity.x);
    }
    glm::vec3 chosen(0);
    _avoidance->sampleVelocityAdaptive(&walker.position.x, self.radius, glm::length(desired),
                                       &walker.velocity.x, &desired.x, &chosen.x, &avoidanceParams);
    return chosen;
}
