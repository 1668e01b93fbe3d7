/*
 * Keeps the game's clocks as one shared state that the static methods read and step. For each
 * frame PassRealTime has to come before BeginFrame, which makes game time out of the awake time
 * stored there. A physics step lies between BeginPhysicsStep and EndPhysicsStep, and meanwhile
 * DeltaTime gives its length.
 */
#include "engine/base/Clock.h"

#include <algorithm>
#include <chrono>
#include <ctime>
#include <optional>

namespace {

struct Times {
    float delta = 0;
    float unscaledDelta = 0;
    float awakeDelta = 0;
    double time = 0;
    double unscaledTime = 0;
    double awakeTime = 0;
    std::uint64_t frame = 0;
    float scale = 1;
    float physicsStep = 1.0f / 60;
    std::optional<float> runningStep;  // the length of the physics step that runs now
};

Times times;
// While these two are set, the device's own calendar and zone are not asked.
std::optional<DateTime> frozenUtc;
std::optional<TimeSpan> localOffset;

}  // namespace

float Clock::DeltaTime() { return times.runningStep.value_or(times.delta); }
float Clock::UnscaledDeltaTime() { return times.unscaledDelta; }
double Clock::Time() { return times.time; }
double Clock::UnscaledTime() { return times.unscaledTime; }
float Clock::AwakeDeltaTime() { return times.awakeDelta; }
double Clock::AwakeTime() { return times.awakeTime; }
std::uint64_t Clock::FrameCount() { return times.frame; }
float Clock::TimeScale() { return times.scale; }
// A scale that is not a number becomes 0 too, as std::max keeps its first argument when the
// comparison fails.
void Clock::SetTimeScale(float scale) { times.scale = std::max(0.0f, scale); }
float Clock::PhysicsStep() { return times.runningStep.value_or(times.physicsStep); }
void Clock::SetPhysicsStep(float seconds) { times.physicsStep = std::max(0.0001f, seconds); }

DateTime Clock::UtcNow() {
    if (frozenUtc) return *frozenUtc;
    const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    return DateTime::FromUnixMilliseconds(
        std::chrono::duration_cast<std::chrono::milliseconds>(sinceEpoch).count());
}

DateTime Clock::LocalNow() {
    const DateTime now = UtcNow();
    return now + LocalOffsetAt(now);
}

TimeSpan Clock::LocalOffsetAt(DateTime utc) {
    if (localOffset) return *localOffset;
    const auto moment = static_cast<std::time_t>((utc - DateTime(1970, 1, 1)).TotalSeconds());
    std::tm local{};
    localtime_r(&moment, &local);
    // tm_gmtoff counts seconds east of UTC, with summer time included if it holds at that moment.
    return TimeSpan::FromSeconds(static_cast<std::int64_t>(local.tm_gmtoff));
}

void Clock::FreezeUtc(DateTime now) { frozenUtc = now; }
void Clock::SetLocalOffset(TimeSpan fromUtc) { localOffset = fromUtc; }

void Clock::Reset() {
    times = {};
    frozenUtc.reset();
    localOffset.reset();
}

void Clock::PassRealTime(float realSeconds, float awakeSeconds) {
    times.unscaledDelta = realSeconds;
    times.unscaledTime += realSeconds;
    times.awakeDelta = awakeSeconds;
    times.awakeTime += awakeSeconds;
    // The frozen calendar follows real time, so it moves on even while the time scale is 0.
    if (frozenUtc) *frozenUtc = *frozenUtc + TimeSpan::FromSeconds(static_cast<double>(realSeconds));
}

void Clock::BeginFrame() {
    ++times.frame;
    // Awake time is used so that a sleep of the device makes no leap in the game: 0.02 s at a
    // scale of 0.5 give 0.01 s.
    times.delta = times.awakeDelta * times.scale;
    times.time += times.delta;
}

void Clock::BeginPhysicsStep() { times.runningStep = times.physicsStep; }
void Clock::EndPhysicsStep() { times.runningStep.reset(); }
