/*
 * Works out which run of a minigame's window applies to a given moment.
 */
#include "tables/content/MinigameWindow.h"

#include "tables/content/MinigameRows.h"

std::optional<MinigameWindow> MinigameWindow::At(const Minigame_TableData& row, DateTime moment) {
    const auto open = DateTime::Parse(row.minigame_open), close = DateTime::Parse(row.minigame_close);
    if (!open || !close) return std::nullopt;
    TimeSpan later;
    if (row.repeat_days > 0 && moment > *open) {
        const TimeSpan repeat = TimeSpan::FromDays(row.repeat_days);
        // Dividing ticks rounds down to whole repeats: 50 days after the opening, with 21 between,
        // gives 2, so both dates move by 42 days.
        later = TimeSpan((moment - *open).Ticks() / repeat.Ticks() * repeat.Ticks());
    }
    return MinigameWindow{*open + later, *close + later};
}
