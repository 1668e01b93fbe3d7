#pragma once

#include <string_view>

// The player's progress through the main stages.
class StageInfo {
public:
    bool IsClear(std::string_view stageTid) const;
};
