/*
 * Answers what the nodes of an ability style cost and which stats they raise. UpdateData groups
 * the nodes by style and sorts them by level, and the lookups by style rest on that order. Between
 * treats a level as a position in the sorted group, and the cost, reach and stat sums walk the
 * slice that it returns. The stats of a single node are found by tid and need no groups.
 */
#include "tables/content/User_Ability_Table.h"

#include "engine/base/Sort.h"

namespace {

// Calls `visit` with each stat that a node raises, the way in which it does and the value.
template <class Visit>
void ForEachStat(const User_Ability_TableData& row, Visit visit) {
    if (row.stat_apply != Consts::STAT_APPLY::None) visit(row.stat_apply, row.opt_type, row.apply_stat_value);
    if (row.stat_apply2 != Consts::STAT_APPLY::None)
        visit(row.stat_apply2, row.opt_type2, row.apply_stat_value2);
    if (row.stat_apply3 != Consts::STAT_APPLY::None)
        visit(row.stat_apply3, row.opt_type3, row.apply_stat_value3);
}

}  // namespace

void User_Ability_Table::UpdateData() {
    _styles = GroupBy(DataArray(), &User_Ability_TableData::ability_style);
    // GetMaxLevel takes the last node and Between cuts by position, so both need rising levels.
    for (auto& [style, nodes] : _styles)
        StableSort(nodes, [](const auto* a, const auto* b) { return a->ability_level < b->ability_level; });
}

std::vector<std::string> User_Ability_Table::GetTidsByStyle(Consts::ATTRIBUTE style) const {
    return ColumnOf(GroupOf(_styles, style), &User_Ability_TableData::tid);
}

int User_Ability_Table::GetMaxLevel(Consts::ATTRIBUTE style) const {
    const auto& nodes = GroupOf(_styles, style);
    return nodes.empty() ? 0 : nodes.back()->ability_level;
}

std::span<const User_Ability_TableData* const> User_Ability_Table::Between(Consts::ATTRIBUTE style,
                                                                           int startLevel,
                                                                           int finishLevel) const {
    const std::span nodes = GroupOf(_styles, style);
    // The node at the start position is the next one to gain: from level 3 to 5 come positions 3
    // and 4, the fourth and fifth nodes. Bounds outside the group are clamped, and an empty or
    // reversed range gives nothing.
    const int start = std::max(startLevel, 0);
    const int finish = std::min(finishLevel, static_cast<int>(nodes.size()));
    if (start >= finish) return {};
    return nodes.subspan(static_cast<std::size_t>(start), static_cast<std::size_t>(finish - start));
}

int User_Ability_Table::GetReachableLevel(Consts::ATTRIBUTE style, int startLevel, int points) const {
    // Between would clamp a negative start to 0, and the count would then begin at the wrong
    // level.
    if (startLevel < 0) return startLevel;
    int level = startLevel;
    for (const auto* node : Between(style, startLevel, std::numeric_limits<int>::max())) {
        points -= node->cost_point;
        // A node must be paid in full: from level 0 with 6 points and costs of 2, 3 and 4, level 2
        // is reached.
        if (points < 0) break;
        ++level;
    }
    return level;
}

int User_Ability_Table::GetPointBetweenLevel(Consts::ATTRIBUTE style, int startLevel, int finishLevel) const {
    int points = 0;
    for (const auto* node : Between(style, startLevel, finishLevel)) points += node->cost_point;
    return points;
}

std::vector<UserAccountStatData> User_Ability_Table::GetStat(std::string_view tid) const {
    std::vector<UserAccountStatData> stats;
    if (const auto* row = TryGetData(tid))
        ForEachStat(*row, [&](Consts::STAT_APPLY stat, int type, int value) {
            const auto optionType = type == 0 ? Consts::OPT_TYPE::value : Consts::OPT_TYPE::rate;
            stats.push_back({stat, optionType, static_cast<float>(value)});
        });
    return stats;
}

OrderedMap<Consts::STAT_APPLY, float> User_Ability_Table::GetStat(Consts::ATTRIBUTE style, int startLevel,
                                                                  int finishLevel) const {
    OrderedMap<Consts::STAT_APPLY, float> sums;
    for (const auto* node : Between(style, startLevel, finishLevel))
        ForEachStat(*node, [&](Consts::STAT_APPLY stat, int type, int value) {
            float& sum = sums[stat];
            if (type == ToInt(Consts::OPT_TYPE::value)) sum += static_cast<float>(value);
            // A rate is divided by 100 here, so 250 adds 2.5, whereas the lookup by tid passes the
            // raw value on. Flat values and rates of one stat end up in the same sum.
            if (type == ToInt(Consts::OPT_TYPE::rate)) sum += static_cast<float>(value) / 100;
        });
    return sums;
}
