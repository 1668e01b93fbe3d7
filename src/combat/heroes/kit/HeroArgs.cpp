/*
 * Reads numbered values out of table rows and survives gaps in them. The public readers choose a
 * list and pass it to ArgOf, which checks the row and the length, reports a gap once and returns
 * the fallback. Times take a second check in PositiveTime, since callers divide by them.
 */
#include "combat/heroes/kit/HeroArgs.h"

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "tables/TableManager.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/heroes/Breakthrough_Skill_Table.h"

namespace {

// The list is given as a pointer to a member, so that it is touched only once the row is known to
// exist. Only the upper end of the index is checked: callers count from 0.
template <class Row, class Value>
Value ArgOf(const Row* row, const std::vector<Value> Row::* list, int index, Value fallback,
            const std::string& where) {
    if (row && index < std::ssize(row->*list)) return (row->*list)[index];
    Log::ErrorOnce("{} needs at least {} values", where, index + 1);
    return fallback;
}

}  // namespace

// The given name is used only when there is no row; otherwise reports carry the row's own tid.
HitArgs::HitArgs(const Skill_Hit_TableData* row, std::string name)
    : _row(row), _name(row ? row->tid : std::move(name)) {}

float HitArgs::Custom(int index, float fallback) const {
    return ArgOf(_row, &Skill_Hit_TableData::custome_float_arg, index, fallback,
                 "custome_float_arg of " + _name);
}

float HitArgs::Breakthrough(int index, float fallback) const {
    return ArgOf(_row, &Skill_Hit_TableData::breakthrough_float_arg, index, fallback,
                 "breakthrough_float_arg of " + _name);
}

std::vector<int> HitArgs::CustomCounts() const {
    // The first value goes through Custom even if the list is empty, so that the gap is reported;
    // the result is then a single 0 and never an empty vector.
    std::vector<int> counts{SaturatingCast(Custom(0))};
    for (int i = 1; _row && i < std::ssize(_row->custome_float_arg); ++i)
        counts.push_back(SaturatingCast(Custom(i)));
    return counts;
}

float HitArgs::CustomTime(int index, float fallback) const {
    // A stored 0 with a fallback of 2 gives 2. The fallback itself passes through the same check,
    // so it should be above 0 as well.
    return PositiveTime(Custom(index, fallback), fallback, "A time in custome_float_arg of " + _name);
}

float HitArgs::BreakthroughTime(int index, float fallback) const {
    return PositiveTime(Breakthrough(index, fallback), fallback,
                        "A time in breakthrough_float_arg of " + _name);
}

// _row is looked up with _name, so _name has to stay declared before it in the class. "diziver"
// looks for "breakthrough_diziver".
BreakthroughArgs::BreakthroughArgs(std::string_view unitKey)
    : _name("breakthrough_" + std::string(unitKey)),
      _row(TableManager::Instance()->Breakthrough_Skill_Table().TryGetData(_name)) {}

float BreakthroughArgs::Number(int level, int index, float fallback) const {
    using Row = Breakthrough_Skill_TableData;
    // Halving the level as a whole number gives the place: 1, 3, 5 and 7 become 0, 1, 2 and 3. A
    // level of 8 or more makes at() throw.
    constexpr std::array lists{&Row::breakthrough_float_arg_01, &Row::breakthrough_float_arg_03,
                               &Row::breakthrough_float_arg_05, &Row::breakthrough_float_arg_07};
    return ArgOf(_row, lists.at(level / 2), index, fallback,
                 "breakthrough_float_arg_0" + std::to_string(level) + " of " + _name);
}

std::string BreakthroughArgs::Text(int level, int index, std::string fallback) const {
    using Row = Breakthrough_Skill_TableData;
    constexpr std::array lists{&Row::breakthrough_string_arg_01, &Row::breakthrough_string_arg_03,
                               &Row::breakthrough_string_arg_05, &Row::breakthrough_string_arg_07};
    return ArgOf(_row, lists.at(level / 2), index, std::move(fallback),
                 "breakthrough_string_arg_0" + std::to_string(level) + " of " + _name);
}

float PositiveTime(float seconds, float fallback, std::string_view what) {
    // Not a number fails this comparison too, and so ends in the fallback.
    if (seconds > 0) return seconds;
    Log::ErrorOnce("{} must be above 0", what);
    return fallback;
}
