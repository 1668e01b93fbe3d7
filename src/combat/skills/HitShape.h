#pragma once

#include "combat/skills/SkillData.h"

// A hit's volume before it is put into the world. A sphere's radius is the x of its size.
struct HitShape {
    glm::vec3 offset;
    glm::vec3 size;

    // As the row says, and as the unit's script has changed it.
    static HitShape Of(const Skill_Hit_TableData& hit, const SkillData::SkillCustomData* custom);
};
