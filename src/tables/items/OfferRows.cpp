/*
 * Adds up the prices of consecutive purchases in 64 bits and narrows the sum only at the end.
 */
#include "tables/items/OfferRows.h"

#include "engine/base/Numbers.h"

int Item_Charge_TableData::PriceOf(int firstPurchase, int count) const {
    std::int64_t price = 0;
    for (int number = firstPurchase; number < firstPurchase + count; ++number) {
        // Whole steps completed so far; a buy_count of 0 keeps the price flat and avoids a
        // division by zero.
        const int steps = buy_count > 0 ? number / buy_count : 0;
        price += cost_value + std::int64_t{count_value} * steps;
    }
    return SaturatingCast(price);
}
