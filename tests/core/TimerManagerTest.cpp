/*
 * Runs timers against a frozen clock in frames of one second and checks when their callbacks come
 * and what remains of a timer afterwards. The callbacks write into a shared log, so its text shows
 * both which of them ran and in what order.
 */
#include "core/TimerManager.h"

#include "app/Registration.h"
#include "core/TimeHelpers.h"
#include "engine/object/World.h"
#include "support/Play.h"

#include <gtest/gtest.h>

namespace {

class TimerManagerTest : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterGame(); }
    TimerManagerTest() { Clock::FreezeUtc(DateTime(2026, 1, 1)); }
    static void Pass(int seconds) { Frames(seconds, 1); }

    World world;
    // Declared after the world, which has to exist before an object can be created in it.
    TimerManager& timers = Object::Create("timers").Add<TimerManager>();
    std::string log;
};

TEST_F(TimerManagerTest, RestartingDropsTheOldCallback) {
    timers.StartStopwatchEvent("a", 5, [&] { log += "old "; });
    Pass(2);
    // The callback still finds its end time stored; only afterwards does GetTime return the empty
    // DateTime.
    timers.StartStopwatchEvent("a", 10, [&] { log += timers.GetTime("a").Ticks() ? "new " : "gone "; });
    // Eleven seconds after the first start its 5 seconds are long over, yet nothing is logged.
    Pass(9);
    EXPECT_EQ(log, "");
    EXPECT_FALSE(timers.IsEndTimer("a"));
    Pass(1);
    EXPECT_EQ(log, "new ");
    EXPECT_TRUE(timers.IsEndTimer("a"));
    EXPECT_EQ(timers.GetTime("a"), DateTime());
}

TEST_F(TimerManagerTest, ACallbackMayStartItsOwnKeyAgain) {
    timers.StartStopwatchEvent("a", 1,
                               [&] { timers.StartStopwatchEvent("a", 3, [&] { log += "second "; }); });
    Pass(1);
    // Clearing up after the callback must not remove the timer that the callback has just started.
    EXPECT_FALSE(timers.IsEndTimer("a"));
    Pass(3);
    EXPECT_EQ(log, "second ");
}

TEST_F(TimerManagerTest, APassedTimeEndsWithTheNextFrame) {
    Clock::SetTimeScale(0);
    timers.StartStopwatchEvent("a", ExtensionMethod::ServerNow().AddHours(-1), [&] { log += "end "; }, 2.0f);
    // Even a time that has already passed is not reported from within the call itself.
    EXPECT_EQ(log, "");
    Pass(1);
    EXPECT_EQ(log, "end ");
}

TEST_F(TimerManagerTest, AnAnswerThatWasLongUnderWaySaysNothingAboutTheDevicesClock) {
    const DateTime told = ExtensionMethod::ServerNow();
    const double askedAt = Clock::UnscaledTime();
    Pass(3600);
    // The answer took an hour, so the told time may be that old and the lag stays zero. Asked just
    // now, the same time puts the server an hour behind the device.
    timers.SetServerNow(told, askedAt);
    EXPECT_EQ(timers.DeviceLag(), TimeSpan());
    timers.SetServerNow(told, Clock::UnscaledTime());
    EXPECT_EQ(timers.DeviceLag(), TimeSpan::FromHours(-1));
}

TEST_F(TimerManagerTest, WithoutACallbackTheEndTimeStays) {
    timers.StartStopwatchEvent("a", 1, nullptr);
    const DateTime end = timers.GetTime("a");
    EXPECT_FALSE(timers.IsEndTimer("a"));
    Pass(2);
    EXPECT_TRUE(timers.IsEndTimer("a"));
    // With a callback the entry is cleared at its end, as the restarting test shows; without one
    // it can still be read.
    EXPECT_EQ(timers.GetTime("a"), end);
}

}  // namespace
