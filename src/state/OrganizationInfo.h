#pragma once

#include "engine/base/Ordered.h"
#include "state/SarnTeamData.h"

#include <memory>
#include <string>

// The teams that the player has formed, by the names of Consts::OrganizationType.
class OrganizationInfo {
public:
    // A team that doesn't exist yet is made.
    std::shared_ptr<SarnTeamData> GetTeam(const std::string& teamKey);

private:
    OrderedMap<std::string, std::shared_ptr<SarnTeamData>> _teamDict;
};
