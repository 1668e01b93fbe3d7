/*
 * Groups the stat rows by type, sorts them by level, and sums them from the lowest level upwards.
 */
#include "tables/heroes/LikeAbility_Stat_Table.h"

#include "engine/base/Sort.h"

void LikeAbility_Stat_Table::UpdateData() {
    _types = GroupBy(DataArray(), &LikeAbility_Stat_TableData::likeability_stat_type);
    // GetStatByLevel takes rows from the front, so it relies on this order.
    for (auto& [type, rows] : _types)
        StableSort(rows, [](const auto* a, const auto* b) { return a->likeability_lv < b->likeability_lv; });
}

OrderedMap<Consts::STAT_APPLY, float> LikeAbility_Stat_Table::GetStatByLevel(
    Consts::LIKEABILITY_STAT_TYPE type, int level) const {
    OrderedMap<Consts::STAT_APPLY, float> stats;
    for (const auto* row : GetDatasByStatType(type)) {
        // Counts rows instead of comparing likeability_lv: level 2 adds the first two rows, and 0
        // or less adds none. This fits a type with one row per level from 1.
        if (level-- <= 0) break;
        // The two lists are parallel: entry i of stat_value belongs to stat i.
        for (std::size_t i = 0; i < row->likeability_stat_apply.size(); ++i)
            stats[row->likeability_stat_apply[i]] +=
                static_cast<float>(ItemAt(row->stat_value, static_cast<int>(i)));
    }
    return stats;
}
