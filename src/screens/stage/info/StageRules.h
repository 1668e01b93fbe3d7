#pragma once

#include "core/consts/Content.h"

#include <functional>
#include <string>
#include <vector>

struct Stage_TableData;

// What the screens around a battle have to know about the content that a stage belongs to.

// Contents of one family keep their progress in the same place, and are entered and swept in the same way.
enum class StageFamily {
    Story,    // main, side and character stages
    Event,    // the battles of an event story
    Road,     // the challenge road
    Dungeon,  // level dungeons and the endless mode
    Ranked,   // boss raid, challenge and trial
    Other,
};

struct ContentRules {
    StageFamily family = StageFamily::Other;
    const char* title = "";  // text id of a dungeon's name
    bool canSweep = false;
    bool showsTime = true;  // while the battle is paused
    bool canRestart = true;
};

namespace StageRules {

ContentRules Of(Consts::CONTENTS_TYPE_ID content);
ContentRules Of(const Stage_TableData& stage);
inline StageFamily FamilyOf(const Stage_TableData& stage) { return Of(stage).family; }

bool IsCleared(const Stage_TableData& stage);
// Whether the stage belongs to an event or a season, which ends.
bool CanClose(const Stage_TableData& stage);
// Which of them is over, by the last time that the server told; empty while the stage can be entered.
std::string ClosedReason(const Stage_TableData& stage);
// For each mission 1 when its star was taken; empty for a stage that was never cleared.
std::vector<int> StarsOf(const Stage_TableData& stage);
// The row of a ranked stage's boss in the table of its content; empty for other stages.
std::string BossTidOf(const Stage_TableData& stage);
// Whether the stage belongs to the raid, and one is under way. Going on with it costs nothing.
bool HasOpenRaid(const Stage_TableData& stage);
// Whether the stage is a challenge or a trial. They cost nothing, but reward only so many runs a day.
bool CountsRewardedRuns(const Stage_TableData& stage);
int RewardedRunsLeft(const Stage_TableData& stage);
// The name of what a stage costs; empty when it is free.
std::string CostName(const Stage_TableData& stage);

// Plays the story of a story stage. `watched` runs at its end, and never for a story that could not be
// played; the player is told of that.
void PlayStory(const Stage_TableData& stage, std::function<void()> watched);
// The same for a story that counts as a stage: the first time is reported, and its rewards are shown.
// `cleared` runs after that, and not when the player reads it again.
void WatchStory(const Stage_TableData& stage, std::function<void()> cleared);

}  // namespace StageRules
