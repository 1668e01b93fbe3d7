/*
 * Checks when the timed events of an animation state reach the unit, and how the particle sets of
 * its model show, stay behind and come back. The event tests hand a list of events to Play, which
 * wraps them in a state of one second, and then move the animator on with Step. The unit appends
 * whatever it is told to one string, so a single comparison covers which events fired, in what
 * order and how often. The particle tests call the model directly and let the world's time run
 * instead.
 */
#include "app/Registration.h"
#include "combat/skills/AnimationKeyEventReciver.h"
#include "combat/skills/states/AiModuleAnimationEventReciver.h"
#include "combat/units/AIModule.h"
#include "engine/animation/Animator.h"
#include "engine/content/TreeBuilder.h"
#include "engine/object/Registration.h"
#include "support/Play.h"

#include <gtest/gtest.h>
#include <boost/json/parse.hpp>

namespace {

// Writes down what its animation tells it.
class ListeningUnit : public AIModule {
public:
    std::string heard;

    void CustomUnitEvent(const std::string& arg) override { heard += arg; }
    void IndicatorActive(std::string_view, int, int, glm::vec2, int) override { heard += "["; }
    // A call without an index is left out of the string, so a closing bracket stands for the end
    // of one particular indicator.
    void IndicatorOff(int, std::optional<int> index) override { heard += index ? "]" : ""; }
};

class AnimationEventTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        RegisterGame();
        REGISTER_COMPONENT(ListeningUnit, AIModule);
    }

    static AiModuleAnimationEventData Say(const char* word, float time, bool loop = false) {
        return {AiModuleEventType::CustomUnitEvent, time, word, 0, {}, loop};
    }
    // A state of one second.
    void Play(std::vector<AiModuleAnimationEventData> events, bool loop = false) {
        AiModuleAnimationEventReciver reciver;
        reciver._animationEventDatas = std::move(events);
        AnimatorState step, idle;
        step.name = "Step";
        step.length = 1;
        step.loop = loop;
        step.behaviours = {BehaviourSettings(reciver)};
        idle.name = "Idle";
        // Step is the first state, and the tests rely on the animator starting in it. Idle has no
        // events and serves as the place to leave for.
        animator.SetController(
            std::make_shared<AnimatorController>(AnimatorPlan{{}, {{.states = {step, idle}}}}));
    }

    World world;
    Object& object = TreeBuilder().Build(boost::json::parse(R"({
        "components": { "ListeningUnit": {}, "Animator": { "clock": "ByHand" }, "AnimationKeyEventReciver": {
            "_dataCollection": { "tied": { "Root": "Tied", "DetachWhenStateChange": true, "DestroyTime": 1 },
                                 "free": { "Root": "Free", "ParticleType": "OutSide", "DestroyTime": 0 } } } },
        "children": [{ "name": "Tied", "active": false }, { "name": "Free", "active": false, "position": [0, 1, 0] }]
    })")
                                             .as_object(),
                                         "Unit", nullptr);
    // Members are built in the order they are declared, so these three must stay below the object
    // they are looked up in.
    ListeningUnit& unit = *object.Get<ListeningUnit>();
    Animator& animator = *object.Get<Animator>();
    AnimationKeyEventReciver& model = *object.Get<AnimationKeyEventReciver>();
};

TEST_F(AnimationEventTest, FiresInOrderOfTimeAndNeverAfterTheStateIsLeft) {
    // Listed out of order on purpose. Up to 0.6 seconds come a at 0, the indicator's start at 0.1,
    // b at 0.5 and the indicator's end at 0.55. The c at 0.7 is still ahead when the state is left
    // and must be dropped.
    Play({Say("c", 0.7f),
          Say("b", 0.5f),
          {.Eventkey = AiModuleEventType::Indicator, .MultiProgressBar = {0.1f, 0.55f}},
          Say("a", 0)});
    animator.Step(0.6f);
    animator.Play("Idle");
    animator.Step(1);
    EXPECT_EQ(unit.heard, "a[b]");
}

TEST_F(AnimationEventTest, ALoopFiresWhatItSteppedOverAndOnlyLoopingEventsAgain) {
    Play({Say("a", 0.1f), Say("b", 0.9f, true)}, true);
    // The steps end at 0.85, 1.05, 1.55 and 1.95. The first passes a, the second passes b just
    // before the loop starts over, the third passes a again without firing it, and the last fires
    // the looping b once more.
    for (const float seconds : {0.85f, 0.2f, 0.5f, 0.4f}) animator.Step(seconds);
    EXPECT_EQ(unit.heard, "abb");
}

TEST_F(AnimationEventTest, AStateThatFadesIntoItselfStartsItsEventsOver) {
    Play({Say("a", 0.5f)});
    animator.Step(0.8f);
    animator.CrossFade("Step", 0.2f);
    animator.Step(0.1f);
    // The new run is now at 0.3, short of the event at 0.5, although the old run had passed it.
    // The next step takes it to 0.6 and a second a is heard.
    animator.Step(0.2f);
    EXPECT_EQ(unit.heard, "a");
    animator.Step(0.3f);
    EXPECT_EQ(unit.heard, "aa");
}

TEST_F(AnimationEventTest, ATiedSetStaysBehindOnlyWhileItShows) {
    const Object& set = *object.Find("Tied");
    // Leaving Idle and returning at once is enough of a change to detach the set.
    const auto comeBackToIdle = [&] {
        unit.SetCharacterState(CharacterState::Run);
        unit.SetCharacterState(CharacterState::Idle);
    };
    model.Init();
    model.DisplayParticle("tied");
    // Showing a set that is already out must not keep it from being detached and brought back
    // later.
    model.DisplayParticle("tied");
    comeBackToIdle();
    EXPECT_TRUE(set.ActiveSelf() && !set.Parent());

    // Longer than the set's DestroyTime of 1, so the second change of state finds nothing left to
    // detach and the set is back under its unit.
    Pass(1.1f);
    comeBackToIdle();
    EXPECT_FALSE(set.ActiveSelf());
    EXPECT_EQ(set.Parent(), &object);
}

TEST_F(AnimationEventTest, ASetShowsForAsLongAsItsUnitsTimeRuns) {
    model.Init();
    unit.SetUnitTimeScale(4);  // as a hero's while the time stands still for all others
    model.DisplayParticle("tied");
    // At four times the speed the set's 1 second is over after 0.25.
    Pass(0.35f);
    EXPECT_FALSE(object.Find("Tied")->ActiveSelf());
}

TEST_F(AnimationEventTest, AFreeSetStartsWhereTheUnitIsAndGoesWithIt) {
    // A Ref turns empty when its object is destroyed, which the last check depends on.
    const Ref<Object> set = object.Find("Free");
    model.Init();
    model.DisplayParticle("free");
    object.GetTransform().SetPosition({5, 0, 0});
    // The set keeps the place where it was shown and does not follow the unit. Showing it again
    // puts it at the unit's new place plus its own offset of 1 upwards.
    EXPECT_EQ(set->GetTransform().Position(), glm::vec3(0, 1, 0));
    model.DisplayParticle("free");
    EXPECT_EQ(set->GetTransform().Position(), glm::vec3(5, 1, 0));

    // The set must not outlive its unit even while it is free. The frames give the destruction
    // time to happen.
    object.Destroy();
    Frames(2);
    EXPECT_FALSE(set);
}

}  // namespace
