#pragma once

#include "tables/BaseTable.h"

struct CharacterTableExtension;
class Character_PC_Table;
class Character_Monster_Table;
class PvP_Correction_Table;

// Heroes and monsters under one roof, as battles want them. Each has a variant for PvP battles.
class CharacterTableCombiner {
public:
    // Takes the rows of both tables, which are loaded and stay.
    void Combine(const Character_PC_Table& heroes, const Character_Monster_Table& monsters,
                 const PvP_Correction_Table& corrections);

    // The hero or monster as the running battle plays it.
    const CharacterTableExtension* GetData(std::string_view key) const;
    // The variant for PvP battles, whatever battle runs.
    const CharacterTableExtension* GetPvpData(std::string_view key) const;

    // All of them, heroes first, and the position of one; an unknown key gives the number of all.
    const RowList<CharacterTableExtension>& GetDataArray() const { return _rows; }
    int GetIndex(std::string_view key) const;

private:
    RowList<CharacterTableExtension> _rows;
    OrderedMap<std::string, int> _positions;
    std::vector<CharacterTableExtension> _pvpRows;
};
