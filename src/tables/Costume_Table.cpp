/*
 * Groups the costumes by hero when the table loads, and finds the hero of an art id by going
 * through the rows.
 */
#include "tables/Costume_Table.h"

const std::vector<const Costume_TableData*>& Costume_Table::GetDatas(std::string_view characterTid) const {
    return GroupOf(_characterCoustumeGroup, characterTid);
}

std::string Costume_Table::GetOriginalTid(std::string_view artId) const {
    std::string hero;
    // The loop goes on after a match, so of several rows with this art the last one decides.
    for (const auto& costume : DataArray())
        if (costume.costume_art_01 == artId) hero = costume.costume_character;
    return hero;
}

void Costume_Table::UpdateData() {
    _characterCoustumeGroup = GroupBy(DataArray(), &Costume_TableData::costume_character);
    _characterCoustumeGroup.Remove("");
}
