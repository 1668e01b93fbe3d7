/*
 * Pins down when component hooks run, in which order, and what they may do to the world meanwhile.
 * An Actor notes its hooks in one shared string and then runs whatever function the test has put
 * there, such as one that destroys, moves or creates objects, or throws. Tests run frames and
 * mostly compare the whole string, so a hook that is missing, doubled or out of turn shows up.
 * Others check which objects, scenes and routines are left.
 */
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/object/Registration.h"
#include "engine/object/World.h"
#include "support/TestLog.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace {

std::string hooks;

// Notes its hooks and does in them what a test asks for.
class Actor : public Component {
public:
    std::function<void()> created, enabled, started, physicsStep, frame, disabled, destroyed;

    void OnCreated() override { Run("created", created); }
    void OnEnabled() override { Run("on", enabled); }
    void OnStarted() override { Run("started", started); }
    void OnPhysicsStep() override { Run("step", physicsStep); }
    void OnFrame() override { Run("frame", frame); }
    void OnDisabled() override { Run("off", disabled); }
    void OnDestroyed() override { Run("destroyed", destroyed); }

private:
    void Run(std::string_view hook, const std::function<void()>& act) {
        // The note is written before the action runs. Hooks set off by the action therefore come
        // after it in the string, and a hook that throws is noted all the same.
        hooks += Name() + ":" + std::string(hook) + " ";
        if (act) act();
    }
};

// Takes itself out of copies.
class NotInCopies : public Component {
public:
    void OnCreated() override {
        if (Name().ends_with("(Clone)")) Object::DestroyNow(*this);
    }
};

class HookTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        REGISTER_COMPONENT(Actor, Component);
        REGISTER_COMPONENT(NotInCopies, Component);
    }
    void SetUp() override { hooks.clear(); }

    static Actor& Make(std::string name, Object* parent = nullptr) {
        return Object::Create(std::move(name), parent).Add<Actor>();
    }
    std::string HooksOfFrame(float seconds = 0.001f) {
        // Drops what was noted before the frame, such as the created and on hooks of objects just
        // made.
        hooks.clear();
        world.Frame(seconds);
        return std::exchange(hooks, "");
    }

    World world;
};

TEST_F(HookTest, StartedComesBeforeAnyStep) {
    Clock::SetPhysicsStep(0.1f);
    Actor& a = Make("a");
    a.started = [] { Make("b"); };
    a.physicsStep = [&] {
        a.physicsStep = nullptr;
        Make("c");
    };
    // A frame of 0.2 s holds two steps of 0.1 s. Both b, made by a started hook, and c, made
    // during the first step, sit that step out; they are started before the second step and join
    // it.
    EXPECT_EQ(HooksOfFrame(0.2f),
              "a:started b:created b:on a:step c:created c:on b:started c:started a:step b:step c:step "
              "a:frame b:frame c:frame ");
}

TEST_F(HookTest, SwitchedOffAndOnWithinAPassKeepsOneTurnAFrame) {
    Actor& a = Make("a");
    Actor& b = Make("b");
    Make("c");
    // Gets the started hooks over with, so that later frames note only frame hooks.
    HooksOfFrame();
    a.frame = [&] {
        for (int i = 0; i < 3; ++i) {
            b.SetActive(false);
            b.SetActive(true);
            a.SetEnabled(false);
            a.SetEnabled(true);
        }
        a.frame = nullptr;
    };
    HooksOfFrame();
    // Whoever is switched on again goes to the end of the line. Each round in a's hook moves b and
    // then a there, which leaves c, b, a, with one turn each despite three rounds.
    for (int i = 0; i < 3; ++i) EXPECT_EQ(HooksOfFrame(), "c:frame b:frame a:frame ");
}

