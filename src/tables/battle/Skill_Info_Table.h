#pragma once

#include "tables/BaseTable.h"
#include "tables/battle/SkillRows.h"

// The lines that the skill screen shows about a skill.
class Skill_Info_Table : public BaseTable<Skill_Info_TableData> {
public:
    const RowList<Skill_Info_TableData>& GetSkillInfoData(std::string_view skillTid) const {
        return GroupOf(_skills, skillTid);
    }
    // One line at a skill level. What `addSkillLevel` more levels would add to the damage stands out in
    // colour.
    std::string GetSkillInfoString(const Skill_Info_TableData& row, int skillLevel, int addSkillLevel) const;

protected:
    void UpdateData() override;

private:
    RowGroups<Skill_Info_TableData> _skills;
};
