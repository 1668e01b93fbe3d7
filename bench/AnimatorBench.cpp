/*
 * Times physics-step frames in a world of 200 units whose animators share one controller. The
 * controller is built once and links thirty states into a ring, so the units keep fading from one
 * skill to the next. The component types are registered before the first object is created, and
 * the timed loop holds nothing but the call to the world's frame.
 */
#include "engine/animation/AnimationComponents.h"
#include "engine/animation/Animator.h"
#include "engine/object/Registration.h"
#include "engine/object/World.h"

#include <benchmark/benchmark.h>

namespace {

class Busy : public StateBehaviour {
public:
    float moved = 0;
    void OnStateMoved(Animator&, const AnimatorStateInfo& state, int) override {
        moved += state.normalizedTime;
    }
};

class Hitter : public Component {
public:
    int hits = 0;
    // The controller's events name this operation as the text "Hit", so the two have to stay the
    // same.
    OPERATIONS(Hitter, Hit)
    void Hit(const std::string&) { ++hits; }
};

std::shared_ptr<AnimatorController> MakeController() {
    AnimatorLayer layer;
    AnimatorState idle;
    idle.name = "Idle";
    idle.length = 2;
    idle.loop = true;
    layer.states = {idle};
    for (int i = 0; i < 30; ++i) {
        AnimatorState skill;
        skill.name = "skill_" + std::to_string(i);
        skill.length = 0.8f;
        skill.speedParameter = "AttackSpeed";
        skill.events = {{0.2f, "Hit", "a"}, {0.5f, "Hit", "b"}, {0.8f, "Hit", "c"}};
        skill.behaviours = {BehaviourSettings(Busy{}), BehaviourSettings(Busy{})};
        // skill_28 leads to skill_29 and skill_29 back to skill_0, so the chain has no end.
        skill.transitions = {
            {.to = i < 29 ? "skill_" + std::to_string(i + 1) : "skill_0", .exitTime = 1, .fade = 0.1f}};
        layer.states.push_back(std::move(skill));
    }
    layer.start = "skill_0";
    // These names have to match the trigger parameters declared below. Nothing here sets them, so
    // they add conditions without sending a unit to Idle.
    for (const char* trigger : {"CCEnd", "Stun", "Air", "Death"})
        layer.fromAnywhere.push_back({.to = "Idle", .conditions = {{trigger}}});
    std::vector<AnimatorParameter> parameters{{"AttackSpeed", AnimatorParameterKind::Float, 1}};
    for (const char* trigger : {"CCEnd", "Stun", "Air", "Death"})
        parameters.push_back({trigger, AnimatorParameterKind::Trigger});
    return std::make_shared<AnimatorController>(AnimatorPlan{std::move(parameters), {std::move(layer)}});
}

// 200 units that fight without a pause. With 200 motors a physics step has 2 ms.
void Animators(benchmark::State& state) {
    RegisterAnimationComponents();
    REGISTER_COMPONENT(Hitter, Component);
    World world;
    const auto controller = MakeController();
    for (int i = 0; i < 200; ++i) {
        Object& unit = Object::Create("unit");
        unit.Add<Hitter>();
        Animator& animator = unit.Add<Animator>();
        animator.clock = AnimationClock::PhysicsSteps;
        animator.SetController(controller);
        // Spreads the units over states and times: unit 50 starts in skill_20 at 0.25.
        animator.Play("skill_" + std::to_string(i % 30), 0, i / 200.0f);
    }
    for (auto _ : state) world.Frame(Clock::PhysicsStep());
}
BENCHMARK(Animators)->Unit(benchmark::kMillisecond);

}  // namespace
