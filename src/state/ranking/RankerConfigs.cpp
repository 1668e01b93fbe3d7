/*
 * Builds a player's record for the endless road, either from a server entry or from his own
 * account and clan.
 */
#include "state/ranking/RankerConfigs.h"

#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "state/clan/ClanConfig.h"
#include "state/clan/ClanInfo.h"

using namespace shorthands;

InfinityConfig InfinityConfig::From(JToken token) {
    InfinityConfig config;
    const ServerMap entry(token);
    // Team and levels are read only once the shared reader has found a name.
    if (!ReadRanker(entry, config)) return config;
    entry.Read("T", config.Team);
    entry.Read("LV", config.Levels);
    return config;
}

InfinityConfig InfinityConfig::OfPlayer(const std::vector<std::string>& team,
                                        const std::vector<int>& levels) {
    const AccountInfo& account = Player().AccountInfo;
    const auto membership = Player().ClanInfo.GetUserClanConfig();
    // Takes team and levels as given, so the caller must keep them parallel. Without a clan the
    // name stays empty.
    return {.Name = account.Name,
            .Icon = account.IconTid(),
            .Frame = account.LineTid(),
            .Nation = account.Nation,
            .ClanName = membership ? membership->ClanName : "",
            .Team = team,
            .Levels = levels};
}
