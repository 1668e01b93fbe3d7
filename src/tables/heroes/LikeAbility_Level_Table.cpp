#include "tables/heroes/LikeAbility_Level_Table.h"

const LikeAbility_Level_TableData* LikeAbility_Level_Table::GetDataByLevel(int level) const {
    // Clamps first, then turns the level into an index: of 10 levels, 0 gives index 0 and 12 gives
    // index 9.
    return GetDataByIndex(std::max(std::min(level, GetMaxLevel()), 1) - 1);
}

int LikeAbility_Level_Table::GetLevelByTotalExp(int totalExp) const {
    // Needs rows with rising cumulative values. If levels begin at 0, 100 and 300, a total of 99
    // gives 1 and 100 gives 2.
    const auto next =
        std::upper_bound(DataArray().begin(), DataArray().end(), totalExp,
                         [](int exp, const auto& row) { return exp < row.likeability_cumulative_exp; });
    return static_cast<int>(next - DataArray().begin());
}
