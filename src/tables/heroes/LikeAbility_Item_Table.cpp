/*
 * Files each gift under the heroes in its bonus list, so one gift can stand in several lists.
 */
#include "tables/heroes/LikeAbility_Item_Table.h"

void LikeAbility_Item_Table::UpdateData() {
    for (const auto& row : DataArray())
        for (const std::string& character : row.likeability_bonus_character)
            _characters[character].push_back(&row);
}
