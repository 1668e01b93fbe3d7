#include "engine/object/Registration.h"
#include "engine/object/World.h"

#include <gtest/gtest.h>

namespace {

class Host : public Component {
public:
    std::string log;
    RoutineSlot slot;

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
    Routine AtOnce() {
        log += "once ";
        co_return;
    }
};

class RoutineTest : public testing::Test {
protected:
    static void SetUpTestSuite() { REGISTER_COMPONENT(Host, Component); }

    World world;
    Host& host = Object::Create("host").Add<Host>();
};

TEST_F(RoutineTest, RunsToItsFirstWaitInsideTheStart) {
    const RoutineHandle handle = host.StartRoutine(host.Outer());
    EXPECT_EQ(host.log, "inner0 ");
    world.Frame(0.1f);
    world.Frame(0.1f);
    EXPECT_TRUE(handle.Running());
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
    host.SetEnabled(false);
    EXPECT_TRUE(first.Running());
    host.SetActive(false);
    EXPECT_FALSE(first.Running());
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
    for (int i = 0; i < 9; ++i) world.Frame(0.1f);
    Clock::SetTimeScale(1);
    world.Frame(0.1f);
    world.Frame(0.1f);
    EXPECT_EQ(host.log, "time ");
    world.Frame(0.1f);
    EXPECT_EQ(host.log, "time time ");
}

}  // namespace
