/*
 * Turns a text into an int only if the whole of it is a number: white space around it is ignored,
 * while empty, partly numeric or overflowing text gives nullopt.
 */
#include "tables/BaseTable.h"

#include <charconv>

std::optional<int> TableBase::ParsePosition(std::string_view key) {
    constexpr std::string_view space = " \t\n\v\f\r";
    const auto first = key.find_first_not_of(space);
    if (first == std::string_view::npos) return std::nullopt;
    key = key.substr(first, key.find_last_not_of(space) - first + 1);
    // std::from_chars takes no plus sign, so one is dropped here. "+-5" keeps its plus and fails;
    // without the second test it would read as -5.
    if (key.starts_with('+') && !key.starts_with("+-")) key.remove_prefix(1);
    int position = 0;
    const auto [end, error] = std::from_chars(key.data(), key.data() + key.size(), position);
    if (error != std::errc() || end != key.data() + key.size()) return std::nullopt;
    return position;
}
