#pragma once

#include "core/Singleton.h"
#include "engine/base/DateTime.h"
#include "engine/base/Ordered.h"

#include <functional>
#include <string>

// The names of the timers that several screens share.
namespace TimerKey {
inline const std::string PvpBattleTimer = "PvpRefreshTimer";
inline const std::string PvpRankingTimer = "PvpRankingTimer";
inline const std::string PvpDefenceRecordTimer = "PvpDefenceRecordTimer";
inline const std::string RefreshDayTimer = "refreshdailytimer";
inline const std::string RefreshWeekTimer = "refreshweeklytimer";
inline const std::string RefreshMonthTimer = "refreshmonthtimer";
inline const std::string DailyPushTimer = "dailypushtimer";
inline const std::string ContentVerifyTime = "contentverifytime";
}  // namespace TimerKey

// Named countdowns to the moments at which something on the server refreshes. Times are on the server's
// clock; the waits run in real time, so neither battle speed nor a pause moves them.
class TimerManager : public Singleton<TimerManager> {
public:
    // The server has told the time, asked at this `Clock::UnscaledTime()`. The device's clock may be wrong by
    // hours: what it lacks is added to it from now on.
    void SetServerNow(DateTime now, double askedAt);
    TimeSpan DeviceLag() const { return _deviceLag; }

    // A key that nobody started, or whose callback has run, has ended.
    bool IsEndTimer(const std::string& key) const;
    // The end of a timer, or the unset time.
    DateTime GetTime(const std::string& key) const;

    // Starts or restarts a timer. The callback of an earlier start never runs. A timer with a callback is
    // forgotten after it, one without keeps its end time.
    void StartStopwatchEvent(const std::string& key, int seconds, std::function<void()> endEvent);
    void StartStopwatchEvent(const std::string& key, DateTime endTime, std::function<void()> endEvent,
                             float extraSeconds = 0);

    // Calls back once a second, so many times.
    void StartTimerEvent(int seconds, std::function<void()> callback);
    // Calls back once after so many real seconds; the caller runs it.
    Routine TimerRoutine(int seconds, std::function<void()> callback);

private:
    struct TimerInfo {
        DateTime dateTime;
        RoutineHandle timerRoutine;
        int start = 0;  // which start of the timer this is
    };

    Routine WaitForEnd(std::string key, int start, float seconds, std::function<void()> endEvent);
    Routine Tick(int times, std::function<void()> callback);

    OrderedMap<std::string, TimerInfo> _timerEvents;
    int _starts = 0;
    TimeSpan _deviceLag;
};
