/*
 * Applies the corrections to hero, skill and hit rows in place. Each Correct overload picks the
 * corrections of its type, CorrectRows tries them on the rows, and CorrectColumn finds the named
 * column by visiting the sheet's fields. Numbers are multiplied where they stand, so a second run
 * over the same rows would scale them again.
 */
#include "tables/battle/PvP_Correction_Table.h"

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "tables/battle/SkillHitRows.h"
#include "tables/battle/SkillRows.h"
#include "tables/heroes/CharacterRows.h"

namespace {

using Correction = PvP_Correction_TableData;

// The "_" check keeps out ids that merely begin alike: the target "hero_1" fits "hero_1" and
// "hero_1_hit_2", but not "hero_10". The size is compared first, so the index stays inside the
// text.
bool IsMeant(std::string_view tid, std::string_view target) {
    return target.empty() ||
           (tid.starts_with(target) && (tid.size() == target.size() || tid[target.size()] == '_'));
}

// Whether the row has such a column, with a number or a text.
template <class Sheet, class Row>
bool CorrectColumn(Row& row, const Correction& correction) {
    bool isThere = false;
    Sheet::VisitFields(row, [&]<class Column>(std::string_view name, Column& column) {
        if (name != correction.correction_column_name) return;
        // Whole numbers stay whole: 120 with a ratio of 0.33 is 39.6 and becomes 40. Columns of
        // other types are left alone and count as not found.
        if constexpr (std::is_same_v<Column, std::string>)
            column = correction.correction_str;
        else if constexpr (std::is_same_v<Column, int>)
            column = RoundToInt(static_cast<float>(column) * correction.correction_ratio);
        else if constexpr (std::is_same_v<Column, float>)
            column *= correction.correction_ratio;
        else
            return;
        isThere = true;
    });
    return isThere;
}

// Sheet is the type whose fields are visited. It is named apart from Row because hero rows are of
// a different type than their sheet.
template <class Sheet, class Row>
void CorrectRows(std::span<Row> rows, const RowList<Correction>& corrections) {
    // Corrections of the same column add up in effect: two ratios of 0.5 turn 100 into 25.
    for (const Correction* correction : corrections) {
        int corrected = 0;
        for (Row& row : rows)
            if (IsMeant(row.tid, correction->correction_target_tid))
                corrected += CorrectColumn<Sheet>(row, *correction);
        if (corrected == 0)
            Log::Error("PvP_Correction_Table: there is no number or text that \"{}\" could correct",
                       correction->tid);
    }
}

}  // namespace

RowList<PvP_Correction_TableData> PvP_Correction_Table::GetDatas(Consts::PVP_CORRECTION_TYPE type) const {
    return Where([&](const auto& row) { return row.pvp_correction_type == type; });
}

const PvP_Correction_TableData* PvP_Correction_Table::GetData(Consts::PVP_CORRECTION_TYPE type,
                                                              std::string_view column) const {
    return ItemAt(
        Where(GetDatas(type), [&](const auto& row) { return row.correction_column_name == column; }), 0);
}

void PvP_Correction_Table::Correct(std::span<CharacterTableExtension> heroes) const {
    CorrectRows<Character_PC_TableData>(heroes, GetDatas(Consts::PVP_CORRECTION_TYPE::pc));
    // Has to come after the corrections, so that it works from the changed columns.
    for (auto& hero : heroes) hero.UpdateATTRIBUTE();
}

void PvP_Correction_Table::Correct(std::span<Skill_TableData> steps) const {
    CorrectRows<Skill_TableData>(steps, GetDatas(Consts::PVP_CORRECTION_TYPE::skill));
}

void PvP_Correction_Table::Correct(std::span<Skill_Hit_TableData> hits) const {
    CorrectRows<Skill_Hit_TableData>(hits, GetDatas(Consts::PVP_CORRECTION_TYPE::hit));
    // The physics and the rotation are derived from columns, so they would keep their old values
    // without this.
    for (auto& hit : hits) hit.Prepare();
}
