/*
 * Groups the costumes by hero and finds the hero behind an art id.
 */
#include "tables/heroes/Costume_Table.h"

std::string Costume_Table::GetOriginalTid(std::string_view artId) const {
    // If several costumes share the art, the last one decides.
    return OrEmpty(LastWith(&Costume_TableData::costume_art_01, artId)).costume_character;
}

void Costume_Table::UpdateData() {
    _characterCoustumeGroup = GroupBy(DataArray(), &Costume_TableData::costume_character);
    _characterCoustumeGroup.Remove("");
}
