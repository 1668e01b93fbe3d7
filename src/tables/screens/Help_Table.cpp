/*
 * Files each help row under the location parsed from its text, and leaves out rows whose text
 * doesn't parse.
 */
#include "tables/screens/Help_Table.h"

void Help_Table::UpdateData() {
    for (const auto& row : DataArray())
        if (const auto location = ParseNameOrNumber<Consts::HELP_LOCATION_TYPE>(row.location_type))
            _locations[*location].push_back(&row);
}

std::vector<HelperImageTextPair> Help_Table::GetImageTextPairDatas(
    Consts::HELP_LOCATION_TYPE location) const {
    std::vector<HelperImageTextPair> pages;
    for (const auto* row : GroupOf(_locations, location))
        for (std::size_t i = 0; i < row->help_image_all.size(); ++i)
            pages.push_back({row->help_image_all[i], ItemAt(row->help_string_all, static_cast<int>(i))});
    return pages;
}
