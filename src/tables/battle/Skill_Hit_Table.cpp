#include "tables/battle/Skill_Hit_Table.h"

#include "tables/battle/PvpBattle.h"

const Skill_Hit_TableData* Skill_Hit_Table::MuraMura(std::string_view key) const {
    const auto* variant = PvpBattle::IsRunning() ? GetPvpData(key) : nullptr;
    return variant ? variant : (*this)[key];
}

void Skill_Hit_Table::UpdateData() {
    for (auto& hit : Rows()) {
        hit.Prepare();
        if (_pvpSkillHitDatas.Add(hit.tid, hit)) hit._pvpVariant = _pvpSkillHitDatas.Find(hit.tid);
    }
}
