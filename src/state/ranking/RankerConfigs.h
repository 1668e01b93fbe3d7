#pragma once

#include "engine/base/Fields.h"
#include "state/ServerValues.h"

#include <string>
#include <vector>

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
};
