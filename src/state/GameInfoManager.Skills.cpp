/*
 * Keeps a SkillInfo for each skill in two sets, one for combat and one for pvp, and rebuilds both
 * from the tables without losing the reinforcement reached so far. GetSkillInfo picks the set for
 * a lookup, and the rebuild goes through it too, to read the old records before they are replaced.
 */
#include "state/GameInfoManager.h"
#include "core/GameManager.h"
#include "state/stats/SkillInfo.h"
#include "tables/TableManager.h"
#include "tables/battle/Skill_Reinforce_Table.h"
#include "tables/battle/Skill_Table.h"

void GameInfoManager::SetupSkillInfo() {
    const TableManager& tables = *TableManager::Instance();
    const auto build = [&](SkillContentType type) {
        return SetupSkillInfo(tables.Skill_Table(), tables.Skill_Reinforce_Table(), false, type);
    };
    // Each set is replaced only after its successor is complete, as building that one reads the
    // old set.
    _skillInfos = build(SkillContentType::combat);
    _pvpSkillInfos = build(SkillContentType::pvp);
}

GameInfoManager::SkillInfos GameInfoManager::SetupSkillInfo(const Skill_Table& skills,
                                                            const Skill_Reinforce_Table& reinforcements,
                                                            bool editorMode, SkillContentType type) {
    SkillInfos infos;
    for (const auto& row : skills.DataArray()) {
        if (row.tid.empty()) continue;
        // Without a running manager, or for a skill it doesn't hold yet, the record starts at
        // reinforcement 0 and with no level list.
        const auto before = IsInstance() ? Instance()->GetSkillInfo(row.tid, type) : nullptr;
        infos.Add(row.tid, std::make_shared<SkillInfo>(row.tid, before ? before->Reinforce() : 0,
                                                       before ? before->AddSkillLevelList() : nullptr, skills,
                                                       &reinforcements, editorMode));
    }
    return infos;
}

std::shared_ptr<SkillInfo> GameInfoManager::GetSkillInfo(const std::string& skillTid,
                                                         SkillContentType type) const {
    // For none the running game decides: pvp if GameManager says so, combat otherwise or when
    // there is no GameManager.
    const bool isPvp = type == SkillContentType::none
                           ? GameManager::IsInstance() && GameManager::Instance()->IsPvp()
                           : type == SkillContentType::pvp;
    return (isPvp ? _pvpSkillInfos : _skillInfos).Get(skillTid);
}

void GameInfoManager::SetSkillReinforce(const std::string& skillTid, int reinforce, bool isPvp) {
    // The levels of a roster that comes before anybody has asked for the records would be lost.
    if (_skillInfos.empty()) SetupSkillInfo();
    // A skill without a record is passed over.
    if (const auto info = GetSkillInfo(skillTid, isPvp ? SkillContentType::pvp : SkillContentType::none))
        info->SetReinforce(reinforce);
}
