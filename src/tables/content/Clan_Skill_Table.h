#pragma once

#include "tables/BaseTable.h"
#include "tables/content/ClanRows.h"

// The clan skills. The rows of a group are the levels of one skill.
class Clan_Skill_Table : public BaseTable<Clan_Skill_TableData> {
public:
    // One level of a skill; an empty row when the skill has no such level.
    const Clan_Skill_TableData& GetSkillData(std::string_view skillGroup, int skillLevel) const;
    const RowList<Clan_Skill_TableData>& GetSkillDatas(std::string_view skillGroup) const {
        return GroupOf(_skills, skillGroup);
    }
    // The item whose icon stands for a skill.
    std::string GetSkillIcon(std::string_view skillGroup) const {
        return OrEmpty(ItemAt(GetSkillDatas(skillGroup), 0)).clan_item_tid;
    }
    // The groups of all skills.
    std::vector<std::string> GetSkillList() const { return KeysOf(_skills); }

protected:
    void UpdateData() override { _skills = GroupBy(DataArray(), &Clan_Skill_TableData::skill_group); }

private:
    RowGroups<Clan_Skill_TableData> _skills;
};
