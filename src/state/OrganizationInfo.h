#pragma once

#include "engine/base/Ordered.h"
#include "state/SarnTeamData.h"

#include <memory>
#include <string>
#include <vector>

// The teams that the player has formed, by the names of Consts::OrganizationType.
class OrganizationInfo {
public:
    // A team that doesn't exist yet is made.
    std::shared_ptr<SarnTeamData> GetTeam(const std::string& teamKey);
    // The heroes of the selected team.
    std::vector<std::shared_ptr<SarnInfo>> GetTeam() const;

private:
    OrderedMap<std::string, std::shared_ptr<SarnTeamData>> _teamDict;
};
