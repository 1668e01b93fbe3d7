#pragma once

#include "tables/BaseTable.h"
#include "tables/battle/PvPRows.h"

#include <span>

struct CharacterTableExtension;
struct Skill_Hit_TableData;
struct Skill_TableData;

// How heroes, skills and hits differ in PvP battles. A correction changes one column, in the rows of its
// target and all whose keys go on with "_" behind it, or in all rows when it has no target. It multiplies
// numbers by its ratio and replaces texts by its own.
class PvP_Correction_Table : public BaseTable<PvP_Correction_TableData> {
public:
    RowList<PvP_Correction_TableData> GetDatas(Consts::PVP_CORRECTION_TYPE type) const;
    // The first correction of a column.
    const PvP_Correction_TableData* GetData(Consts::PVP_CORRECTION_TYPE type, std::string_view column) const;

    // Makes variants for PvP battles of copies of the rows.
    void Correct(std::span<CharacterTableExtension> heroes) const;
    void Correct(std::span<Skill_TableData> steps) const;
    void Correct(std::span<Skill_Hit_TableData> hits) const;
};
