#pragma once

#include <vector>

// Gifts of one worth, and how many of them there are.
struct GiftsOfOneWorth {
    int Exp = 0;
    int Count = 0;
};

// How many gifts of each worth together bring at least `need` with the least waste; where several ways do,
// the one with most gifts of the first worth, then of the second, and so on. Empty when all of them together
// don't bring it.
std::vector<int> ChooseGifts(const std::vector<GiftsOfOneWorth>& gifts, int need);
