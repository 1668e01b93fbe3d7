/*
 * Checks how an Animator moves through the states of its controller: events, fades, transitions,
 * speed, layers, tracks and what happens when it is hidden or destroyed in the middle of a step.
 * Make() builds a model from states written in code, and State() gives each of them a Reporter
 * that notes entering, leaving and cutting. Listener receives the events by name on the same
 * object. All of them write into the shared text heard, which Heard() takes away, so a comparison
 * shows the exact order since the last one. Play() and the fades are requests that the next frame
 * carries out.
 */
#include "engine/animation/AnimationComponents.h"
#include "engine/animation/Animator.h"
#include "engine/animation/BehaviourRegistration.h"
#include "engine/content/AssetFile.h"
#include "engine/object/Registration.h"
#include "engine/object/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiComponents.h"
#include "support/TestLog.h"

#include <gtest/gtest.h>

namespace {

// Reporters, listeners and all animators of a test share this text, so its order holds across
// objects as well.
std::string heard;

// Writes down what happens to a state, and can act in the middle of it.
class Reporter : public StateBehaviour {
public:
    // Tells the state's name in OnStateCut(), which is not given the state.
    std::string label;
    int count = 0;
    FIELDS(Reporter, label)

    static inline std::function<void(Animator&, std::string_view what)> react;

    // A "+" marks a state entered and a "-" one left.
    void OnStateEntered(Animator& animator, const AnimatorStateInfo& state, int) override {
        ++count;
        Say(animator, "+" + std::string(state.name));
    }
    void OnStateLeft(Animator& animator, const AnimatorStateInfo& state, int) override {
        --count;
        Say(animator, "-" + std::string(state.name));
    }
    // Comes instead of OnStateLeft() when the animator is hidden: the state didn't end, it was
    // broken off.
    void OnStateCut(Animator& animator) override { Say(animator, "cut:" + label); }

private:
    // Writes first and reacts afterwards, for the reaction may destroy the animator and this
    // behaviour with it. For the same reason nothing in the hooks follows the call to Say().
    void Say(Animator& animator, const std::string& what) {
        heard += what + " ";
        if (react) react(animator, what);
    }
};

class Listener : public Component {
public:
    // Events call operations by name, so only what is listed here can be reached by them.
    OPERATIONS(Listener, Hear, HideMe)

    void Hear(const std::string& what) { heard += what + " "; }
    void HideMe() {
        heard += "hide ";
        SetActive(false);
    }
};

class LateHook : public Component {
public:
    // Has to be set before the next frame, since calling an empty std::function throws.
    std::function<void()> act;
    void OnLateFrame() override { act(); }
};

// The reporter is copied into the state and carries the state's name as its label. Tests that
// compare events alone clear the behaviours again.
AnimatorState State(std::string name, float length, bool loop = false) {
    AnimatorState state;
    state.name = std::move(name);
    state.length = length;
    state.loop = loop;
    Reporter reporter;
    reporter.label = state.name;
    state.behaviours.emplace_back(reporter);
    return state;
}

class AnimatorStatesTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        RegisterAnimationComponents();
        RegisterUiComponents();
        REGISTER_COMPONENT(Listener, Component);
        REGISTER_COMPONENT(LateHook, Component);
        REGISTER_STATE_BEHAVIOUR(Reporter, StateBehaviour);
    }
    void SetUp() override {
        heard.clear();
        // The reaction is static and outlives the test, while the lambdas put into it refer to the
        // test's local variables.
        Reporter::react = nullptr;
    }

    std::string Heard() { return std::exchange(heard, ""); }

    // Builds a controller with a single layer. No start state is named, so the first one in the
    // list is where the animator begins. The listener sits on the same object, where the events
    // look for their operations.
    Animator& Make(std::vector<AnimatorState> states, std::vector<AnimatorParameter> parameters = {},
                   std::vector<AnimatorTransition> fromAnywhere = {}) {
        Object& object = Object::Create("model");
        object.Add<Listener>();
        Animator& animator = object.Add<Animator>();
        AnimatorLayer layer;
        layer.states = std::move(states);
        layer.fromAnywhere = std::move(fromAnywhere);
        animator.SetController(
            std::make_shared<AnimatorController>(AnimatorPlan{std::move(parameters), {std::move(layer)}}));
        return animator;
    }

    World world;
};

