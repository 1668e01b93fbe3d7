#pragma once

#include "engine/base/DateTime.h"

#include <cstdint>

// Every time that the game reads. The frame loop steps the frame times; tests step them by hand and set the
// device's calendar. Which of them a countdown reads matters, so each names its clock.
class Clock {
public:
    // The length of this frame in seconds of game time; inside a physics step, the length of the step.
    static float DeltaTime();
    // The real length of this frame, whatever the time scale is.
    static float UnscaledDeltaTime();
    // Game seconds and real seconds since the start, as they stood when this frame began. What is delivered
    // before a frame finds its real time passed already: the device may have slept until then.
    static double Time();
    static double UnscaledTime();
    // Real time in which the game has run: a sleep of the device counts as one short frame. For whoever waits
    // only so long.
    static float AwakeDeltaTime();
    static double AwakeTime();
    static std::uint64_t FrameCount();

    static float TimeScale();
    static void SetTimeScale(float scale);
    // The length of one physics step in game seconds. It may change while the game runs; what is set inside a
    // step counts from the next one on.
    static float PhysicsStep();
    static void SetPhysicsStep(float seconds);

    // The device's calendar.
    static DateTime UtcNow();
    static DateTime LocalNow();
    // How far the device's zone is ahead of UTC at a moment; summer time makes that depend on the date.
    static TimeSpan LocalOffsetAt(DateTime utc);
    // From now on the device's calendar only moves with the frames, as long as this world lives.
    static void FreezeUtc(DateTime now);
    static void SetLocalOffset(TimeSpan fromUtc);

private:
    friend class World;

    static void Reset();
    static void PassRealTime(float realSeconds, float awakeSeconds);
    static void BeginFrame();
    static void BeginPhysicsStep();
    static void EndPhysicsStep();
};
