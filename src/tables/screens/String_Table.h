#pragma once

#include "tables/BaseTable.h"
#include "tables/screens/TextRows.h"

struct Skill_TableData;

// Texts in every language by their id.
class String_Table : public BaseTable<String_TableData> {
public:
    // What a skill does, with its numbers as the player has raised them; those of the first level when the
    // player has no record of the skill.
    std::string GetSkillDesc(const Skill_TableData& skill) const;
};

// The texts of all sheets together. This is the table that the game reads.
class StringTableCombiner : public String_Table {};
