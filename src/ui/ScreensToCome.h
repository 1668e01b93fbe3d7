#pragma once

#include <algorithm>
#include <string_view>

// Screens that buttons lead to already, but that the game doesn't have yet. Opening one tells the player so.
// Whoever builds one takes it off this list.
inline bool IsScreenToCome(std::string_view name) {
    constexpr std::string_view names[] = {
        // Other players
        "UIUserProfile",
    };
    return std::ranges::count(names, name) > 0;
}
