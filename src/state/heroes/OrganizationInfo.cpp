#include "state/heroes/OrganizationInfo.h"

std::shared_ptr<SarnTeamData> OrganizationInfo::GetTeam(const std::string& teamKey) {
    auto& team = _teamDict[teamKey];
    if (!team) {
        team = std::make_shared<SarnTeamData>();
        team->Name = teamKey;
    }
    return team;
}
