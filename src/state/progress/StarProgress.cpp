/*
 * Reads star records from the server's lists and works out the state of a chapter's star rewards.
 * The functions keep no state: callers own the records and pass them in.
 */
#include "state/progress/StarProgress.h"

#include "state/Shorthands.h"
#include "tables/TidParts.h"
#include "tables/battle/Stage_Star_Table.h"

#include <algorithm>

using namespace shorthands;

StageClear ReadStageClear(JToken list) {
    const auto numbers = ExtensionMethod::IntsOf(list);
    StageClear clear{};
    // The array starts as zeros, so [1, 1] becomes {1, 1, 0, 0}; numbers after the fourth are
    // ignored.
    std::copy_n(numbers.begin(), std::min(numbers.size(), clear.size()), clear.begin());
    return clear;
}

int CountStars(const StageClear& clear) {
    // Leaves out the last number, the count of clears: {1, 0, 1, 1} has two stars, not three.
    return static_cast<int>(std::count(clear.begin(), clear.end() - 1, 1));
}

void ReadChapterRewards(const ServerMap& lists, ChapterRewards& rewards) {
    for (const auto [key, steps] : lists) {
        const auto difficulty = ReadEnum<Consts::LEVEL_DIFFICULTY>(TidPart(key, 0), steps);
        const int chapter = ReadNumberInName(TidPart(key, 1), steps);
        auto taken = ExtensionMethod::IntsOf(steps);
        // Replaces the whole list of this chapter and difficulty; others stay.
        rewards[chapter].Set(difficulty, std::move(taken));
    }
}

std::vector<Consts::RewardState> StarRewardStates(const ChapterRewards& taken, int chapter,
                                                  Consts::LEVEL_DIFFICULTY difficulty, int stars) {
    using enum Consts::RewardState;
    std::vector<Consts::RewardState> states;
    const StarInfo* steps = Tables().Stage_Star_Table().GetStarInfo(chapter, difficulty);
    // A chapter without a row gives an empty list.
    for (int step = 0; steps && step < std::ssize(steps->StarCounts); ++step) {
        const bool isTaken = ItemAt(GroupOf(GroupOf(taken, chapter), difficulty), step) > 0;
        // Taken wins over the star count. With steps at 3, 6 and 9 stars, 6 stars and {1, 0}
        // taken, the states are Received, Active and DeActive.
        states.push_back(isTaken ? Received : stars >= steps->GetStarCount(step) ? Active : DeActive);
    }
    return states;
}
