/*
 * Describes a skill with the numbers of the player's own reinforcement.
 */
#include "tables/screens/String_Table.h"

#include "state/GameInfoManager.h"
#include "state/stats/SkillInfo.h"
#include "tables/TableManager.h"
#include "tables/battle/Skill_Table.h"
#include "tables/screens/ReserveInfo.h"

std::string String_Table::GetSkillDesc(const Skill_TableData& skill) const {
    const auto steps = TableManager::Instance()->Skill_Table().GetReinforceSkills(skill.tid);
    const auto* player = GameInfoManager::Instance();
    const auto record = player ? player->GetSkillInfo(skill.tid) : nullptr;
    // The first reinforcement row goes before the skill's own row; without a player or record the
    // level is 0.
    return DescribeSkill(steps.empty() ? skill : *steps.front(), record ? record->Reinforce() : 0);
}
