#include "tables/battle/Stage_Option_Table.h"

void Stage_Option_Table::UpdateData() {
    for (const auto& row : DataArray()) {
        StageOptionInfo option;
        // The places of the fixed heroes are slots of the team, so empty ones stay.
        if (row.special_team)
            option.FixedList = {row.fixed_char_01, row.fixed_char_02, row.fixed_char_03, row.fixed_char_04};
        option.NeedList = {row.need_char_01, row.need_char_02};
        option.ImpossibleList = {row.impossible_char_01, row.impossible_char_02, row.impossible_char_03,
                                 row.impossible_char_04, row.impossible_char_05};
        std::erase(option.NeedList, "");
        std::erase(option.ImpossibleList, "");
        _options.Add(row.tid, std::move(option));
    }
}
