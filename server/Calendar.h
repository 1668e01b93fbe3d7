#pragma once

#include "engine/base/DateTime.h"

#include <vector>

// The server's clock runs nine hours ahead of UTC. Days begin at its midnight, weeks on Monday.
namespace server {

inline constexpr TimeSpan AheadOfUtc = TimeSpan::FromHours(9);

constexpr DateTime NextDay(DateTime now) { return now.Date().AddDays(1); }
inline DateTime NextWeek(DateTime now) { return now.Date().AddDays(7 - (now.DayOfWeek() + 6) % 7); }
inline DateTime NextMonth(DateTime now) { return DateTime(now.Year(), now.Month(), 1).AddMonths(1); }

// Dates as tables write them: year, month and day, or a text. Anything else is the unset time.
inline DateTime DateOf(const std::vector<int>& parts) {
    return parts.size() >= 3 ? DateTime(parts[0], parts[1], parts[2]) : DateTime();
}
inline DateTime DateOf(std::string_view text) { return DateTime::Parse(text).value_or(DateTime()); }

// For the few fields that count milliseconds since 1970.
inline std::int64_t EpochMilliseconds(DateTime time) { return (time - AheadOfUtc).ToUnixMilliseconds(); }

}  // namespace server
