#pragma once

#include "engine/base/DateTime.h"

#include <optional>

struct Minigame_TableData;

// When a minigame can be played. A row that repeats has one window after the other, `repeat_days` from one
// opening to the next: open from the first to the eighth of June with 21 days between, it is open again on
// the 22nd.
struct MinigameWindow {
    DateTime open;
    DateTime close;

    // The window that runs at this moment, or else the one before it; the first one for a moment before all.
    // None for a row without dates.
    static std::optional<MinigameWindow> At(const Minigame_TableData& row, DateTime moment);
    bool Contains(DateTime moment) const { return open <= moment && moment < close; }
};
