#include "engine/base/DateTime.h"

#include "engine/base/Numbers.h"

#include <algorithm>
#include <chrono>

namespace {

using std::chrono::days;
using std::chrono::sys_days;
using std::chrono::year_month_day;

constexpr std::int64_t TicksPerDay = 86400 * TimeSpan::TicksPerSecond;
// Days from the start of the year 1 to the start of 1970.
constexpr std::int64_t EpochDays = -sys_days(std::chrono::year(1) / 1 / 1).time_since_epoch().count();

year_month_day Calendar(std::int64_t ticks) { return sys_days(days(ticks / TicksPerDay - EpochDays)); }
std::int64_t TicksOf(year_month_day date) {
    return (sys_days(date).time_since_epoch().count() + EpochDays) * TicksPerDay;
}

}  // namespace

TimeSpan TimeSpan::FromSeconds(double value) {
    return TimeSpan(SaturatingCast<std::int64_t>(RoundHalfEven(value * TicksPerSecond)));
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, int millisecond)
    : _ticks(TicksOf(std::chrono::year(year) / month / day) +
             ((hour * 60LL + minute) * 60 + second) * TimeSpan::TicksPerSecond + millisecond * 10'000LL) {}

DateTime DateTime::FromUnixMilliseconds(std::int64_t milliseconds) {
    return DateTime(EpochDays * TicksPerDay + milliseconds * 10'000);
}

std::int64_t DateTime::ToUnixMilliseconds() const { return (_ticks - EpochDays * TicksPerDay) / 10'000; }

int DateTime::Year() const { return static_cast<int>(Calendar(_ticks).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(Calendar(_ticks).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(Calendar(_ticks).day())); }
int DateTime::DayOfWeek() const { return static_cast<int>((_ticks / TicksPerDay + 1) % 7); }
int DateTime::DayOfYear() const { return static_cast<int>((Date() - DateTime(Year(), 1, 1)).Days()) + 1; }

DateTime DateTime::AddMonths(int months) const {
    const year_month_day date = Calendar(_ticks);
    const auto month = date.year() / date.month() + std::chrono::months(months);
    const auto last = (month / std::chrono::last).day();
    return DateTime(TicksOf(month / std::min(date.day(), last))) + TimeOfDay();
}
