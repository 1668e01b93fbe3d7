/*
 * Converts between dates, time spans and timestamps on two different clocks. ServerNow and what is
 * counted from it use UTC+9, while the timestamp conversions take and give the device's local
 * time, so a date from one side must not be handed to the other unconverted.
 */
#include "core/helpers/TimeHelpers.h"

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"

namespace {

TimeSpan LocalOffset() { return Clock::LocalNow() - Clock::UtcNow(); }

}  // namespace

// Fixed at nine hours ahead of UTC, whatever zone the device is in.
DateTime ExtensionMethod::ServerNow() { return ToAddHours(Clock::UtcNow(), 9); }
DateTime ExtensionMethod::ToAddHours(DateTime dateTime, int hours) { return dateTime.AddHours(hours); }
// Negative once the time has passed.
TimeSpan ExtensionMethod::GetRemainTime(DateTime time) { return time - ServerNow(); }
TimeSpan ExtensionMethod::GetLastLoginTime(DateTime time) { return ServerNow() - time; }

float ExtensionMethod::ToRemainTotalSeconds(DateTime dateTime) {
    return static_cast<float>(GetRemainTime(dateTime).TotalSeconds());
}

std::int64_t ExtensionMethod::ToTimestamp(DateTime dateTime) {
    // Goes from local time to UTC before counting: at UTC+2, 02:00 on the first day of 1970 gives
    // 0.
    const TimeSpan sinceEpoch = dateTime - LocalOffset() - DateTime(1970, 1, 1);
    return RoundToInt<std::int64_t>(sinceEpoch.TotalMilliseconds());
}

DateTime Utils::TimeStampToDateTime(std::int64_t value) {
    return DateTime::FromUnixMilliseconds(value) + LocalOffset();
}
