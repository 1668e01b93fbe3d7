#pragma once

#include "core/Consts.h"

#include <string>

// One bonus of a dungeon run to a hero's stat.
struct RuntimeStatInfo {
    std::string Key;  // where the bonus comes from
    float Value = 0;
    Consts::STAT_APPLY StatApply{};
    Consts::OPT_TYPE OptType{};
};
