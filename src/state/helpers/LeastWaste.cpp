/*
 * Solves a bounded knapsack: a table filled from the last worth to the first says which sums can
 * be made, and a walk in the other direction picks the counts for the smallest sum that reaches
 * the need.
 */
#include "state/helpers/LeastWaste.h"

#include <algorithm>

std::vector<int> ChooseWithLeastWaste(const std::vector<ThingsOfOneWorth>& things, int need) {
    need = std::max(need, 1);
    int dearest = 0;
    for (const auto& thing : things) dearest = std::max(dearest, thing.Worth);
    // The smallest sum that suffices is below need + dearest, since taking one used thing out of
    // it falls short of the need.
    const auto sums = static_cast<std::size_t>(need) + static_cast<std::size_t>(dearest);

    // Which sums the things from one worth on can make: of the whole list first, of none last.
    std::vector<std::vector<bool>> canMake(things.size() + 1, std::vector<bool>(sums));
    canMake.back()[0] = true;
    for (std::size_t i = things.size(); i-- > 0;) {
        const auto worth = static_cast<std::size_t>(things[i].Worth);
        std::vector<int> used(sums);  // how few of these a sum needs
        for (std::size_t sum = 0; sum < sums; ++sum) {
            canMake[i][sum] = canMake[i + 1][sum];
            if (canMake[i][sum] || worth == 0 || sum < worth || !canMake[i][sum - worth]) continue;
            used[sum] = used[sum - worth] + 1;
            canMake[i][sum] = used[sum] <= things[i].Count;
        }
    }

    std::vector<int> choice;
    for (const auto& thing : things) choice.push_back(thing.Count);
    auto left = static_cast<std::size_t>(need);
    while (left < sums && !canMake[0][left]) ++left;
    if (left >= sums) return choice;
    for (std::size_t i = 0; i < things.size(); ++i) {
        const auto worth = static_cast<std::size_t>(things[i].Worth);
        choice[i] = 0;
        if (worth == 0) continue;
        // With two things of worth 5, one of worth 3 and need 7, the sum is 8: one 5 leaves 3,
        // which the rest can make.
        auto count = std::min(static_cast<std::size_t>(things[i].Count), left / worth);
        while (!canMake[i + 1][left - count * worth]) --count;
        choice[i] = static_cast<int>(count);
        left -= count * worth;
    }
    return choice;
}
