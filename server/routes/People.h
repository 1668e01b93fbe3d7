#pragma once

#include "engine/base/DateTime.h"

#include <cstdint>
#include <string_view>
#include <vector>

struct Account_TableData;

// What the made-up players do all day. It follows from their keys and the date, so nothing is stored and all
// replies agree.
namespace server {

// A number from 0 to below `count` for somebody's day; `about` tells apart what is asked.
int WhimOf(std::string_view key, DateTime day, std::string_view about, int count);
// The moments of a day at which something happens to him, at most `most` of them, in order.
std::vector<DateTime> MomentsOf(std::string_view key, DateTime day, std::string_view about, int most);

DateTime LastLogin(std::string_view key, DateTime now);
// What he has done for his clan: today, in the days of this week before, and in all, without the day on which
// he joined and all before it.
struct ClanPoints {
    int day = 0;
    int week = 0;
    int all = 0;
};
ClanPoints PointsFor(std::string_view key, DateTime now, DateTime joined);
int ArenaScoreOf(const Account_TableData& row, DateTime now);

}  // namespace server
