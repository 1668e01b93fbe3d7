/*
 * Works out the doings of made-up players by mixing key, date and subject into a number. WhimOf is
 * the source of all of it: moments, logins, clan points and arena scores are draws from it, so a
 * change to its arithmetic changes them all at once.
 */
#include "server/routes/People.h"

#include "tables/content/AccountRows.h"

#include <algorithm>

namespace server {
namespace {

// All his points for clans up to the end of a day, in steps of ten. Each has his own pace, from 30 to 70 a
// day, and strays from it by 30 at most, so that the sum never falls.
int PointsUpTo(std::string_view key, DateTime day) {
    // The empty date makes the pace the same on all days; a whim of 150 gives 450 tens in a
    // hundred days, or 45 points a day.
    const int tensInHundredDays = 300 + WhimOf(key, {}, "pace", 401);
    return 10 * ((day - DateTime()).Days() * tensInHundredDays / 100 + WhimOf(key, day, "clan", 4));
}

}  // namespace

int WhimOf(std::string_view key, DateTime day, std::string_view about, int count) {
    std::uint64_t mix = 14695981039346656037u ^ static_cast<std::uint64_t>(day.Date().Ticks());
    for (const std::string_view text : {key, about})
        for (const char letter : text) mix = (mix ^ static_cast<unsigned char>(letter)) * 1099511628211u;
    // Carries the upper bits down before the last multiplication, as only the upper 31 bits are
    // used for the result.
    mix ^= mix >> 29;
    mix *= 0xbf58476d1ce4e5b9u;
    return count > 0 ? static_cast<int>((mix >> 33) % static_cast<unsigned>(count)) : 0;
}

std::vector<DateTime> MomentsOf(std::string_view key, DateTime day, std::string_view about, int most) {
    constexpr int minutesOfADay = 24 * 60;
    std::vector<DateTime> moments;
    const int count = WhimOf(key, day, about, most + 1);
    for (int i = 0; i < count; ++i) {
        // The index gives each moment its own draw, as "login0" and "login1".
        const std::string which = std::string(about) + std::to_string(i);
        moments.push_back(day.Date() + TimeSpan::FromMinutes(WhimOf(key, day, which, minutesOfADay)));
    }
    std::ranges::sort(moments);
    return moments;
}

DateTime LastLogin(std::string_view key, DateTime now) {
    constexpr int longestAbsence = 6;
    for (int daysAgo = 0; daysAgo < longestAbsence; ++daysAgo) {
        const auto logins = MomentsOf(key, now.AddDays(-daysAgo), "login", 4);
        // From the latest back, passing over those of today that are still to come.
        for (auto login = logins.rbegin(); login != logins.rend(); ++login)
            if (*login <= now) return *login;
    }
    return now.AddDays(-longestAbsence);
}

ClanPoints PointsFor(std::string_view key, DateTime now, DateTime joined) {
    const DateTime today = now.Date(), first = joined.Date();
    if (today <= first) return {};
    const auto pointsSince = [&](DateTime day) {
        return PointsUpTo(key, today) - PointsUpTo(key, std::max(day, first));
    };
    // Sunday is 0 and goes back six days, Wednesday is 3 and goes back two.
    const DateTime monday = today.AddDays(-((now.DayOfWeek() + 6) % 7));
    const int done = pointsSince(today.AddDays(-1));
    // Today is taken out of the week, so on a Monday the week is 0.
    return {.day = done, .week = pointsSince(monday.AddDays(-1)) - done, .all = pointsSince(first)};
}

int ArenaScoreOf(const Account_TableData& row, DateTime now) {
    return row.pvp_score + WhimOf(row.tid, now, "arena", 21) - 10;
}

}  // namespace server
