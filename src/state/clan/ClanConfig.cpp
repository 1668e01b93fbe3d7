/*
 * Moves a clan entry between the server's short keys and its fields. Setup reads the map;
 * SetConfigChange goes the other way with the player's current account, so its keys have to match
 * those that Setup reads.
 */
#include "state/clan/ClanConfig.h"

#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"

#include <boost/json/object.hpp>
#include <boost/json/value.hpp>

using namespace shorthands;

void ClanConfig::Setup(JToken token) {
    const ServerMap entry(token);
    entry.Read("N", Name);
    entry.Read("CN", ClanName);
    entry.Read("IC", Icon);
    entry.Read("G", Grade);
    entry.Read("F", Frame);
    entry.Read("LLT", LastLoginTime);
    entry.Read("A", AttendanceTime);
    entry.Read("PK", PublicKey);
    entry.Read("ID", ClanId);
    entry.Read("NAT", Nation);
    entry.Read("LV", Level);
    entry.Read("TP", TotalPower);
    entry.Read("P", Point);
    entry.Read("WP", WeekPoint);
    entry.Read("DP", DailyPoint);
}

boost::json::object ClanConfig::SetConfigChange() const {
    boost::json::object changes;
    // The value written is the account's: a listed level of 10 against 11 now gives "LV": 11, and
    // the entry itself stays at 10.
    const auto note = [&](const char* key, const auto& listed, const auto& present) {
        if (listed != present) changes[key] = present;
    };
    const AccountInfo& account = Player().AccountInfo;
    note("N", Name, account.Name);
    note("IC", Icon, account.GetIconID());
    note("F", Frame, account.GetLineID());
    note("LV", Level, account.Level);
    note("TP", TotalPower, Player().GetAllSarnTotalPower());
    return changes;
}
