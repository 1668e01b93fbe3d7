/*
 * Turns the effect of a cooked item into text for the player.
 */
#include "tables/items/Item_Use_Table.h"

#include "state/helpers/StatHelpers.h"

std::string Item_Use_Table::GetCookEffectString(std::string_view itemTid, std::string_view between) const {
    // If rows share a tid, the last one is used.
    const auto* row = LastWith(&Item_Use_TableData::tid, itemTid);
    if (!row) return {};
    // Types other than `value` are stored in hundredths: 1250 becomes 12.5.
    const float value =
        row->upgrade_type == Consts::OPT_TYPE::value ? row->upgrade_value : row->upgrade_value * 0.01f;
    return ExtensionMethod::ToTableText(row->effect_apply) + std::string(between) + ToText(value) +
           ExtensionMethod::ToOptionString(row->upgrade_type);
}
