/*
 * Puts together the text of an item's effect from its row; an unknown item gives an empty text.
 */
#include "tables/Item_Use_Table.h"

#include "core/helpers/TextHelpers.h"

std::string Item_Use_Table::GetCookEffectString(std::string_view itemTid) const {
    const auto* row = TryGetData(itemTid);
    if (!row) return {};
    // Types other than `value` are scaled by 0.01, so an upgrade_value of 250 becomes 2.5.
    const float value =
        row->upgrade_type == Consts::OPT_TYPE::value ? row->upgrade_value : row->upgrade_value * 0.01f;
    return ToTableText(row->effect_apply) + " + " + ToText(value) + ToOptionString(row->upgrade_type);
}
