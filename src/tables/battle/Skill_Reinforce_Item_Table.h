#pragma once

#include "tables/BaseTable.h"
#include "tables/battle/SkillRows.h"

// The items that raise skills, by the hero's attribute and class. The first row of a kind is the first raise.
class Skill_Reinforce_Item_Table : public BaseTable<Skill_Reinforce_Item_TableData> {
public:
    const Skill_Reinforce_Item_TableData* GetMaterialData(Consts::ATTRIBUTE attribute,
                                                          Consts::CLASS_TYPE heroClass,
                                                          int currentLevel) const {
        return ItemAt(GroupOf(GroupOf(_kinds, attribute), heroClass), currentLevel);
    }

protected:
    void UpdateData() override;

private:
    OrderedMap<Consts::ATTRIBUTE, RowGroups<Skill_Reinforce_Item_TableData, Consts::CLASS_TYPE>> _kinds;
};
