#pragma once

#include "engine/base/Log.h"
#include "state/SarnInfo.h"

#include <memory>
#include <vector>

// The player's teams.
class OrganizationInfo {
public:
    // The heroes of the selected team.
    std::vector<std::shared_ptr<SarnInfo>> GetTeam() const {
        NOT_BUILT();
        return {};
    }
};