TEST_F(HookTest, HooksMayRearrangeWhatIsBeingSwitchedOn) {
    Object& root = Object::Create("root");
    // With the root off, the actors made below it get no hooks until it is switched on.
    root.SetActive(false);
    Actor& a = Make("a", &root);
    Actor& b = Make("b", &root);
    Actor& c = Make("c", &root);
    Actor& d = Make("d", &root);
    Object& elsewhere = Object::Create("elsewhere");
    elsewhere.SetActive(false);
    a.created = [&] {
        b.GetObject().DestroyNow();
        c.GetObject().SetParent(&elsewhere);
        d.SetActive(false);
        d.SetActive(true);
        d.GetObject().Clone(&root);
    };
    root.SetActive(true);
    // Switching d off and on inside a's hook wakes it at once, before a is enabled, and it isn't
    // woken a second time. The destroyed b is silent, and so is c, which now sits below an
    // inactive object.
    EXPECT_EQ(hooks, "a:created d:created d:on d(Clone):created d(Clone):on a:on ");
    elsewhere.SetActive(true);
    // Started and frame hooks follow the order of enabling, so d and its clone come before a; c is
    // last because its new parent was switched on later.
    EXPECT_EQ(HooksOfFrame(),
              "d:started d(Clone):started a:started c:started d:frame d(Clone):frame a:frame c:frame ");
}

TEST_F(HookTest, ACopysCreatedHookMayTakeOutComponents) {
    Object& original = Object::Create("it");
    original.Add<NotInCopies>();
    // The component that removes itself comes before the Actor, so the copy's list of components
    // shrinks while it is being woken. The returned reference must still be the copy's Actor.
    Actor& copy = Instantiate(original.Add<Actor>());
    EXPECT_EQ(copy.Name(), "it(Clone)");
    EXPECT_EQ(&copy, copy.Get<Actor>());
}

// Each case does something awkward while "it" (with two children) is destroyed, or just after. Two frames
// later nothing may be left of it.
TEST_F(HookTest, DestructionStandsWhatItsHooksDo) {
    struct Scenery {
        Actor& it;
        Actor& first;
        Actor& second;
        Object& elsewhere;
    };
    // The steps are plain function pointers and can't capture anything, so they reach the objects
    // through the Scenery they are given.
    const struct {
        const char* name;
        void (*prepare)(Scenery&);
        void (*afterwards)(Scenery&) = [](Scenery&) {};
        bool secondSurvives = false;
    } cases[] = {
        {"destroyed again by its disabled hook",
         [](Scenery& s) { s.it.disabled = [&] { s.it.GetObject().DestroyNow(); }; }},
        {"switched on again by its disabled hook",
         [](Scenery& s) { s.it.disabled = [&] { s.it.SetActive(true); }; }},
        {"its component destroyed again by the disabled hook",
         [](Scenery& s) { s.it.disabled = [&] { Object::DestroyNow(s.it); }; }},
        {"a child moved away in time",
         [](Scenery& s) { s.first.destroyed = [&] { s.second.GetObject().SetParent(&s.elsewhere); }; },
         [](Scenery&) {}, true},
        {"a child destroys its parent",
         [](Scenery& s) { s.first.disabled = [&] { s.it.GetObject().DestroyNow(); }; }},
        {"a child is made by a destroyed hook",
         [](Scenery& s) { s.second.destroyed = [&] { Make("late", &s.it.GetObject()); }; }},
        {"a handler goes on below the closed screen", [](Scenery&) {},
         [](Scenery& s) {
             // These calls use objects that have just been destroyed. They have to stay usable
             // until a later frame clears them away, and what is added below them must go too.
             Make("late", &s.it.GetObject());
             s.elsewhere.Clone(&s.second.GetObject());
             s.it.GetObject().SetAsLastSibling();
             Object::DestroyNow(s.first);
             Object::DestroyNow(s.first);
         }},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.name);
        Actor& it = Make("it");
        Scenery scenery{it, Make("first", &it.GetObject()), Make("second", &it.GetObject()),
                        Object::Create("elsewhere")};
        // The reference turns false once its object is gone, so it can be asked after the frames,
        // when a plain one could not.
        const Ref<Actor> second(&scenery.second);
        one.prepare(scenery);
        it.GetObject().DestroyNow();
        one.afterwards(scenery);
        world.Frame(0.01f);
        world.Frame(0.01f);
        EXPECT_FALSE(world.Find("it", true));
        EXPECT_FALSE(world.Find("late", true));
        EXPECT_EQ(static_cast<bool>(second), one.secondSurvives);
        if (second) EXPECT_TRUE(second->ActiveAndEnabled());
        // Also removes a child that was moved here, so that the next case doesn't meet leftovers.
        scenery.elsewhere.DestroyNow();
    }
}

