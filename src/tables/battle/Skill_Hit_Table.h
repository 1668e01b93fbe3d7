#pragma once

#include "tables/BaseTable.h"
#include "tables/battle/SkillHitRows.h"

class PvP_Correction_Table;

// The hits of all skills. Each has a variant for PvP battles.
class Skill_Hit_Table : public BaseTable<Skill_Hit_TableData> {
public:
    void MakePvpHits(const PvP_Correction_Table& corrections);

    // The hit as the running battle plays it.
    const Skill_Hit_TableData* MuraMura(std::string_view key) const;
    // The variant for PvP battles, whatever battle runs.
    const Skill_Hit_TableData* GetPvpData(std::string_view key) const;

protected:
    void UpdateData() override;

private:
    std::vector<Skill_Hit_TableData> _pvpHits;
};
