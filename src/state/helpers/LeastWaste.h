#pragma once

#include <vector>

// Things of one worth, such as gifts or stones, and how many of them there are.
struct ThingsOfOneWorth {
    int Worth = 0;
    int Count = 0;
};

// How many things of each worth together bring at least `need` with the least waste; where several ways do,
// the one with most of the first worth, then of the second, and so on. All of them when they don't bring it.
std::vector<int> ChooseWithLeastWaste(const std::vector<ThingsOfOneWorth>& things, int need);