TEST_F(AnimatorStatesTest, EventsComeOncePerPassAtAnyFrameRate) {
    // From twenty frames for one pass of the state up to one frame for two passes.
    for (const float frame : {0.05f, 0.1f, 0.3f, 1.0f, 2.0f}) {
        AnimatorState once = State("once", 1), loop = State("loop", 1, true);
        once.behaviours.clear();
        loop.behaviours.clear();
        // Listed out of order on purpose: they must be heard by their time, not by their place in
        // the list. The events at 0 and 1 lie on the very ends of a pass, where they are easily
        // lost or told twice.
        for (AnimatorState* state : {&once, &loop})
            state->events = {{1, "Hear", "end"}, {0, "Hear", "start"}, {0.5f, "Hear", "middle"}};
        Animator& animator = Make({once, loop});
        for (float time = 0; time < 3.95f; time += frame) world.Frame(frame);
        EXPECT_EQ(Heard(), "start middle end ") << frame;
        animator.Play("loop");
        // The limit lies just below 2, so that rounding adds no frame. Steps of 0.3 make seven
        // frames, 2.1 seconds: two passes are over and the third has begun, but its middle at 2.5
        // is not reached.
        for (float time = 0; time < 1.95f; time += frame) world.Frame(frame);
        EXPECT_EQ(Heard(), "start middle end start middle end start ") << frame;
        // Must go at once, or its loop would go on writing into the next round.
        animator.GetObject().DestroyNow();
    }
}

TEST_F(AnimatorStatesTest, BothStatesLiveDuringACrossFade) {
    Animator& animator = Make({State("idle", 1, true), State("attack", 1)});
    world.Frame(0.1f);
    // The fade is a share of a state's length and not seconds; here both states last one second,
    // so it takes 0.25 seconds and ends in the third frame.
    animator.CrossFade("attack", 0.25f);
    EXPECT_EQ(Heard(), "+idle ");
    // The request already shows in NextState(), although the new state is entered only in the next
    // frame.
    EXPECT_EQ(animator.CurrentState().name, "idle");
    EXPECT_EQ(animator.NextState().name, "attack");
    world.Frame(0.1f);
    EXPECT_EQ(Heard(), "+attack ");
    EXPECT_TRUE(animator.InTransition());
    EXPECT_FLOAT_EQ(animator.NextState().normalizedTime, 0.1f);
    world.Frame(0.1f);
    EXPECT_EQ(Heard(), "");
    world.Frame(0.1f);
    EXPECT_EQ(Heard(), "-idle ");
    EXPECT_EQ(animator.CurrentState().name, "attack");
    // The new state's time runs from the beginning of the fade, so three frames of 0.1 have
    // passed.
    EXPECT_FLOAT_EQ(animator.CurrentState().normalizedTime, 0.3f);

    // A state may be entered again before it is left, and another fade ends the running one.
    animator.CrossFadeFixedTime("attack", 0.5f);
    world.Frame(0.1f);
    animator.CrossFadeFixedTime("idle", 0.5f);
    world.Frame(0.1f);
    EXPECT_EQ(Heard(), "+attack -attack +idle ");
    animator.Play("idle", 0, 0.5f);
    // A frame without time carries out the request but moves nothing, so the start time can be
    // compared exactly. Both states of the running fade are left before the new one is entered.
    world.Frame(0);
    EXPECT_EQ(Heard(), "-attack -idle +idle ");
    EXPECT_EQ(animator.CurrentState().normalizedTime, 0.5f);
}

TEST_F(AnimatorStatesTest, StatesFollowEachOtherExactly) {
    // Three states of 0.1 seconds take 0.3 seconds, whatever the length of a frame is.
    AnimatorState a = State("a", 0.1f), b = State("b", 0.1f), c = State("c", 0.1f);
    a.transitions = {{.to = "b", .exitTime = 1}};
    b.transitions = {{.to = "c", .exitTime = 1}};
    c.transitions = {{.to = "rest", .exitTime = 1}};
    Animator& slow = Make({a, b, c, State("rest", 1)});
    // What is left of the frame is handed on at each change: 0.8 - 3 * 0.1 = 0.5 seconds remain
    // for "rest".
    world.Frame(0.8f);
    EXPECT_EQ(Heard(), "+a -a +b -b +c -c +rest ");
    EXPECT_NEAR(slow.CurrentState().normalizedTime, 0.5f, 1e-5f);
}

