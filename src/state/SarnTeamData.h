#pragma once

#include "state/SarnInfo.h"

#include <array>
#include <memory>
#include <string>

// A team of up to four heroes, each in its slot. The player's own heroes are shared with the roster.
class SarnTeamData {
public:
    std::string Name;  // the key that the team is kept under
    std::array<std::shared_ptr<SarnInfo>, 4> SarnInfos;
};
