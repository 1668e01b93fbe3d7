/*
 * Picks a weighted position by taking weights off a random number until it falls below zero.
 */
#include "core/RandomHelpers.h"

int Utils::GetPickRandom(std::span<const int> weights, int maxValue) {
    int left = Random::Range(0, maxValue);
    const int last = static_cast<int>(weights.size()) - 1;
    for (int i = 0; i < last; ++i) {
        // With weights 2, 3 and 5, a drawn 4 becomes 2, then -1, and gives position 1.
        left -= weights[i];
        if (left < 0) return i;
    }
    return last;
}
