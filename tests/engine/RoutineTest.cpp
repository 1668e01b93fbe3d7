/*
 * Checks when routines run, wait and end. Host offers small routines that write into its log, and
 * the tests start them, pass frames and compare the log, so both the order and the frame of every
 * step matter. A routine can end by itself, through its slot, with the object that started it,
 * with the object whose method it is, or with a routine it waits for.
 */
#include "engine/object/Registration.h"
#include "engine/object/World.h"
#include "support/TestLog.h"

#include <gtest/gtest.h>

#include <cmath>
#include <stdexcept>

namespace {

class Host : public Component {
public:
    std::string log;
    RoutineSlot slot;

    // The name is taken by value because the routine outlives the call; a reference to a temporary
    // would dangle after the first wait.
    Routine Count(std::string name) {
        for (int i = 0; i < 3; ++i) {
            log += name + std::to_string(i) + " ";
            co_await NextFrame();
        }
        log += name + "end ";
    }
    Routine Outer() {
        co_await Count("inner");
        log += "outer ";
    }
    Routine StopsItself() {
        log += "start ";
        co_await NextFrame();
        // Stopping from inside takes effect at the next wait, so "still" is written and "never" is
        // not.
        slot.Stop();
        log += "still ";
        co_await NextFrame();
        log += "never ";
    }
    Routine WaitsFor(RoutineHandle other) {
        co_await Finished(other);
        log += "after ";
    }
    Routine Timed(float seconds) {
        co_await Seconds(seconds);
        log += "time ";
    }
    Routine WaitsUntil(std::function<bool()> condition) {
        co_await Until(condition);
        log += "met ";
    }
    Routine Named(std::string name, float seconds) {
        co_await Seconds(seconds);
        log += name + " ";
    }
    Routine Real(std::string name) {
        co_await RealSeconds(5);
        log += name + " ";
    }
    Routine RestartsWhileItStarts(int times) {
        log += std::to_string(times) + " ";
        // The inner Restart() runs before the outer one has returned. The outer one must not put
        // its older routine back into the slot, and that routine ends at its first wait.
        if (times > 0) slot.Restart(*this, RestartsWhileItStarts(times - 1));
        co_await NextFrame();
        log += "end" + std::to_string(times) + " ";
    }
    Routine AtOnce() {
        log += "once ";
        // Without a wait, this statement is what makes the function a coroutine.
        co_return;
    }
};

class RoutineTest : public testing::Test {
protected:
    static void SetUpTestSuite() { REGISTER_COMPONENT(Host, Component); }

