/*
 * Keeps each named timer as an end time on the server's clock, with a routine beside it when there
 * is a callback to run. Starting a key again stops the earlier routine and gives the entry a new
 * start number, by which a finished routine knows whether the entry is still its own. Whether a
 * timer has ended is read from its time and not from the routine.
 */
#include "core/TimerManager.h"

#include "core/TimeHelpers.h"

void TimerManager::SetServerNow(DateTime now, double askedAt) {
    // The lag in use is taken out first, so the new one is measured against the bare device clock
    // and the two do not add up.
    const TimeSpan lag = now - (ExtensionMethod::ServerNow() - _deviceLag);
    // The answer is as old as it was under way, for hours where the phone has slept meanwhile.
    constexpr double tolerance = 10;
    const double age = Clock::UnscaledTime() - askedAt;
    // An answer that took 3 seconds may be almost 13 seconds behind and the device still counts as
    // right; a lag of 7200 seconds is kept as the correction.
    const bool isRight = lag.TotalSeconds() > -age - tolerance && lag.TotalSeconds() < tolerance;
    _deviceLag = isRight ? TimeSpan() : lag;
}

bool TimerManager::IsEndTimer(const std::string& key) const {
    const TimerInfo* timer = _timerEvents.Find(key);
    return !timer || timer->dateTime < ExtensionMethod::ServerNow();
}

DateTime TimerManager::GetTime(const std::string& key) const { return _timerEvents.Get(key).dateTime; }

void TimerManager::StartStopwatchEvent(const std::string& key, int seconds, std::function<void()> endEvent) {
    const DateTime end = ExtensionMethod::ServerNow() + TimeSpan::FromSeconds(std::int64_t{seconds});
    StartStopwatchEvent(key, end, std::move(endEvent));
}

void TimerManager::StartStopwatchEvent(const std::string& key, DateTime endTime,
                                       std::function<void()> endEvent, float extraSeconds) {
    // The extra seconds become part of the stored end, so IsEndTimer and GetTime count them too.
    if (extraSeconds > 0) endTime = endTime + TimeSpan::FromSeconds(static_cast<double>(extraSeconds));
    TimerInfo& timer = _timerEvents[key];
    // The old routine must be stopped while its handle is still here, as the next line overwrites
    // it.
    timer.timerRoutine.Stop();
    timer = {endTime, {}, ++_starts};
    if (!endEvent) return;
    const float remaining = ExtensionMethod::ToRemainTotalSeconds(endTime);
    timer.timerRoutine = StartRoutine(WaitForEnd(key, timer.start, remaining, std::move(endEvent)));
}

// The key is taken by value because the routine outlives the call that started it.
Routine TimerManager::WaitForEnd(std::string key, int start, float seconds, std::function<void()> endEvent) {
    co_await RealSeconds(seconds);
    endEvent();
    // The callback may have started the key anew; that timer stays.
    const TimerInfo* timer = _timerEvents.Find(key);
    if (timer && timer->start == start) _timerEvents.Remove(key);
}

void TimerManager::StartTimerEvent(int seconds, std::function<void()> callback) {
    StartRoutine(Tick(seconds, std::move(callback)));
}

// The first call comes after one second; a count of 0 or less gives none.
Routine TimerManager::Tick(int times, std::function<void()> callback) {
    for (int i = 0; i < times; ++i) {
        co_await RealSeconds(1);
        callback();
    }
}

Routine TimerManager::TimerRoutine(int seconds, std::function<void()> callback) {
    co_await RealSeconds(static_cast<float>(seconds));
    callback();
}
