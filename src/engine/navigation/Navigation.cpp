#include "engine/navigation/Navigation.h"

#include "engine/physics/CollisionWorld.h"

#include <recastnavigation/DetourObstacleAvoidance.h>

#include <glm/geometric.hpp>

#include <algorithm>
#include <array>
#include <limits>
#include <span>

namespace {

// So many paths are searched in one step; the others wait.
constexpr int searchesPerStep = 32;
constexpr int mostNeighbours = 6;
// With all of them nearer than this, a walker is in a throng.
constexpr float throngGap = 0.5f;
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

// The few neighbours with the narrowest gaps between them and a walker.
class Navigation::Nearest {
public:
    using Neighbour = std::pair<float, const Walker*>;

    explicit Nearest(float widestGap) : _widestGap(widestGap) {}

    // Nobody behind a wider one needs to be offered.
    float WidestGap() const { return _widestGap; }
    std::span<const Neighbour> All() const { return {_neighbours.data(), _count}; }

    void Offer(float gap, const Walker& walker) {
        const Neighbour neighbour(gap, &walker);
        std::size_t place = _count;
        for (; place > 0 && neighbour < _neighbours[place - 1]; --place)
            _neighbours[place] = _neighbours[place - 1];
        _neighbours[place] = neighbour;
        if (_count < mostNeighbours) ++_count;
        if (_count == mostNeighbours) _widestGap = _neighbours[_count - 1].first;
    }

private:
    std::array<Neighbour, mostNeighbours + 1> _neighbours;  // the last takes the one that drops out
    std::size_t _count = 0;
    float _widestGap;
};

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
    const auto ownTime = [&](const PathFollower& one) { return seconds * one.timeFactor; };
    followers.ForEach([&](PathFollower& follower) { follower.Decide(ownTime(follower)); });

    _walkers.clear();
    followers.ForEach([&](PathFollower& follower) {
        _walkers.push_back(
            {&follower, follower.GetTransform().Position(), follower._velocity * follower.timeFactor});
    });
    LineUp();
    const auto walks = [](const PathFollower& one) {
        return one.drivesPosition && one.timeFactor > 0 && one.HasUnit();
    };
    for (const Walker& walker : _walkers)
        if (PathFollower& one = *walker.follower; !one.avoids && walks(one))
            one.Accelerate(one._desiredVelocity, ownTime(one));
    for (std::size_t place = 0; place < _line.size(); ++place)
        if (PathFollower& one = *_line[place].walker->follower; walks(one))
            one.Accelerate(Avoid(place), ownTime(one));
    for (const Walker& walker : _walkers) walker.follower->Go(walker.push, ownTime(*walker.follower));
}

void Navigation::LineUp() {
    _line.clear();
    _largestRadius = 0;
    for (Walker& walker : _walkers) {
        if (!walker.follower->avoids) continue;
        _line.push_back({walker.position, walker.follower->radius, glm::length(walker.velocity), &walker});
        _largestRadius = std::max(_largestRadius, walker.follower->radius);
    }
    std::ranges::sort(_line, {}, [](const Spot& spot) { return std::pair(spot.position.x, spot.walker); });
}

// Looks along the line to both sides, only as far as anybody can still be among the nearest.
glm::vec3 Navigation::Avoid(std::size_t place) {
    const Spot& self = _line[place];
    const Walker& walker = *self.walker;
    const glm::vec3 desired = walker.follower->_desiredVelocity;
    // Who stands still only gets pushed by those that he touches.
    Nearest nearest(desired == glm::vec3(0) ? 0 : std::numeric_limits<float>::infinity());
    const auto look = [&](std::size_t at) {
        if (at >= _line.size()) return false;
        const float leastGap =
            std::abs(_line[at].position.x - self.position.x) - self.radius - _largestRadius;
        if (leastGap > std::max(nearest.WidestGap(), 0.0f)) return false;
        Meet(self, _line[at], nearest);
        return true;
    };
    bool west = true, east = true;
    for (std::size_t steps = 1; west || east; ++steps) {
        west = west && steps <= place && look(place - steps);
        east = east && look(place + steps);
    }
    if (nearest.All().empty() || desired == glm::vec3(0)) return desired;

    // How it sees the others in its own time: in a fast one they hardly move.
    const float toOwnTime = 1 / walker.follower->timeFactor;
    _avoidance->reset();
    for (const auto& [gap, other] : nearest.All()) {
        const glm::vec3 velocity = other->velocity * toOwnTime;
        const glm::vec3 wanted =
            other->follower->_desiredVelocity * (other->follower->timeFactor * toOwnTime);
        _avoidance->addCircle(&other->position.x, other->follower->radius, &velocity.x, &wanted.x);
    }
    // In a throng there is no fine way to be found, and most of a large battle's time would go here.
    dtObstacleAvoidanceParams params = avoidanceParams;
    if (nearest.WidestGap() < throngGap) params.adaptiveDepth = 1;
    glm::vec3 chosen(0);
    _avoidance->sampleVelocityAdaptive(&walker.position.x, self.radius, glm::length(desired),
                                       &walker.follower->_velocity.x, &desired.x, &chosen.x, &params);
    return chosen;
}

void Navigation::Meet(const Spot& self, const Spot& other, Nearest& nearest) {
    const glm::vec3 between = self.position - other.position;
    const float room = self.radius + other.radius;
    const float squared = between.x * between.x + between.z * between.z;
    const PathFollower& follower = *self.walker->follower;
    const float approach = follower.maxSpeed + other.speed / follower.timeFactor;
    const float reach = room + std::min(approach * foresight, std::max(nearest.WidestGap(), 0.0f));
    if (squared > reach * reach || std::abs(between.y) > 2) return;
    const float distance = std::sqrt(squared);
    nearest.Offer(distance - room, *other.walker);
    if (distance >= room) return;
    // Two on the very same spot part by age.
    const glm::vec3 away = distance > 0.001f ? glm::vec3(between.x, 0, between.z) / distance
                                             : glm::vec3(other.walker < self.walker ? 1 : -1, 0, 0);
    self.walker->push += away * ((room - distance) / 2);
}