    World world;
    // Declared after the world, since members are made in this order and the host needs a world to
    // live in.
    Host& host = Object::Create("host").Add<Host>();
};

TEST_F(RoutineTest, RunsToItsFirstWaitInsideTheStart) {
    const RoutineHandle handle = host.StartRoutine(host.Outer());
    EXPECT_EQ(host.log, "inner0 ");
    world.Frame(0.1f);
    world.Frame(0.1f);
    EXPECT_TRUE(handle.Running());
    // The third frame ends the inner routine, and the outer one goes on within the same frame.
    world.Frame(0.1f);
    EXPECT_EQ(host.log, "inner0 inner1 inner2 innerend outer ");
    EXPECT_FALSE(handle.Running());
    EXPECT_FALSE(host.StartRoutine(host.AtOnce()).Running());
}

TEST_F(RoutineTest, StoppingItselfRunsOnToTheNextWait) {
    host.slot.Restart(host, host.StopsItself());
    for (int i = 0; i < 4; ++i) world.Frame(0.1f);
    EXPECT_EQ(host.log, "start still ");
    EXPECT_FALSE(host.slot.Running());
}

TEST_F(RoutineTest, HidingTheHostEndsItAndWhatWaitsForIt) {
    Host& other = Object::Create("other").Add<Host>();
    const RoutineHandle first = host.StartRoutine(host.Count("a"));
    const RoutineHandle second = other.StartRoutine(other.WaitsFor(first));
    // Disabling the component leaves its routines running; hiding the object ends them.
    host.SetEnabled(false);
    EXPECT_TRUE(first.Running());
    host.SetActive(false);
    EXPECT_FALSE(first.Running());
    // Its own object is still active, but what it waits for is gone.
    EXPECT_FALSE(second.Running());
    host.StartRoutine(host.Count("b"));
    EXPECT_EQ(host.log, "a0 ");
}

TEST_F(RoutineTest, TimedWaitsFollowTheirClock) {
    host.StartRoutine(host.Timed(0));
    EXPECT_EQ(host.log, "");
    world.Frame(0.1f);
    EXPECT_EQ(host.log, "time ");
    host.StartRoutine(host.Timed(0.3f));
    Clock::SetTimeScale(0);
    // Nine frames at time scale 0 add nothing, so the 0.3 seconds still need three frames of 0.1.
    for (int i = 0; i < 9; ++i) world.Frame(0.1f);
    Clock::SetTimeScale(1);
    world.Frame(0.1f);
    world.Frame(0.1f);
    EXPECT_EQ(host.log, "time ");
    world.Frame(0.1f);
    EXPECT_EQ(host.log, "time time ");
}

TEST_F(RoutineTest, RestartedInsideItsOwnStartOnlyTheLastGoesOn) {
    host.slot.Restart(host, host.RestartsWhileItStarts(2));
    EXPECT_TRUE(host.slot.Running());
    world.Frame(0.1f);
    EXPECT_EQ(host.log, "2 1 0 end0 ");
    EXPECT_FALSE(host.slot.Running());
}

TEST_F(RoutineTest, AConditionMayEndItsOwnRoutineOrFail) {
    const std::string kept = "a text that is too long to be kept in place";
    // The condition stops the routine that owns it while it is running. The long text shows
    // whether the captured values outlive that: if they were freed too early, kept could read as
    // something else.
    host.slot.Restart(host, host.WaitsUntil([this, kept] {
        host.slot.Stop();
        host.log += kept == "" ? "lost " : "asked ";
        return true;
    }));
    const RoutineHandle failing =
        host.StartRoutine(host.WaitsUntil([]() -> bool { throw std::runtime_error("no answer"); }));
    // Still has to run after the condition before it has thrown.
    host.StartRoutine(host.WaitsUntil([] { return true; }));
    world.Frame(0.1f);
    world.Frame(0.1f);
    EXPECT_EQ(host.log, "asked met ");
    EXPECT_FALSE(failing.Running());
    TestLog::ExpectError("no answer");
}

TEST_F(RoutineTest, RealTimePassesInALongBreakThatTheGameSleepsThrough) {
    host.StartRoutine(host.Named("game", 5));
    host.StartRoutine(host.Real("real"));
    // The host is a parameter and not a capture: the lambda object is gone after this statement,
    // while parameters are kept with the routine.
    host.StartRoutine([](Host& host) -> Routine {
        co_await AwakeSeconds(5);
        host.log += "awake ";
    }(host));
    world.Post([&] { host.StartRoutine(host.Real("later")); });  // it begins when the device has woken up
    // Ten seconds pass, of which the game counts 0.25. With the next 4.9 its clock stands at 5.15,
    // past the 5 it waits for, while "later" has seen 4.9 and needs the last 0.1.
    world.Frame(10, 0.25f);
    EXPECT_EQ(host.log, "real ");
    world.Frame(4.9f);
    EXPECT_EQ(host.log, "real game awake ");
    world.Frame(0.1f);
    EXPECT_EQ(host.log, "real game awake later ");
}

TEST_F(RoutineTest, GoesOnInTheOrderInWhichTheWaitsBegan) {
    for (const char* name : {"a", "b", "c", "d", "e"}) host.StartRoutine(host.Named(name, 0.2f));
    // Comparisons with NaN are false, which could block the waits or upset their order; such a
    // wait simply ends in the next frame.
    host.StartRoutine(host.Named("not a number", std::nanf("")));
    world.Frame(0.1f);
    EXPECT_EQ(host.log, "not a number ");
    // Due at the same time as the five others, but begun later, so it comes last.
    host.StartRoutine(host.Named("f", 0.1f));
    world.Frame(0.1f);
    EXPECT_EQ(host.log, "not a number a b c d e f ");
}

TEST_F(RoutineTest, EndsWithTheObjectWhoseOperationItIs) {
    Host& unit = Object::Create("unit").Add<Host>();
    // The routine works on the unit's members although the host runs it. It must not go on once
    // the unit is destroyed.
    const RoutineHandle handle = host.StartRoutine(unit.Count("unit"));
    const RoutineHandle condition = host.StartRoutine(unit.WaitsUntil([] { return false; }));
    unit.GetObject().DestroyNow();
    world.Frame(0.1f);
    world.Frame(0.1f);
    EXPECT_FALSE(handle.Running());
    EXPECT_FALSE(condition.Running());
}

}  // namespace
