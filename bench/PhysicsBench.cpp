/*
 * Times three workloads on the same kind of scene, a wavy ground of triangles with 200 boxes
 * strewn over it. One moves motors that ask their owner for a velocity, one sends followers over a
 * navigation mesh, and one does nothing but build that mesh. Component types are registered before
 * the world exists, and the ground and obstacles come before whatever walks on them or is built
 * from them. Setting up stays outside the timed loops, and the two moving workloads also run 60
 * steps untimed.
 */
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/PathFollower.h"
#include "engine/object/Registration.h"
#include "engine/object/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CharacterMotor.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PhysicsComponents.h"
#include "engine/physics/SphereCollider.h"

#include <benchmark/benchmark.h>

namespace {

constexpr float fieldSize = 80;

// Walks in a straight line and turns at random from time to time.
class Wanderer : public Component, public MotorOwner {
public:
    void OnCreated() override {
        _motor = &GetObject().Add<CharacterMotor>();
        _motor->SetCapsule(0.4f, 1.8f);
        _motor->SetOwner(this);
    }
    // The result is what this leaves in `velocity`. On stable ground the walk replaces it whole,
    // and with it any speed left from falling. In the air the sideways part stays as it was and
    // only y changes, by 10 units a second for each second.
    void UpdateVelocity(glm::vec3& velocity, float seconds) override {
        // True for about one call in sixty. Until the first time `_way` is zero and the unit
        // stands still. A way drawn in the air counts only after landing.
        if (Random::Range(0, 60) == 0) _way = {Random::Range(-4.0f, 4.0f), 0, Random::Range(-4.0f, 4.0f)};
        if (_motor->OnStableGround())
            velocity = _way;
        else
            velocity.y -= 10 * seconds;
    }

private:
    Ref<CharacterMotor> _motor;
    glm::vec3 _way{0};
};

// A field of gentle hills, made of triangles of 2 by 2 units.
void MakeGround() {
    // 80 / 2 = 40 cells a side, so 41 by 41 points and 40 * 40 * 2 = 3,200 triangles.
    constexpr int cells = static_cast<int>(fieldSize) / 2;
    std::vector<glm::vec3> points;
    std::vector<int> triangles;
    for (int z = 0; z <= cells; ++z) {
        for (int x = 0; x <= cells; ++x) {
            const glm::vec2 place(2.0f * x - fieldSize / 2, 2.0f * z - fieldSize / 2);
            points.emplace_back(place.x, std::sin(place.x * 0.2f) + std::cos(place.y * 0.2f), place.y);
            // The last column and row have points, but no cell begins there. Without this check
            // `corner + 1` would join the end of one row to the start of the next, and `above`
            // would run past the last point.
            if (x == cells || z == cells) continue;
            // For x = 3 and z = 2, `corner` is 2 * 41 + 3 = 85 and `above` is 126, which gives the
            // triangles 85, 126, 86 and 86, 126, 127. Points of the next row don't exist yet at
            // this moment, which is fine as the mesh is set only after both loops.
            const int corner = z * (cells + 1) + x, above = corner + cells + 1;
            triangles.insert(triangles.end(), {corner, above, corner + 1, corner + 1, above, above + 1});
        }
    }
    Object& ground = Object::Create("ground");
    ground.SetTag("Ground");
    ground.Add<MeshCollider>().SetMesh(std::move(points), std::move(triangles));
}

// The height counts from y = 0 and not from the surface, which lies between -2 and 2. So 3 is
// above every hill.
glm::vec3 SomewhereAbove(float height) {
    // 80 / 2 - 3 = 37, which keeps everything three units away from the rim.
    constexpr float edge = fieldSize / 2 - 3;
    return {Random::Range(-edge, edge), height, Random::Range(-edge, edge)};
}

void MakeObstacles(int count) {
    for (int i = 0; i < count; ++i) {
        Object& obstacle = Object::Create("obstacle");
        obstacle.SetTag("Ground");
        obstacle.GetTransform().SetPosition(SomewhereAbove(0));
        obstacle.GetTransform().SetEulerAngles({0, Random::Range(0.0f, 360.0f), 0});
        obstacle.Add<BoxCollider>().SetSize({1.5f, 8, 1.5f});
    }
}

// 200 motors among 200 obstacles: together with 200 animators under 2 ms a physics step. With the argument 1
// every unit also has a trigger that looks for others nearby.
void Motors(benchmark::State& state) {
    RegisterPhysicsComponents();
    REGISTER_COMPONENT(Wanderer, Component);
    World world;
    // Layer 7 of the senses is listed with the units on 11, and the units with layer 0. The ground
    // and obstacles set no layer of their own.
    Physics::SetLayerTable({{7, {11}}, {11, {0}}});
    MakeGround();
    MakeObstacles(200);
    for (int i = 0; i < 200; ++i) {
        Object& unit = Object::Create("unit");
        unit.SetLayer(11);
        unit.GetTransform().SetPosition(SomewhereAbove(3));
        unit.Add<Wanderer>();
        if (state.range(0) == 0) continue;
        // A child of the unit, so the trigger goes wherever the unit goes.
        Object& senses = Object::Create("senses", &unit);
        senses.SetLayer(7);
        SphereCollider& sphere = senses.Add<SphereCollider>();
        sphere.SetTrigger(true);
        sphere.SetRadius(8);
    }
    // Lets the units drop from their starting height before anything is measured.
    for (int i = 0; i < 60; ++i) world.Frame(Clock::PhysicsStep());
    for (auto _ : state) world.Frame(Clock::PhysicsStep());
}
BENCHMARK(Motors)->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

// 200 path followers that go somewhere else whenever they have arrived.
void Followers(benchmark::State& state) {
    RegisterPhysicsComponents();
    World world;
    Physics::SetLayerTable({{11, {0}}});
    MakeGround();
    MakeObstacles(200);
    // Built last, when the ground and all obstacles are in place.
    Object::Create("mesh").Add<NavMesh>().Build();
    std::vector<PathFollower*> followers;
    for (int i = 0; i < 200; ++i) {
        Object& unit = Object::Create("unit");
        unit.SetLayer(11);
        unit.GetTransform().SetPosition(SomewhereAbove(0));
        followers.push_back(&unit.Add<PathFollower>());
    }
    const auto step = [&] {
        for (PathFollower* follower : followers) {
            // Leaves alone who waits for a path or is still on the way. A follower without a path,
            // as all are at first, is given a new place at each step until it has one.
            if (follower->PathPending() || (follower->HasPath() && !follower->ReachedEnd())) continue;
            follower->SetDestination(SomewhereAbove(0));
            follower->SearchPath();
        }
        world.Frame(Clock::PhysicsStep());
    };
    for (int i = 0; i < 60; ++i) step();
    for (auto _ : state) step();
}
BENCHMARK(Followers)->Unit(benchmark::kMillisecond);

void NavMeshBuild(benchmark::State& state) {
    RegisterPhysicsComponents();
    World world;
    MakeGround();
    MakeObstacles(200);
    NavMesh& mesh = Object::Create("mesh").Add<NavMesh>();
    for (auto _ : state) mesh.Build();
}
BENCHMARK(NavMeshBuild)->Unit(benchmark::kMillisecond);

}  // namespace