TEST_F(AnimatorStatesTest, TransitionsFollowParameters) {
    AnimatorState idle = State("idle", 1, true), run = State("run", 1, true), hit = State("hit", 0.5f);
    // The exit time is checked when it is passed, not from then on. At 0.7 the speed is still too
    // low; at 1.4 the second pass stands at 0.4; at 1.6 it has passed 0.5 and the change happens.
    idle.transitions = {
        {.to = "run", .conditions = {{"Speed", AnimatorCheck::Above, 0.5f}}, .exitTime = 0.5f}};
    hit.transitions = {{.to = "idle", .exitTime = 1, .fade = 0.1f}};
    Animator& animator = Make({idle, run, hit}, {{"Speed"}, {"Hit", AnimatorParameterKind::Trigger}},
                              {{.to = "hit", .conditions = {{"Hit"}}}});
    world.Frame(0.7f);
    animator.SetFloat("Speed", 1);
    world.Frame(0.7f);
    EXPECT_EQ(Heard(), "+idle ");  // the exit time comes again in the next pass
    world.Frame(0.2f);
    EXPECT_EQ(Heard(), "-idle +run ");
    animator.SetTrigger("Hit");
    world.Frame(0.1f);
    // The transition uses up the trigger; otherwise it would lead into "hit" again in every frame.
    EXPECT_FALSE(animator.GetBool("Hit"));
    EXPECT_EQ(Heard(), "-run +hit ");
    animator.SetTrigger("Hit");  // leads into the same state anew
    world.Frame(0.1f);
    EXPECT_EQ(Heard(), "-hit +hit ");
    animator.SetFloat("Speed", 0);
    // "hit" stands at 0.1 + 0.45 = 0.55 seconds, past its length of 0.5, so the fade of 0.1 has
    // begun but is not over. "idle" is heard now, and the end of "hit" a frame later.
    world.Frame(0.45f);
    EXPECT_EQ(Heard(), "+idle ");
    world.Frame(0.1f);
    EXPECT_EQ(Heard(), "-hit ");
}

