#pragma once

#include "engine/base/DateTime.h"

#include <cstdint>
#include <string>

// The server reckons its day in UTC+9. Its "now" is the device's UTC time plus nine hours, set right by what
// the server last told, and every countdown measures against it.
namespace ExtensionMethod {

DateTime ServerNow();

DateTime ToAddHours(DateTime dateTime, int hours);
// From server now to a time: negative once it has passed.
TimeSpan GetRemainTime(DateTime time);
TimeSpan GetLastLoginTime(DateTime time);
// The same moment on the player's own clock: a day that ends at midnight for the server ends at 17:00 in
// UTC+2.
DateTime ToDeviceTime(DateTime serverTime);
float ToRemainTotalSeconds(DateTime dateTime);

// Milliseconds since 1970 of a device-local time.
std::int64_t ToTimestamp(DateTime dateTime);

constexpr std::int64_t HourToTick(int value) { return TimeSpan::FromHours(value).Ticks(); }
constexpr std::int64_t MiniuteToTick(int value) { return TimeSpan::FromMinutes(value).Ticks(); }
constexpr std::int64_t SecondsToTick(int value) { return TimeSpan::FromSeconds(std::int64_t{value}).Ticks(); }
constexpr float ToSecondFloat(int milliseconds) { return static_cast<float>(milliseconds) * 0.001f; }

// Days, hours, minutes and seconds in words, without those that are 0.
std::string ToTimerText(int second);
// The reward that a weekday brings; Sunday is 0.
std::string ToTidDayReward(int dayOfWeek);

}  // namespace ExtensionMethod

namespace Utils {

// The device-local time of so many milliseconds since 1970; not the server's clock.
DateTime TimeStampToDateTime(std::int64_t value);

}  // namespace Utils
