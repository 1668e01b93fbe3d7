#pragma once

#include "engine/base/Fields.h"
#include "state/ServerValues.h"

#include <string>
#include <vector>

// Reads what every ranking shows of a player, and says whether the entry has a name; without one it has
// nothing.
template <class Config>
bool ReadRanker(const ServerMap& entry, Config& config) {
    if (!entry.Read("N", config.Name)) return false;
    entry.Read("I", config.Icon);
    entry.Read("F", config.Frame);
    entry.Read("NT", config.Nation);
    entry.Read("CN", config.ClanName);
    return true;
}

// What the ranking of a boss content shows of a player: each team that he fought with, and its levels.
struct TotalConfig {
    std::string Name;
    std::string ClanName;
    std::string Icon;
    std::string Frame;
    std::string Nation;
    std::string HighestTid;
    std::vector<std::vector<std::string>> UsedTeam;
    std::vector<std::vector<int>> Levels;
};

// The same for the endless road.
struct InfinityConfig {
    std::string Name;
    std::string Icon;
    std::string Frame;
    std::string Nation;
    std::string ClanName;
    std::vector<std::string> Team;
    std::vector<int> Levels;
    FIELDS(InfinityConfig, Name, Icon, Frame, Nation, ClanName, Team, Levels)

    // From the server's map; one without a name gives an empty record.
    static InfinityConfig From(JToken token);
    // The player's own, with his present name, pictures and clan.
    static InfinityConfig OfPlayer(const std::vector<std::string>& team, const std::vector<int>& levels);
};