TEST_F(HookTest, AHandlerMayUnloadItsOwnSceneAndGoOn) {
    // The comma runs Make first and then returns true to the world.
    world.SetSceneBuilder([](const std::string& name, Scene&) { return Make(name), true; });
    for (const char* name : {"main", "extra"}) world.LoadScene(name, SceneMode::Additive);
    world.Frame(0.01f);
    world.Frame(0.01f);
    Actor& extra = *world.Find("extra")->Get<Actor>();
    extra.frame = [&] {
        // The hook goes on after unloading its own scene: the object must still know the scene and
        // even accept a child until the hook is done. Afterwards scene, object and child are gone,
        // and only main gets a frame.
        world.UnloadScene("extra");
        EXPECT_EQ(extra.GetObject().GetScene().Name(), "extra");
        Make("late", &extra.GetObject());
    };
    world.Frame(0.01f);
    EXPECT_FALSE(world.FindScene("extra"));
    EXPECT_FALSE(world.Find("extra"));
    EXPECT_EQ(HooksOfFrame(), "main:frame ");
}

TEST_F(HookTest, AnObjectMadePersistentWhileItsSceneIsPutTogetherWakesToo) {
    world.SetSceneBuilder([&](const std::string&, Scene&) {
        // The object is taken out of the scene while the builder is still running, before the
        // scene's loading has ended.
        world.MakePersistent(Make("manager").GetObject());
        return true;
    });
    world.LoadScene("any");
    world.Frame(0.01f);
    world.Frame(0.01f);
    EXPECT_TRUE(world.Find("manager"));
}

TEST_F(HookTest, HidingEndsAllRoutinesThoughAHookShowsTheObjectAgain) {
    Object& root = Object::Create("root");
    Actor& first = Make("first", &root);
    const RoutineHandle old = Make("later", &root).StartRoutine([]() -> Routine { co_await Seconds(9); }());
    // The root is switched on again while it is still being switched off. The second child's
    // routine, with 9 seconds to wait, must end nevertheless.
    first.disabled = [&] { root.SetActive(true); };
    root.SetActive(false);
    // Without this the hook would switch the root on again when the world is taken down.
    first.disabled = nullptr;
    EXPECT_FALSE(old.Running());
}

TEST_F(HookTest, AnErrorEndsOnlyItsOwnHookAndIsReportedOnce) {
    Object& root = Object::Create("root");
    root.SetActive(false);
    Actor& bad = Make("bad", &root);
    Make("good", &root);
    const auto fail = [](const char* text) { return [text] { throw std::runtime_error(text); }; };
    bad.created = fail("1");
    bad.enabled = fail("2");
    bad.started = fail("3");
    bad.physicsStep = fail("4");
    bad.frame = fail("5");
    bad.disabled = fail("6");
    bad.destroyed = fail("7");
    root.SetActive(true);
    // The first posted function throws, and the second must still run.
    world.Post(fail("8"));
    world.Post([] { hooks += "posted "; });
    Clock::SetPhysicsStep(0.1f);
    world.Frame(0.2f);
    // The step hooks threw with the step's length in force; the frame's own length has to be back
    // afterwards.
    EXPECT_FLOAT_EQ(Clock::DeltaTime(), 0.2f);
    root.DestroyNow();
    EXPECT_EQ(hooks,
              "bad:created good:created bad:on good:on posted bad:started good:started bad:step good:step "
              "bad:step good:step bad:frame good:frame bad:off good:off bad:destroyed good:destroyed ");
    // There are nine throws, as the step hook fails in both steps of 0.1 s, but the repeated error
    // is reported only once, which leaves eight.
    EXPECT_EQ(TestLog::TakeErrors().size(), 8u);
}

TEST_F(HookTest, OnePhysicsStepHasOneLength) {
    Clock::SetPhysicsStep(0.1f);
    std::vector<float> lengths;
    Make("a").physicsStep = [] { Clock::SetPhysicsStep(0.05f); };
    Make("b").physicsStep = [&] { lengths.push_back(Clock::DeltaTime()); };
    world.Frame(0.2f);
    // The change made by a counts from the next step on, so b still sees 0.1 in the first. The
    // remaining 0.1 s is then split into two steps of 0.05.
    EXPECT_EQ(lengths, (std::vector{0.1f, 0.05f, 0.05f}));
}

}  // namespace
