/*
 * Gives a skill's description as a string by value; the row passed in is not read.
 */
#include "tables/String_Table.h"

#include "engine/base/Log.h"

std::string String_Table::GetSkillDesc(const Skill_TableData& /*skill*/) const {
    NOT_BUILT();
    return {};
}
