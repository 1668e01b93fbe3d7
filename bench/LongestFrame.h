#pragma once

#include "support/Play.h"

#include <algorithm>
#include <chrono>

// The longest frame of the second after an action, the action's own time included, in milliseconds.
template <class Action>
double LongestFrame(const Action& action) {
    using Clock = std::chrono::steady_clock;
    double longest = 0;
    auto start = Clock::now();
    action();
    for (int frame = 0; frame < 60; ++frame) {
        Frames(1, 1.0f / 60);
        const auto end = Clock::now();
        longest = std::max(longest, std::chrono::duration<double, std::milli>(end - start).count());
        start = end;
    }
    return longest;
}
