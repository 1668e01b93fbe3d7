#include "life/Diary.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <fstream>

DiaryDay& Diary::Begin(int day) {
    _days.push_back({.number = day});
    return _days.back();
}

bool Diary::MeetsNew(const std::string& what) {
    if (!_met.insert(what).second) return false;
    Today().isNew.push_back(what);
    return true;
}

void Diary::Write() const {
    const auto counted = [](const std::map<std::string, int>& counts) {
        std::vector<std::string> words;
        for (const auto& [what, count] : counts)
            words.push_back(count == 1 ? what : fmt::format("{} x{}", what, count));
        return fmt::format("{}", fmt::join(words, ", "));
    };
    std::ofstream out(_file);
    for (const DiaryDay& day : _days) {
        std::vector<std::string> minutes;
        for (const auto& [habit, time] : day.did) minutes.push_back(fmt::format("{} {:.1f}", habit, time));
        out << fmt::format("Day {}: account {}, team {} with power {}, {} heroes, {:.0f} minutes\n",
                           day.number, day.account, fmt::join(day.team, "/"), day.power, day.heroes,
                           day.minutes);
        const std::pair<const char*, std::string> lines[] = {
            {"won", fmt::format("{}", fmt::join(day.won, ", "))},
            {"lost", fmt::format("{}", fmt::join(day.lost, ", "))},
            {"new", fmt::format("{}", fmt::join(day.isNew, ", "))},
            {"outfit", counted(day.outfit)},
            {"minutes", fmt::format("{}", fmt::join(minutes, ", "))},
            {"holds", counted(day.purse)},
            {"refused", counted(day.refused)}};
        for (const auto& [title, words] : lines)
            if (!words.empty()) out << fmt::format("    {:8} {}\n", title, words);
        for (const auto& [item, habits] : day.changes) {
            std::vector<std::string> words;
            for (const auto& [habit, change] : habits) words.push_back(fmt::format("{} {:+}", habit, change));
            out << fmt::format("    {:30} {}\n", item, fmt::join(words, ", "));
        }
    }
}
