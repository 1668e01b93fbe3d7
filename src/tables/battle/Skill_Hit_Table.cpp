/*
 * Keeps a second, corrected set of hits for PvP battles and chooses between the sets at lookup.
 */
#include "tables/battle/Skill_Hit_Table.h"

#include "tables/battle/PvP_Correction_Table.h"
#include "tables/battle/PvpBattle.h"

void Skill_Hit_Table::MakePvpHits(const PvP_Correction_Table& corrections) {
    // Cleared before copying, so that no copy carries a pointer into the old set.
    for (auto& hit : Rows()) hit._pvpVariant = nullptr;
    _pvpHits = DataArray();
    corrections.Correct(_pvpHits);
    // Pairs by position, so Correct must keep the order.
    for (std::size_t i = 0; i < _pvpHits.size(); ++i) Rows()[i]._pvpVariant = &_pvpHits[i];
}

const Skill_Hit_TableData* Skill_Hit_Table::MuraMura(std::string_view key) const {
    const auto* variant = PvpBattle::IsRunning() ? GetPvpData(key) : nullptr;
    return variant ? variant : (*this)[key];
}

const Skill_Hit_TableData* Skill_Hit_Table::GetPvpData(std::string_view key) const {
    const auto* hit = TryGetData(key);
    return hit ? hit->_pvpVariant : nullptr;
}

void Skill_Hit_Table::UpdateData() {
    for (auto& hit : Rows()) hit.Prepare();
}
