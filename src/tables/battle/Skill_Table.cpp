/*
 * Links skill steps into skills, hits and animation places, and answers lookups on them.
 * UpdateData groups the steps; ConnectHits needs those groups to find a step's place in its skill,
 * and hands each step its hits. MakePvpSteps copies the rows as they stand, so it must come after
 * ConnectHits for the copies to have hits. MuraMura then chooses between a row and its PvP copy.
 */
#include "tables/battle/Skill_Table.h"

#include "tables/TidParts.h"
#include "tables/battle/PvP_Correction_Table.h"
#include "tables/battle/PvpBattle.h"
#include "tables/battle/Skill_Hit_Table.h"

void Skill_Table::UpdateData() {
    for (auto& step : Rows()) step.SetComboTime();
    _skills = GroupBy(DataArray(), &Skill_TableData::skill_connect_group);
    // Otherwise all steps without a group would count as one skill under the empty key.
    _skills.Remove("");
}

void Skill_Table::ConnectHits(const Skill_Hit_Table& hitTable) {
    const auto hits = GroupBy(hitTable.DataArray(), [](const Skill_Hit_TableData& hit) {
        // Cuts at the last "_hit_": "x_1_hit_2" goes to step "x_1". A key without it stays whole,
        // as rfind then gives npos.
        return hit.tid.substr(0, hit.tid.rfind("_hit_"));
    });
    for (auto& step : Rows()) {
        step._hitData = GroupOf(hits, step.tid);
        _audioPacks.Add(step.tid, SkillAudioPack(step));
    }
    for (const auto& row : DataArray()) {
        // A step without a group is a skill of its own.
        const auto& steps = GetConnectSkills(row.skill_connect_group);
        const auto place = std::find(steps.begin(), steps.end(), &row);
        const bool isAlone = place == steps.end();
        SkillPrograssHitIndex index{isAlone ? row.tid : steps.front()->tid, row.tid,
                                    isAlone ? 0 : static_cast<int>(place - steps.begin())};
        _places.Add(row.tid, index);
        // The step itself was added with HitIndex -1, so its first hit gets 0. For the second step
        // of a skill, with two hits, the places are step 1 with hits -1, 0 and 1.
        for (const auto* hit : row._hitData) {
            ++index.HitIndex;
            _places.Add(hit->tid, index);
        }
    }
}

void Skill_Table::MakePvpSteps(const PvP_Correction_Table& corrections) {
    _pvpSteps = DataArray();
    corrections.Correct(_pvpSteps);
}

// The PvP copy is found by the row's position, so _pvpSteps must keep the length and order of
// DataArray().
const Skill_TableData* Skill_Table::MuraMura(std::string_view key) const {
    const auto* step = (*this)[key];
    if (!step || _pvpSteps.empty() || !PvpBattle::IsRunning()) return step;
    return &_pvpSteps[step - DataArray().data()];
}

// The groups point to the plain rows, so each step goes through MuraMura again by its key. An
// unknown key, or a step without a group, gives an empty list.
RowList<Skill_TableData> Skill_Table::GetReinforceSkills(std::string_view skillTid) const {
    RowList<Skill_TableData> steps;
    if (const auto* skill = MuraMura(skillTid))
        for (const auto* step : GetConnectSkills(skill->skill_connect_group))
            steps.push_back(MuraMura(step->tid));
    return steps;
}

std::optional<int> Skill_Table::GetSkillLastPrograss(std::string_view connectGroup, int step) const {
    const auto followsByItself = [&](int index) {
        const auto* next = ItemAt(GetConnectSkills(connectGroup), index);
        return next && (next->skill_atk_type == Consts::SKILL_ATK_TYPE::a_link ||
                        next->skill_atk_type == Consts::SKILL_ATK_TYPE::a_combo_link);
    };
    // From step 0, with steps 1 and 2 linked and 3 not, this ends at 2. The end of the skill stops
    // it too.
    int last = step;
    while (followsByItself(last + 1)) ++last;
    if (last == step) return std::nullopt;
    return last;
}

RowGroups<Skill_TableData> Skill_Table::SkillsOf(std::string_view unitKey) const {
    const std::string unit = FiexdSkillName(unitKey);
    RowGroups<Skill_TableData> skills;
    for (const auto& [connectGroup, steps] : _skills)
        if (FirstParts(connectGroup, 3) == unit) skills.Add(connectGroup, steps);
    return skills;
}

std::vector<std::string> Skill_Table::SkillMainName(std::string_view unitKey,
                                                    std::string_view connectGroup) const {
    const auto skills = SkillsOf(unitKey);
    std::vector<std::string> names;
    // A group that isn't among the unit's skills adds nothing here, so no name gets a "*".
    if (const auto* steps = skills.Find(connectGroup)) names.push_back("*" + steps->front()->tid);
    for (const auto& [group, steps] : skills)
        if (group != connectGroup) names.push_back(steps.front()->tid);
    return names;
}

std::vector<std::string> Skill_Table::SkillNameList(std::string_view unitKey,
                                                    std::string_view connectGroup) const {
    const auto skills = SkillsOf(unitKey);
    std::vector<std::string> names;
    for (const auto* step : GroupOf(skills, connectGroup)) names.push_back("*" + step->tid);
    for (const auto& [group, steps] : skills)
        if (group != connectGroup)
            for (const auto* step : steps) names.push_back(step->tid);
    return names;
}
