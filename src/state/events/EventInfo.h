#pragma once

#include "engine/base/Ordered.h"
#include "state/ServerValues.h"

#include <cstdint>
#include <deque>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

struct Event_TableData;

// A season pass. Here and below, times are ticks of the server's clock, and updates take the entry with its
// wrapping.
class PassData {
public:
    std::int64_t Start = 0;
    std::int64_t End = 0;
    std::string BuyType;  // "free" until one is bought
    int Level = 0;
    int CumulativeExp = 0;
    int Exp = 0;  // within the level
    // Whether the reward of a level was taken, on either track.
    OrderedMap<int, bool> Normal;
    OrderedMap<int, bool> Premium;

    void UpdatePass(JToken passData);
    bool HasUnclaimedReward() const;
};

// A board of daily rewards.
class AttendanceData {
public:
    std::int64_t Start = 0;
    std::int64_t End = 0;
    std::int64_t Next = 0;
    int Prograss = 0;  // the days that were taken; below 0: all of them

    void UpdateAttendance(JToken attendanceData);
};

// When an event runs.
class EventData {
public:
    std::int64_t Start = 0;
    std::int64_t End = 0;
    std::int64_t RewardEnd = 0;  // until when its rewards can be taken

    void UpdateEventData(JToken eventData);
};

// The player's passes, attendance boards and events.
class EventInfo {
public:
    bool IsAttendanceChecked = true;  // today's boards were shown
    // The boards and events that are still to greet the player today; none before they were collected.
    std::optional<std::deque<const Event_TableData*>> Greetings;
    OrderedMap<std::string, PassData> Pass;
    OrderedMap<std::string, AttendanceData> Attendance;
    OrderedMap<std::string, EventData> Event;
    int PickupPoint = 0;

    // After a log-in and with each new day, all that runs greets the player again.
    void GreetAgain();
    // The section "eventinfo". Gives the boards that it names, each with its progress.
    std::vector<std::pair<std::string, int>> UpdateEvent(JToken eventInfo);
    // From its start until the end of its rewards.
    bool IsEventOpened(std::string_view eventid) const;
    // Only until the event itself ends, if it does.
    bool IsRunning(std::string_view eventid) const;
    // What the player reads when the event waits for his level or for a stage; none when it is open to him.
    std::optional<std::string> LockMessage(const Event_TableData& event) const;
    const PassData* GetPassData(std::string_view groupId) const { return Pass.Find(groupId); }
    std::vector<std::string> GetPassList() const;
    void UpdatePassReddot() const;
};
