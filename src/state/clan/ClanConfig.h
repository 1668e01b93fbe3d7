#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "state/ServerValues.h"

#include <cstdint>
#include <string>

// A lower number is a higher rank.
ENUM(MemberGrade, master = 0, manager = 1, member = 2)

// A member of a clan, somebody who has applied to one, or the player's own entry. Times are ticks of the
// server's clock; 0 is never.
struct ClanConfig {
    std::string Name;
    std::string ClanName;
    std::string Icon;
    int Grade = 0;  // a MemberGrade
    std::string Frame;
    std::int64_t LastLoginTime = 0;
    std::int64_t AttendanceTime = 0;  // stamped with the daily reset that follows it
    std::string PublicKey;
    std::string ClanId;  // empty: in no clan
    std::string Nation;
    int Level = 0;
    int TotalPower = 0;  // of all heroes
    int Point = 0;       // contributed in all, this week and today
    int WeekPoint = 0;
    int DailyPoint = 0;
    FIELDS(ClanConfig, Name, ClanName, Icon, Grade, Frame, LastLoginTime, AttendanceTime, PublicKey, ClanId,
           Nation, Level, TotalPower, Point, WeekPoint, DailyPoint)

    ClanConfig() = default;
    explicit ClanConfig(JToken token) { Setup(token); }

    // Takes over what the server's map names.
    void Setup(JToken token);
    // What differs between this entry and the account now, under the server's keys; empty when nothing does.
    boost::json::object SetConfigChange() const;
};
