#pragma once

#include "state/ServerValues.h"

#include <string>
#include <string_view>

// The step at which the player stands in the chain of quests that guides newcomers.
class NaviQuestInfo {
public:
    std::string Tid;  // empty: none
    int Count = 0;

    // Takes the members of the "naviquest" of "datainfo".
    void UpdateNaviInfo(JToken members);
    // The step, if progress in a group of quests counts for it; otherwise empty.
    std::string GetCheckTid(std::string_view questGroupId) const;
};
