/*
 * Scales a monster's upgrade value linearly with its level: a `rate` of 50 at level 3 gives 1.5.
 */
#include "tables/heroes/CollectionRows.h"

float Collection_Monster_TableData::GetStatValue(int level) const {
    const bool hundredths =
        stat_upgrade_type == Consts::OPT_TYPE::rate || stat_upgrade_type == Consts::OPT_TYPE::float_value;
    return stat_upgrade_value * (hundredths ? 0.01f : 1.0f) * static_cast<float>(level);
}
