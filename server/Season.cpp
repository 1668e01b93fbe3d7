/*
 * Works out the present season of a ranked content from the dates of its first one.
 */
#include "server/Season.h"

#include "server/Call.h"
#include "tables/content/Content_Season_Table.h"

#include <algorithm>

namespace server {

Season Season::Present(const Call& call, std::string_view tid) {
    const auto& first = RowOf(call.tables.Content_Season_Table(), tid);
    const DateTime open = DateOf(first.season_open);
    const std::int64_t length = (DateOf(first.season_next_open) - open).Ticks();
    // Counts the whole seasons since the first opening: with 14 days each and 30 days gone, past
    // is 2 and all dates move by 28 days. Before the opening, or with a length of 0 or less, it
    // stays 0.
    const std::int64_t past = length > 0 ? std::max<std::int64_t>((call.now - open).Ticks() / length, 0) : 0;
    const TimeSpan later(past * length);
    return {.number = first.season_number + static_cast<int>(past),
            .open = open + later,
            .close = DateOf(first.season_close) + later,
            .verify = DateOf(first.season_verify) + later,
            .nextOpen = DateOf(first.season_next_open) + later};
}

}  // namespace server
