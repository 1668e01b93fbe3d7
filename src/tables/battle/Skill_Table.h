#pragma once

#include "tables/BaseTable.h"
#include "tables/battle/SkillAudioPack.h"
#include "tables/battle/SkillRows.h"
#include "tables/screens/ReserveInfo.h"

class PvP_Correction_Table;
class Skill_Hit_Table;

// A place in a skill: one of its steps, and one of the step's hits.
struct SkillPrograssHitIndex {
    std::string MainKey;     // the skill, by the key of its first step
    std::string CurrentKey;  // the step
    int PrograssIndex = 0;
    int HitIndex = -1;  // negative: the step as a whole
};

// A number in a skill's description.
struct SkillDescValue {
    int Value = 0;
    bool IsPercent = true;    // hundredths of a percent
    bool IsReinforce = true;  // grows with the skill's reinforcement
};

// Every step of every skill. The steps with the same connect group, in row order, are one skill.
class Skill_Table : public BaseTable<Skill_TableData> {
public:
    // Gives each step its hits: the rows whose key is the step's with "_hit_" and a number behind it.
    void ConnectHits(const Skill_Hit_Table& hits);
    // Gives PvP battles steps of their own, which have the same hits.
    void MakePvpSteps(const PvP_Correction_Table& corrections);

    // The step as the running battle plays it.
    const Skill_TableData* MuraMura(std::string_view key) const;
    // The steps of a skill: by its connect group, and, as the running battle plays them, by any of its steps.
    const RowList<Skill_TableData>& GetConnectSkills(std::string_view connectGroup) const {
        return GroupOf(_skills, connectGroup);
    }
    RowList<Skill_TableData> GetReinforceSkills(std::string_view skillTid) const;

    const SkillAudioPack* GetSkillAudioPack(std::string_view tid) const { return _audioPacks.Find(tid); }
    // What animation events mean by the key of a step or a hit.
    const SkillPrograssHitIndex* GetSkillPrograssHitIndex(std::string_view key) const {
        return _places.Find(key);
    }
    const OrderedMap<std::string, SkillPrograssHitIndex>& SkillPrograssHitIndexes() const { return _places; }
    // The last of the steps that follow a step by themselves; none when the next step has to be asked for.
    std::optional<int> GetSkillLastPrograss(std::string_view connectGroup, int step) const;

    // The skills of a unit, and all their steps. Those of the named skill come first, with a "*" before them.
    std::vector<std::string> SkillMainName(std::string_view unitKey, std::string_view connectGroup) const;
    std::vector<std::string> SkillNameList(std::string_view unitKey, std::string_view connectGroup) const;

    // The number that a token of a skill's description stands for: a value of its own in some skills, the
    // damage of all hits in the others.
    SkillDescValue GetConnectSkillMultiplier(std::string_view connectGroup, ReserveInfo::DescType type) const;

protected:
    void UpdateData() override;

private:
    std::optional<SkillDescValue> GetSkillMultiplier(std::string_view connectGroup,
                                                     ReserveInfo::DescType type) const;
    SkillDescValue ValueOf(std::string_view connectGroup, std::string_view rule) const;
    RowGroups<Skill_TableData> SkillsOf(std::string_view unitKey) const;

    RowGroups<Skill_TableData> _skills;
    std::vector<Skill_TableData> _pvpSteps;
    OrderedMap<std::string, SkillAudioPack> _audioPacks;
    OrderedMap<std::string, SkillPrograssHitIndex> _places;
};
