/*
 * Solves a bounded knapsack: a table filled from the last worth to the first marks the sums that
 * the remaining gifts can make, and a walk from the first worth on reads the counts out of it.
 */
#include "messenger/GiftChoice.h"

#include <algorithm>

std::vector<int> ChooseGifts(const std::vector<GiftsOfOneWorth>& gifts, int need) {
    need = std::max(need, 1);
    int dearest = 0;
    for (const auto& gift : gifts) dearest = std::max(dearest, gift.Exp);
    // The least waste is below the dearest worth, or a gift could be left out. Need 7 with worths
    // 5 and 3 gives sums 0 to 11.
    const auto sums = static_cast<std::size_t>(need) + static_cast<std::size_t>(dearest);

    // Which sums the gifts from one worth on can make: of the whole list first, of none last.
    std::vector<std::vector<bool>> canMake(gifts.size() + 1, std::vector<bool>(sums));
    canMake.back()[0] = true;
    for (std::size_t i = gifts.size(); i-- > 0;) {
        const auto exp = static_cast<std::size_t>(gifts[i].Exp);
        std::vector<int> used(sums);  // how few of these a sum needs
        for (std::size_t sum = 0; sum < sums; ++sum) {
            canMake[i][sum] = canMake[i + 1][sum];
            if (canMake[i][sum] || exp == 0 || sum < exp || !canMake[i][sum - exp]) continue;
            // A sum made without this worth keeps 0 here, so the count along sum - exp is the
            // smallest one.
            used[sum] = used[sum - exp] + 1;
            canMake[i][sum] = used[sum] <= gifts[i].Count;
        }
    }

    auto left = static_cast<std::size_t>(need);
    while (left < sums && !canMake[0][left]) ++left;
    if (left >= sums) return {};
    std::vector<int> choice(gifts.size());
    for (std::size_t i = 0; i < gifts.size(); ++i) {
        const auto exp = static_cast<std::size_t>(gifts[i].Exp);
        if (exp == 0) continue;
        // Goes down from the most that fit until later worths can make the rest. One 5 and two 3s
        // reach 8 for need 7, as 1 and 1.
        auto count = std::min(static_cast<std::size_t>(gifts[i].Count), left / exp);
        while (!canMake[i + 1][left - count * exp]) --count;
        choice[i] = static_cast<int>(count);
        left -= count * exp;
    }
    return choice;
}
