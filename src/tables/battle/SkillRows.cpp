/*
 * Reads a skill step's hits, with PvP variants swapped in only where a single hit is asked for.
 */
#include "tables/battle/SkillRows.h"

#include "tables/battle/PvpBattle.h"
#include "tables/battle/SkillHitRows.h"

#include <algorithm>

const Skill_Hit_TableData* Skill_TableData::GetSkillHitTableData(int index) const {
    if (index < 0 || index >= HitDataCount()) return nullptr;
    const auto* hit = _hitData[index];
    // A hit without a variant plays unchanged in PvP too.
    return hit->_pvpVariant && PvpBattle::IsRunning() ? hit->_pvpVariant : hit;
}

int Skill_TableData::GetTotalSkillMultiplier() const {
    int total = 0;
    for (const auto* hit : _hitData) total += hit->skill_multiplier;
    return total;
}

bool OnlyGivesBuffs(std::span<const Skill_TableData* const> steps) {
    // all_of is true for an empty list, so the first test makes no steps count as false.
    return !steps.empty() && std::ranges::all_of(steps, [](const Skill_TableData* step) {
        return step->skill_type == Consts::SKILL_TYPE::s_active && step->GetTotalSkillMultiplier() == 0;
    });
}

void Skill_TableData::SetComboTime() {
    if (skill_atk_type != Consts::SKILL_ATK_TYPE::a_combo) skill_combo_time = 0;
}
