#pragma once

#include "tables/BaseTable.h"
#include "tables/battle/SkillRows.h"

// How much stronger each step makes a skill. Skills without a group of their own follow the group "base".
class Skill_Reinforce_Table : public BaseTable<Skill_Reinforce_TableData> {
public:
    // The row of a step, counted from 1.
    const Skill_Reinforce_TableData* GetReinforceData(std::string_view groupId, int step) const {
        return ItemAt(GroupOf(_groups, groupId), step - 1);
    }
    // The damage factor of "base" at a level, counted from 0.
    float GetReinforceDamageMulValue(int level) const {
        return OrEmpty(GetReinforceData("base", level + 1)).multiplier_multiply;
    }

protected:
    void UpdateData() override;

private:
    RowGroups<Skill_Reinforce_TableData> _groups;
};
