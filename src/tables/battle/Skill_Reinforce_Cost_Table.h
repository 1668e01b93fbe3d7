#pragma once

#include "tables/BaseTable.h"
#include "tables/battle/SkillRows.h"

// What raising a skill costs. The first row of a category is the first raise.
class Skill_Reinforce_Cost_Table : public BaseTable<Skill_Reinforce_Cost_TableData> {
public:
    // The cost of the raise from a level; 0 and none at the highest.
    int GetCostGold(Consts::SKILL_CATEGORY skill, int currentLevel) const;
    std::optional<std::array<int, 4>> GetReinforceMatCount(Consts::SKILL_CATEGORY skill,
                                                           int currentLevel) const;
    // The items that the raise takes from a hero of this kind, with their numbers; empty at the highest
    // level.
    OrderedMap<std::string, int> GetMaterialData(Consts::ATTRIBUTE attribute, Consts::CLASS_TYPE heroClass,
                                                 Consts::SKILL_CATEGORY skill, int currentLevel) const;
    int GetMaxLevel() const;

protected:
    void UpdateData() override;

private:
    const Skill_Reinforce_Cost_TableData* Find(Consts::SKILL_CATEGORY skill, int currentLevel) const {
        return ItemAt(GroupOf(_categories, skill), currentLevel);
    }

    RowGroups<Skill_Reinforce_Cost_TableData, Consts::SKILL_CATEGORY> _categories;
};
