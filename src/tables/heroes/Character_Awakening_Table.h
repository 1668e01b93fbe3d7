#pragma once

#include "core/consts/Character.h"
#include "tables/BaseTable.h"
#include "tables/heroes/GrowthRows.h"

// The awakening steps of the heroes. Heroes of the same class and attribute share a group of steps; the step
// at a position of the group holds what applies to a hero that has awakened so many times.
class Character_Awakening_Table : public BaseTable<Character_Awakening_TableData> {
public:
    // "awaken_gua_red_01" for a red guardian.
    static std::string GetGroupID(Consts::CLASS_TYPE classType, Consts::ATTRIBUTE attribute);

    // What the next awakening costs: item and amount.
    OrderedMap<std::string, int> GetMaterialData(Consts::CLASS_TYPE classType, Consts::ATTRIBUTE attribute,
                                                 int awaken) const;
    // The highest level before and after the next awakening; -1 where there is no such step.
    int GetAwakenAbleLevel(Consts::CLASS_TYPE classType, Consts::ATTRIBUTE attribute, int awaken) const;
    int GetMaxLevel(Consts::CLASS_TYPE classType, Consts::ATTRIBUTE attribute, int awaken) const;
    // How often a hero can awaken, and its highest level after that; -1 for an unknown group.
    int GetMaxAwaken(Consts::CLASS_TYPE classType, Consts::ATTRIBUTE attribute) const;
    int GetMaxLevel(Consts::CLASS_TYPE classType, Consts::ATTRIBUTE attribute) const;

protected:
    void UpdateData() override;

private:
    const Character_Awakening_TableData* Step(Consts::CLASS_TYPE classType, Consts::ATTRIBUTE attribute,
                                              int awaken) const;

    RowGroups<Character_Awakening_TableData> _groups;
};
