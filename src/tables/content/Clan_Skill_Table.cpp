/*
 * Looks up a clan skill's level by searching the rows of its group.
 */
#include "tables/content/Clan_Skill_Table.h"

const Clan_Skill_TableData& Clan_Skill_Table::GetSkillData(std::string_view skillGroup,
                                                           int skillLevel) const {
    // If several rows share the level, the first one counts.
    return OrEmpty(ItemAt(
        Where(GetSkillDatas(skillGroup), [&](const auto& row) { return row.clan_skill_level == skillLevel; }),
        0));
}
