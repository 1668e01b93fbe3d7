#pragma once

#include "core/consts/Content.h"
#include "engine/base/Ordered.h"
#include "state/ServerValues.h"

#include <string>
#include <string_view>

// The seasons of one ranked content.
class SeasonData {
public:
    OrderedMap<int, std::string> TrophyIds;  // the row of Profile_Trophy that each season awards
    int Season = 0;                          // the one that runs
};

// The seasons of all ranked contents, by keys like "pvp_season". What the server hasn't told is none.
class SeasonInfo {
public:
    // Takes the members of the section "seasoninfo".
    void SetInfo(JToken members);
    const SeasonData* GetSeasonInfo(std::string_view key) const { return _seasonInfos.Find(key); }
    const SeasonData* GetSeasonInfo(Consts::LEADERBOARDID leaderboardId) const;
    const SeasonData* GetSeasonData(Consts::CONTENTS_TYPE_ID contentId) const;

private:
    OrderedMap<std::string, SeasonData> _seasonInfos;
};
