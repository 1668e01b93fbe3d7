/*
 * Converts between UTC, the server's UTC+9 and the player's local time. Nothing here checks which
 * clock a DateTime is on, so a caller must pass the one that the function expects. Countdowns go
 * through ServerNow, which takes its correction from the TimerManager, while the timestamps use
 * the device's clock and its offset alone.
 */
#include "core/TimeHelpers.h"

#include "core/TimerManager.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"

DateTime ExtensionMethod::ServerNow() {
    const TimerManager* timers = TimerManager::Instance();
    // Until there is a TimerManager, the device's clock is taken as right.
    return ToAddHours(Clock::UtcNow(), 9) + (timers ? timers->DeviceLag() : TimeSpan());
}
DateTime ExtensionMethod::ToAddHours(DateTime dateTime, int hours) { return dateTime.AddHours(hours); }
TimeSpan ExtensionMethod::GetRemainTime(DateTime time) { return time - ServerNow(); }
TimeSpan ExtensionMethod::GetLastLoginTime(DateTime time) { return ServerNow() - time; }

DateTime ExtensionMethod::ToDeviceTime(DateTime serverTime) {
    const DateTime utc = ToAddHours(serverTime, -9);
    // The offset is that of the moment itself, so a date in summer gets summer time even when it
    // is asked for in winter.
    return utc + Clock::LocalOffsetAt(utc);
}

float ExtensionMethod::ToRemainTotalSeconds(DateTime dateTime) {
    return static_cast<float>(GetRemainTime(dateTime).TotalSeconds());
}

std::int64_t ExtensionMethod::ToTimestamp(DateTime dateTime) {
    // The offset is looked up by UTC, which is only known once the offset is. A first guess gets
    // close enough, and near a change of summer time the second lookup may differ from it.
    const DateTime roughlyUtc = dateTime - Clock::LocalOffsetAt(dateTime);
    const TimeSpan sinceEpoch = dateTime - Clock::LocalOffsetAt(roughlyUtc) - DateTime(1970, 1, 1);
    return RoundToInt<std::int64_t>(sinceEpoch.TotalMilliseconds());
}

std::string ExtensionMethod::ToTimerText(int second) {
    const TimeSpan span = TimeSpan::FromSeconds(std::int64_t{second});
    const std::pair<const char*, int> parts[] = {{"str_ui_pexa_time_msg_d", span.Days()},
                                                 {"str_ui_pexa_time_msg_h", span.Hours()},
                                                 {"str_ui_pexa_time_msg_m", span.Minutes()},
                                                 {"str_ui_pexa_time_msg_s", span.Seconds()}};
    std::string text;
    // 3660 seconds give the texts for 1 hour and 1 minute; 0 seconds give an empty text.
    for (const auto& [textTid, part] : parts)
        if (part > 0) text += ToTableArgs(textTid, {part});
    return text;
}

// The rewards are counted from Thursday.
std::string ExtensionMethod::ToTidDayReward(int dayOfWeek) {
    // Thursday is 4 and gives (4 + 3) % 7 = 0, so reward 01; Wednesday gives 07. A number that is
    // no weekday gives 01 as well.
    const int day = dayOfWeek >= 0 && dayOfWeek < 7 ? (dayOfWeek + 3) % 7 : 0;
    return fmt::format("reward_always_push_reward_{:02}", day + 1);
}

DateTime Utils::TimeStampToDateTime(std::int64_t value) {
    const DateTime utc = DateTime::FromUnixMilliseconds(value);
    return utc + Clock::LocalOffsetAt(utc);
}
