/*
 * Collects the seven numbered column pairs of each row into one list of places per item.
 */
#include "tables/items/Navi_Table.h"

void Navi_Table::UpdateData() {
    for (const auto& row : DataArray()) {
        // The list is created before any column is read, so an item without a usable place still
        // gets an empty one.
        auto& places = _places[row.tid];
        const auto add = [&](const std::string& type, const std::string& value) {
            // A type that cannot be parsed is skipped, and later places move up.
            if (const auto kind = ParseNameOrNumber<Consts::ITEM_NAVI_SORT_TYPE>(type))
                places.push_back({*kind, value});
        };
        add(row.navi_solt_type_1, row.navi_solt_value_1);
        add(row.navi_solt_type_2, row.navi_solt_value_2);
        add(row.navi_solt_type_3, row.navi_solt_value_3);
        add(row.navi_solt_type_4, row.navi_solt_value_4);
        add(row.navi_solt_type_5, row.navi_solt_value_5);
        add(row.navi_solt_type_6, row.navi_solt_value_6);
        add(row.navi_solt_type_7, row.navi_solt_value_7);
    }
}