TEST_F(AnimatorStatesTest, SpeedComesFromTheAnimatorTheStateAndItsParameter) {
    AnimatorState attack = State("attack", 1);
    attack.speed = 2;
    attack.speedParameter = "AttackSpeed";
    // The three speeds multiply. First 2 * 0.5 = 1 gives 0.1 in a frame of 0.1; then 2 * 2 = 4
    // adds 0.4. At -1 the state runs backwards: 0.05 seconds take away 0.2 and leave 0.3.
    Animator& animator = Make({attack}, {{"AttackSpeed", AnimatorParameterKind::Float, 0.5f}});
    world.Frame(0.1f);
    EXPECT_FLOAT_EQ(animator.CurrentState().normalizedTime, 0.1f);
    animator.SetFloat("AttackSpeed", 2);
    world.Frame(0.1f);
    EXPECT_FLOAT_EQ(animator.CurrentState().normalizedTime, 0.5f);
    animator.speed = 0;
    world.Frame(0.1f);
    animator.speed = -1;
    world.Frame(0.05f);
    EXPECT_FLOAT_EQ(animator.CurrentState().normalizedTime, 0.3f);

    // Each frame adds just a millionth of the length; such small steps must not be lost in
    // rounding.
    Animator& slow = Make({State("sleep", 10'000)});
    for (int i = 0; i < 10; ++i) world.Frame(0.01f);
    EXPECT_FLOAT_EQ(slow.CurrentState().normalizedTime, 1e-5f);
}

TEST_F(AnimatorStatesTest, UnitsAdvanceOncePerPhysicsStep) {
    Clock::SetPhysicsStep(0.02f);
    Animator& animator = Make({State("skill", 1)});
    animator.clock = AnimationClock::PhysicsSteps;
    int moves = 0;
    animator.OnMove.Add([&](float) { ++moves; });
    // One frame of 0.1 holds five physics steps of 0.02, and OnMove is raised for each of them.
    world.Frame(0.1f);
    EXPECT_EQ(moves, 5);
    EXPECT_FLOAT_EQ(animator.CurrentState().normalizedTime, 0.1f);
    for (int i = 0; i < 45; ++i) world.Frame(0.02f);
    // 0.02 has no exact binary form, so fifty plain additions could miss 1 by a little; code that
    // waits for the end needs the exact value.
    EXPECT_EQ(animator.CurrentState().normalizedTime, 1.0f);  // many steps add up to the whole
    Clock::SetTimeScale(0);
    // With time standing still there is no physics step, and so no move.
    world.Frame(0.1f);
    EXPECT_EQ(moves, 50);
}

TEST_F(AnimatorStatesTest, MissingStatesLetTheFlowGoOn) {
    Animator& animator = Make({State("idle", 1, true)});
    for (int i = 0; i < 2; ++i) {
        // A state that doesn't exist still becomes the current one and counts as finished, so code
        // that waits for its end isn't stuck.
        animator.Play("gone");
        world.Frame(0.1f);
        EXPECT_EQ(animator.CurrentState().name, "gone");
        EXPECT_GE(animator.CurrentState().normalizedTime, 1);
        animator.Play("idle");
        world.Frame(0.1f);
    }
    // Asked for twice, reported once.
    EXPECT_EQ(TestLog::TakeErrors().size(), 1u);
    EXPECT_EQ(animator.ClipLength("gone"), 0);

    // Without a controller the name is taken over at once, without a frame.
    Animator& bare = Object::Create("bare").Add<Animator>();
    EXPECT_EQ(bare.CurrentState().name, "");
    bare.Play("any");
    EXPECT_EQ(bare.CurrentState().name, "any");
    EXPECT_GE(bare.CurrentState().normalizedTime, 1);
}

TEST_F(AnimatorStatesTest, HidingStartsAnewAndSwitchingOffMakesAPause) {
    AnimatorState open = State("open", 1);
    open.tracks = {
        {.kind = TrackKind::Scale, .keys = {{0, {0, 0, 0, 0}}, {1, {1, 1, 1, 0}}}, .smooth = false}};
    Animator& animator =
        Make({open, State("close", 1)}, {{"On", AnimatorParameterKind::Bool}, {"AttackSpeed"}});
    animator.SetFloat("AttackSpeed", 2);
    // This is the scale to be given back; the track replaces it while the state plays.
    animator.GetTransform().SetLocalScale({2, 2, 2});
    world.Frame(0.25f);
    EXPECT_FLOAT_EQ(animator.GetTransform().LocalScale().x, 0.25f);
    // Switching off the component stops the time but keeps the state, so it goes on from 0.25.
    animator.SetEnabled(false);
    world.Frame(0.25f);
    animator.SetEnabled(true);
    EXPECT_FLOAT_EQ(animator.CurrentState().normalizedTime, 0.25f);
    animator.SetBool("On", true);
    animator.SetActive(false);
    EXPECT_EQ(Heard(), "+open cut:open ");
    // Hiding puts back what the tracks had changed and lets the flag fall back, but the number set
    // for the speed remains.
    EXPECT_EQ(animator.GetTransform().LocalScale().x, 2);
    EXPECT_FALSE(animator.GetBool("On"));
    EXPECT_EQ(animator.GetFloat("AttackSpeed"), 2);

    // What is set while the object is hidden belongs to the next showing. The animator then begins
    // in "close" and doesn't enter "open" at all: 0.5 and a quarter of a second make 0.75.
    animator.SetBool("On", true);
    animator.Play("close", 0, 0.5f);
    animator.SetActive(true);
    world.Frame(0.25f);
    EXPECT_TRUE(animator.GetBool("On"));
    EXPECT_EQ(Heard(), "+close ");
    EXPECT_FLOAT_EQ(animator.CurrentState().normalizedTime, 0.75f);
}

// Whatever hooks and events do to their own animator, the rest of the step must not touch what is gone.
TEST_F(AnimatorStatesTest, HooksAndEventsMayEndTheirOwnAnimator) {
    const std::vector<std::function<void(Animator&)>> deeds{
        [](Animator& animator) { animator.SetActive(false); },
        [](Animator& animator) { animator.GetObject().DestroyNow(); },
        [](Animator& animator) { animator.Rebind(); },
        [](Animator& animator) { animator.SetController(nullptr); },
        [](Animator& animator) {
            animator.SetActive(false);
            animator.SetActive(true);
        },
    };
    // The first moment lies at the start of the fade, when both states are alive, the second at
    // its end.
    for (const char* moment : {"+b", "-a"})
        for (const auto& deed : deeds) {
            AnimatorState a = State("a", 0.1f), b = State("b", 0.1f);
            // All of it falls into one frame of 0.1: the change begins at 0.05 seconds, "a" is
            // left at 0.07, and the event of "b" would be due at 0.1. It is heard if the step runs
            // on after the deed.
            a.transitions = {{.to = "b", .exitTime = 0.5f, .fade = 0.02f}};
            b.events = {{0.5f, "Hear", "late"}};
            // A Ref, because one of the deeds destroys the animator; the reference is then empty
            // and is checked before use below.
            const Ref<Animator> animator = &Make({a, b});
            bool done = false;
            Reporter::react = [&](Animator& one, std::string_view what) {
                // The deed is done once. Some deeds start the animator anew, which could bring the
                // same moment again and so repeat without end.
                if (what == moment && !std::exchange(done, true)) deed(one);
            };
            world.Frame(0.1f);
            EXPECT_TRUE(done);
            EXPECT_EQ(Heard().find("late"), std::string::npos);
            world.Frame(0.1f);
            if (animator) animator->GetObject().DestroyNow();
            world.Frame(0);
            // The reaction refers to variables of this round and must be gone before they are.
            Reporter::react = nullptr;
            heard.clear();
        }

    // A pause in the middle of a change loses nothing of it.
    Animator& paused = Make({State("a", 1), State("b", 1)});
    Reporter::react = [&](Animator& one, std::string_view what) {
        if (what == "-a") one.SetEnabled(false);
    };
    world.Frame(0.1f);
    paused.Play("b");
    world.Frame(0.1f);
    EXPECT_EQ(Heard(), "+a -a +b ");
    Reporter::react = nullptr;

    AnimatorState close = State("close", 1);
    // The frame of one second covers both events, but after the first one the animator is hidden
    // and the second must not follow.
    close.events = {{0.5f, "HideMe"}, {0.6f, "Hear", "never"}};
    Animator& animator = Make({close});
    world.Frame(1);
    EXPECT_EQ(Heard(), "+close hide cut:close ");
    animator.SetActive(true);
    world.Frame(0.1f);
    EXPECT_EQ(Heard(), "+close ");
}

TEST_F(AnimatorStatesTest, BehavioursBelongToOneAnimator) {
    Animator& first = Make({State("idle", 1, true)});
    // The copy plays the same controller, but needs behaviours of its own.
    Object& copy = first.GetObject().Clone();
    std::vector<int> counts;
    world.Frame(0.1f);
    first.Play("idle", 0, 0.0f);
    copy.Get<Animator>()->CrossFade("idle", 0.5f);
    world.Frame(0.1f);
    // One entry for each animator in the first frame. Then Play() leaves and enters "idle" on the
    // first one, and the fade enters it a second time on the copy.
    EXPECT_EQ(Heard(), "+idle +idle -idle +idle +idle ");
}

TEST_F(AnimatorStatesTest, LayersPlayOnTheirOwn) {
    AnimatorLayer base, extra;
    base.states = {State("idle", 1, true)};
    extra.states = {State("none", 0), State("shine", 0.5f)};
    // A layer without weight still advances and changes its states.
    extra.weight = 0;
    Animator& animator = Object::Create("model").Add<Animator>();
    animator.controller =
        AssetRef<AnimatorController>(std::make_shared<AnimatorController>(AnimatorPlan{{}, {base, extra}}));
    animator.Play("shine");  // found on the second layer
    world.Frame(0.25f);
    EXPECT_EQ(animator.CurrentState(0).name, "idle");
    EXPECT_EQ(animator.CurrentState(1).name, "shine");
    EXPECT_EQ(animator.CurrentState(1).normalizedTime, 0.5f);
    animator.SetLayerWeight(1, 1);
    EXPECT_EQ(animator.LayerWeight(1), 1);
    // A layer that doesn't exist answers with an empty state.
    EXPECT_EQ(animator.CurrentState(7).name, "");
}

TEST_F(AnimatorStatesTest, AFadeTurnsJointsTheShortWayAndEvenly) {
    // A single key, so the joint keeps this angle around y for the whole state.
    const auto holds = [](std::string joint, float angle) {
        return AnimationTrack{std::move(joint), TrackKind::Rotation, "", {{0, {0, angle, 0, 0}}}};
    };
    AnimatorState from = State("from", 1, true), to = State("to", 1, true);
    from.tracks = {holds("both", -10), holds("back", 170), holds("leaves", 40)};
    to.tracks = {holds("both", -30), holds("back", -150), holds("comes", 40)};
    Animator& animator = Make({from, to});
    for (const char* joint : {"both", "back", "leaves", "comes"})
        Object::Create(joint, &animator.GetObject());
    world.Frame(0.1f);
    animator.CrossFadeFixedTime("to", 1);
    for (int i = 0; i < 5; ++i) world.Frame(0.1f);
    // Five frames of 0.1 are half of the fade. "both" is between -10 and -30, at -20 or 340.
    // "back" goes from 170 to -150, which is 210, by the short way over 180 and stands at 190.
    // "leaves" and "comes" turn in one state only, so the rest pose, 0, is mixed with their 40.
    for (const auto& [joint, angle] : {std::pair{"both", 340}, {"back", 190}, {"leaves", 20}, {"comes", 20}})
        EXPECT_NEAR(animator.GetObject().Find(joint)->GetTransform().LocalEulerAngles().y, angle, 0.1)
            << joint;
}

TEST_F(AnimatorStatesTest, ATinyLoopWithAnEventDoesNotHoldUpTheFrame) {
    // A frame of 0.1 seconds holds about 1e19 passes of this loop. Handling them one by one would
    // never end, so their number has to be bounded.
    AnimatorState spin = State("spin", 1e-20f, true);
    spin.events = {{0.5f, "Restart"}};
    Make({spin});
    world.Frame(0.1f);
    TestLog::TakeErrors("Restart");
}

TEST_F(AnimatorStatesTest, TracksShowAndGiveBackWhatWasThere) {
    AnimatorState open = State("open", 1), idle = State("idle", 1, true);
    // The last value turns smoothing off: values run evenly from the first key to the second, and
    // half the time gives half the way.
    const auto track = [](std::string object, TrackKind kind, glm::vec4 from, glm::vec4 to) {
        return AnimationTrack{std::move(object), kind, "", {{0, from}, {1, to}}, false};
    };
    // The empty path is the animator's own object; others lead down through the names of the
    // children.
    open.tracks = {track("", TrackKind::Position, {0, 0, 0, 0}, {100, 40, 0, 0}),
                   track("group", TrackKind::Alpha, {0, 0, 0, 0}, {1, 0, 0, 0}),
                   track("group/picture", TrackKind::Colour, {0, 0, 0, 1}, {1, 0, 0, 1}),
                   track("badge", TrackKind::Active, {0, 0, 0, 0}, {1, 0, 0, 0})};
    idle.tracks = {track("", TrackKind::Position, {200, 0, 0, 0}, {200, 0, 0, 0})};
    Animator& animator = Make({open, idle});
    Object& panel = animator.GetObject();
    RectTransform& box = RectTransform::Of(panel);
    Object& group = Object::Create("group", &panel);
    Object& picture = Object::Create("picture", &group);
    Object& badge = Object::Create("badge", &panel);
    RectTransform::Of(group);
    // The value to come back once no state shows the alpha any more.
    group.Add<CanvasGroup>().alpha = 0.8f;
    RectTransform::Of(picture);
    Image& image = picture.Add<Image>();

    world.Frame(0.5f);
    EXPECT_EQ(box.AnchoredPosition(), glm::vec2(50, 20));
    EXPECT_EQ(group.Get<CanvasGroup>()->alpha, 0.5f);
    EXPECT_EQ(image.colour, glm::vec4(0.5f, 0, 0, 1));
    // The track for Active stands halfway between 0 and 1 and still counts as off.
    EXPECT_FALSE(badge.ActiveSelf());

    // A fade mixes both states; afterwards only what the new one shows is changed.
    animator.CrossFadeFixedTime("idle", 0.4f);
    world.Frame(0.1f);
    // "open" has gone on to 0.6, so it shows 60. A quarter of the fade is over, which gives 60 +
    // 140 / 4 = 95.
    EXPECT_FLOAT_EQ(box.AnchoredPosition().x, 60 + (200 - 60) * 0.25f);
    world.Frame(0.4f);
    EXPECT_EQ(box.AnchoredPosition(), glm::vec2(200, 0));
    // "idle" has no track for the alpha or the badge, so both return to what they were before the
    // animator touched them.
    EXPECT_EQ(group.Get<CanvasGroup>()->alpha, 0.8f);
    EXPECT_TRUE(badge.ActiveSelf());

    panel.SetActive(false);
    EXPECT_EQ(box.AnchoredPosition(), glm::vec2(0, 0));
    panel.SetActive(true);
    // Without root motion the track for the animator's own position is left out, while those of
    // the children still work, as the badge shows.
    animator.rootMotion = false;
    world.Frame(0.5f);
    EXPECT_EQ(box.AnchoredPosition(), glm::vec2(0, 0));
    EXPECT_FALSE(badge.ActiveSelf());
}

TEST_F(AnimatorStatesTest, WhatIsShownLateInAFrameIsNeverSeenAtRest) {
    AnimatorState call = State("call", 1), come = State("come", 1);
    // The height falls from 9 to 0, so a rest position of 0 in the first frame would be told apart
    // from the start of the state.
    come.tracks = {{"", TrackKind::Position, "", {{0, {0, 9, 0, 0}}, {1, {0, 0, 0, 0}}}, false}};
    Animator& first = Make({come});
    Animator& second = Make({come});
    first.SetActive(false);
    second.SetActive(false);
    Animator& caller = Make({call});
    // The first is shown during the step of the animators, the second after it, in the late hook.
    // Either way the frame has to end with the first pose applied.
    caller.OnMove.Add([&](float) { first.SetActive(true); });
    caller.GetObject().Add<LateHook>().act = [&] { second.SetActive(true); };

    // The frame in which they are shown gives the state's start, 9, with no time passed. The next
    // one adds half a second: 4.5.
    for (const float height : {9.0f, 4.5f}) {
        world.Frame(0.5f);
        EXPECT_EQ(first.GetTransform().LocalPosition().y, height);
        EXPECT_EQ(second.GetTransform().LocalPosition().y, height);
    }
}

TEST_F(AnimatorStatesTest, ControllersComeFromContent) {
    AssetFile file("hero", "hero.json", R"({
        "parameters": [ { "name": "Combo", "kind": "Bool" } ],
        "layers": [ { "start": "idle", "states": [
            { "name": "skill_1", "length": 0.5, "clip": "swing", "tag": "skill",
              "events": [ { "time": 0.5, "operation": "Hear", "argument": "hit" } ],
              "behaviours": [ { "class": "Reporter", "label": "first" } ],
              "transitions": [ { "to": "idle", "exitTime": 1, "fade": 0.1,
                                 "conditions": [ { "parameter": "Combo", "check": "Unset" } ] } ] },
            { "name": "idle", "length": 2, "loop": true,
              "tracks": [ { "object": "arm", "kind": "Position", "keys": [ [0, 0, 1, 0], [1, 0, 2, 0] ] } ] }
        ] } ] })");
    const auto controller = std::make_shared<AnimatorController>();
    controller->Read(file);
    EXPECT_EQ(file.Problems(), 0);
    EXPECT_EQ(controller->ClipLength("swing"), 0.5f);
    // Clips are found by the clip's name, not by that of the state which plays it.
    EXPECT_EQ(controller->ClipLength("skill_1"), 0);

    Object& object = Object::Create("hero");
    Object& arm = Object::Create("arm", &object);
    object.Add<Listener>();
    Animator& animator = object.Add<Animator>();
    animator.SetController(controller);
    world.Frame(1);
    // A key is written as time, x, y, z. One second is half of the 2 that "idle" lasts, so y is
    // halfway from 1 to 2.
    EXPECT_FLOAT_EQ(arm.GetTransform().LocalPosition().y, 1.5f);
    animator.Play("skill_1");
    world.Frame(0.3f);
    EXPECT_EQ(animator.CurrentState().tag, "skill");
    // "idle" has no behaviour in this content, so its end is not heard. 0.3 of 0.5 seconds is 0.6,
    // past the event at 0.5.
    EXPECT_EQ(Heard(), "+skill_1 hit ");

    AssetFile wrong("wrong", "wrong.json", R"({ "layers": [ { "start": "gone", "states": [
        { "name": "a", "behaviours": [ { "class": "Nobody" }, { "class": "Reporter", "labell": "" } ],
          "transitions": [ { "to": "b", "conditions": [ { "parameter": "X" } ] } ] } ] } ] })");
    AnimatorController().Read(wrong);
    // Each mistake is counted and reading goes on: the start state, the class, the misspelt field,
    // the target of the transition and its parameter.
    EXPECT_EQ(wrong.Problems(), 5);
    TestLog::ExpectError("wrong.json");
}

}  // namespace
