#pragma once

#include "core/consts/Content.h"
#include "core/consts/Screen.h"

#include <string>
#include <string_view>

enum class RewardType : std::int32_t;

// What belongs to a content: its leaderboard and season, its family of rewards, its help page and its names.
namespace ExtensionMethod {

// As the server calls it.
std::string ToContentString(Consts::CONTENTS_TYPE_ID content);
// Whether it is played in stages of the story.
bool IsStage(Consts::CONTENTS_TYPE_ID content);
// One stage is played without strikers, because the story has not introduced them yet.
bool IsNotStrikerStage(std::string_view stageName);

Consts::LEADERBOARDID ToLeaderboardId(Consts::CONTENTS_TYPE_ID content);
Consts::CONTENTS_TYPE_ID ToCombatContentID(Consts::LEADERBOARDID leaderboard);
std::string ToSeasonTid(Consts::LEADERBOARDID leaderboard);
Consts::HELP_LOCATION_TYPE ToHelpType(Consts::CONTENTS_TAB_TYPE tab);

RewardType ToRewardType(Consts::CONTENTS_TYPE_ID content);
// Families that belong to no content give the main stages.
Consts::CONTENTS_TYPE_ID ToContentTypeId(RewardType type);

// Text ids.
std::string ToStringTid(Consts::LEVEL_DIFFICULTY difficulty);
std::string ToStringTid(Consts::STAGE_CLEAR_MISSION_TYPE mission);

}  // namespace ExtensionMethod
