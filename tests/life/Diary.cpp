/*
 * Collects what happens to a player day by day and prints it as text. Notes go to the day begun
 * last, so Begin has to come before MeetsNew; Write puts all days out at once and replaces the old
 * file.
 */
#include "life/Diary.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <fstream>

DiaryDay& Diary::Begin(int day) {
    // A later Begin may move the days in memory, so the returned reference holds only until then.
    _days.push_back({.number = day});
    return _days.back();
}

void Diary::MeetsNew(const std::string& what) {
    // The first day stays: what is met on day 2 and again on day 5 remains at 2 and is listed
    // once.
    if (_met.emplace(what, Today().number).second) Today().isNew.push_back(what);
}

int Diary::DayOf(const std::string& what) const {
    const auto met = _met.find(what);
    return met == _met.end() ? 0 : met->second;
}

void Diary::Write() const {
    // "mail 3, quests +120"
    const auto listed = [](const auto& numbers, const char* form) {
        std::vector<std::string> words;
        for (const auto& [name, number] : numbers)
            words.push_back(name + " " + fmt::format(fmt::runtime(form), number));
        return fmt::format("{}", fmt::join(words, ", "));
    };
    std::ofstream out(_file);
    for (const DiaryDay& day : _days) {
        out << fmt::format("Day {}: account {}, team {} with power {}, {} heroes, {:.0f} minutes\n",
                           day.number, day.account, fmt::join(day.team, "/"), day.power, day.heroes,
                           day.minutes);
        const std::pair<const char*, std::string> lines[] = {
            {"new", fmt::format("{}", fmt::join(day.isNew, ", "))},
            {"lost", fmt::format("{}", fmt::join(day.lost, ", "))},
            {"minutes", listed(day.minutesOf, "{:.1f}")},
            {"told", listed(day.said, "({})")},
            {"outfit", listed(day.outfit, "x{}")},
            {"holds", listed(day.purse, "{}")}};
        for (const auto& [title, words] : lines)
            if (!words.empty()) out << fmt::format("    {:8} {}\n", title, words);
        for (const auto& [item, habits] : day.changes)
            out << fmt::format("    {:30} {}\n", item, listed(habits, "{:+}"));
    }
}
