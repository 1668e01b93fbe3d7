#pragma once

#include "support/Play.h"

#include <algorithm>
#include <ctime>

// The longest frame of the second after an action, the action's own time included, in milliseconds. Only what
// the game's thread works counts, so that other programs on the machine don't.
template <class Action>
double LongestFrame(const Action& action) {
    const auto worked = [] {
        timespec time{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
    };
    double longest = 0;
    double start = worked();
    action();
    for (int frame = 0; frame < 60; ++frame) {
        Frames(1, 1.0f / 60);
        const double end = worked();
        longest = std::max(longest, end - start);
        start = end;
    }
    return longest;
}
