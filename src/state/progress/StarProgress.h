#pragma once

#include "core/consts/Content.h"
#include "engine/base/Ordered.h"
#include "state/ServerValues.h"

#include <array>
#include <string>
#include <vector>

// What is known of a cleared stage: its three stars, 1 for each that was taken, and how often it was cleared.
using StageClear = std::array<int, 4>;
// From the server's list, which may be longer or shorter.
StageClear ReadStageClear(JToken list);
int CountStars(const StageClear& clear);
inline bool HasAllStars(const StageClear& clear) { return CountStars(clear) == 3; }

// Which rewards for a chapter's stars were taken: by chapter and difficulty a number for each step, above 0
// once it is taken.
using ChapterRewards = OrderedMap<int, OrderedMap<Consts::LEVEL_DIFFICULTY, std::vector<int>>>;
// Merges the server's lists, whose keys are like "normal_3".
void ReadChapterRewards(const ServerMap& lists, ChapterRewards& rewards);
// The state of every step of a chapter for a player who has so many stars in it.
std::vector<Consts::RewardState> StarRewardStates(const ChapterRewards& taken, int chapter,
                                                  Consts::LEVEL_DIFFICULTY difficulty, int stars);
