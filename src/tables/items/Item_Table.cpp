/*
 * Indexes the items twice, by type and by use effect, and narrows those groups on request.
 */
#include "tables/items/Item_Table.h"

void Item_Table::UpdateData() {
    _itemTypes = GroupBy(DataArray(), &Item_TableData::item_type);
    _itemEffects = GroupBy(DataArray(), &Item_TableData::item_use_effect);
}

RowList<Item_TableData> Item_Table::GetDatas(Consts::ITEM_TYPE type,
                                             Consts::ITEM_ETC_SUBGROUP subgroup) const {
    // Builds a new list on each call, unlike the overload without a subgroup, which returns the
    // stored group.
    return Where(GetDatas(type), [&](const auto& row) { return row.item_etc_subgroup == subgroup; });
}

const Item_TableData* Item_Table::GetData(Consts::ITEM_USE_EFFECT effect, std::string_view value) const {
    // The value is compared as text, so "10" and "010" are different.
    return ItemAt(
        Where(GetDatas(effect), [&](const auto& row) { return row.item_use_effect_value == value; }), 0);
}

RowList<Item_TableData> Item_Table::GetExpectDatas(Consts::ITEM_TYPE type) const {
    // No index helps here, so this goes through the whole table.
    return Where([&](const auto& row) { return row.item_type != type; });
}
