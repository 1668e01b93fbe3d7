#pragma once

#include "state/ServerValues.h"

#include <string>
#include <string_view>
#include <vector>

// The heroes' practice stages that the player has cleared.
class GuideInfo {
public:
    std::vector<std::string> ClearList;

    // The section "guideinfo".
    void UpdateGuideInfo(JToken token);
    bool IsClear(std::string_view stageTid) const;
    // Lit while one is left.
    void UpdateReddotDatas() const;
};
