/*
 * Joins heroes and monsters in one index. Combine fills two parallel lists, pointers to the
 * original rows and copies for PvP; lookups then pick a list by the kind of battle running.
 * Combine has to come before any lookup.
 */
#include "tables/heroes/CharacterTableCombiner.h"

#include "tables/battle/PvP_Correction_Table.h"
#include "tables/battle/PvpBattle.h"
#include "tables/heroes/Character_Monster_Table.h"
#include "tables/heroes/Character_PC_Table.h"

void CharacterTableCombiner::Combine(const Character_PC_Table& heroes,
                                     const Character_Monster_Table& monsters,
                                     const PvP_Correction_Table& corrections) {
    for (const auto& hero : heroes.DataArray()) _rows.push_back(&hero);
    for (const auto& monster : monsters.DataArray()) _rows.push_back(&monster);
    for (const auto* row : _rows) {
        // The size before the push is the row's position in both lists.
        _positions.Add(row->tid, static_cast<int>(_pvpRows.size()));
        _pvpRows.push_back(*row);
    }
    // Heroes were added first, so this leading part holds their copies and no monster's.
    corrections.Correct(std::span(_pvpRows).first(heroes.DataArray().size()));
}

const CharacterTableExtension* CharacterTableCombiner::GetData(std::string_view key) const {
    return PvpBattle::IsRunning() ? GetPvpData(key) : ItemAt(_rows, GetIndex(key));
}

const CharacterTableExtension* CharacterTableCombiner::GetPvpData(std::string_view key) const {
    const int* position = _positions.Find(key);
    return position ? &_pvpRows[*position] : nullptr;
}

int CharacterTableCombiner::GetIndex(std::string_view key) const {
    return _positions.Get(key, static_cast<int>(_rows.size()));
}
