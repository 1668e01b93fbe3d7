#pragma once

#include "tables/BaseTable.h"
#include "tables/heroes/GrowthRows.h"

// What breakthroughs add to the heroes' skills.
class Breakthrough_Skill_Table : public BaseTable<Breakthrough_Skill_TableData> {
public:
    // The descriptions of a hero's breakthroughs, ten of each of its rows.
    std::vector<std::string> GetBreakthroughStringList(std::string_view charTid) const;
};
