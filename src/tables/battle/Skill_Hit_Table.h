#pragma once

#include "tables/BaseTable.h"
#include "tables/battle/SkillHitRows.h"

// The hits of all skills. Each has a variant for PvP battles, which starts as its copy.
class Skill_Hit_Table : public BaseTable<Skill_Hit_TableData> {
public:
    // The hit as the running battle plays it.
    const Skill_Hit_TableData* MuraMura(std::string_view key) const;
    // The variant for PvP battles, whatever battle runs.
    const Skill_Hit_TableData* GetPvpData(std::string_view key) const { return _pvpSkillHitDatas.Find(key); }

protected:
    void UpdateData() override;

private:
    OrderedMap<std::string, Skill_Hit_TableData> _pvpSkillHitDatas;
};
