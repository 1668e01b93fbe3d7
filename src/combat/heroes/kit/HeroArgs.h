#pragma once

#include <string>
#include <string_view>
#include <vector>

struct Breakthrough_Skill_TableData;
struct Skill_Hit_TableData;

// The numbers of a hero's mechanics stand in lists of its rows, where each place has a meaning that only the
// hero's class knows. A row that is missing or a list that is too short is reported once, and the answer is
// the fallback. The check of the content sets every hero up, so it hears of them.

// The two lists of a hit row: `custome_float_arg` and `breakthrough_float_arg`.
class HitArgs {
public:
    // `name` says in a report which row was looked for.
    HitArgs(const Skill_Hit_TableData* row, std::string name);

    float Custom(int index, float fallback = 0) const;
    float Breakthrough(int index, float fallback = 0) const;
    // The whole of `custome_float_arg`, as whole numbers. It needs at least one.
    std::vector<int> CustomCounts() const;
    // For a time that something is divided by: one that isn't above 0 is reported, too.
    float CustomTime(int index, float fallback) const;
    float BreakthroughTime(int index, float fallback) const;

private:
    const Skill_Hit_TableData* _row;
    std::string _name;
};

// The lists of a hero's row in Breakthrough_Skill_Table, by the level that opens them: 1, 3, 5 or 7.
class BreakthroughArgs {
public:
    explicit BreakthroughArgs(std::string_view unitKey);

    float Number(int level, int index, float fallback = 0) const;
    std::string Text(int level, int index, std::string fallback = {}) const;

private:
    std::string _name;
    const Breakthrough_Skill_TableData* _row;
};

// The seconds if they are above 0. Otherwise that is reported once, and the fallback is used.
float PositiveTime(float seconds, float fallback, std::string_view what);
