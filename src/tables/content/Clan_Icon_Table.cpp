/*
 * Puts the clan emblems into their display order.
 */
#include "tables/content/Clan_Icon_Table.h"

#include "engine/base/Sort.h"

void Clan_Icon_Table::UpdateData() {
    for (const auto& icon : DataArray()) _sorted.push_back(&icon);
    // Emblems with equal `order` stay as the table has them.
    StableSort(_sorted, [](const auto* a, const auto* b) { return a->order < b->order; });
}
