#pragma once

#include "combat/skills/CustomSkill.h"

// Each of Radovero's skills gives a buff as it starts, and a stronger one after a breakthrough.

// More damage for his allies.
class CH_radoveroYangSkill final : public CustomSkill {
public:
    void CustomSkillStart(glm::vec3 targetPos) override;
};

// More damage for himself.
class CH_radoveroYinSkill final : public CustomSkill {
public:
    void CustomSkillStart(glm::vec3 targetPos) override;
};

// Gives the buff of the stance that he leaves, and changes stance when its animation says so.
class CH_radoveroSkillChange final : public CustomSkill {
public:
    void CustomSkillStart(glm::vec3 targetPos) override;
    void CustomSkillOn() override;
};

// More critical hits for his whole side.
class CH_radoveroSpecial final : public CustomSkill {
public:
    void CustomSkillStart(glm::vec3 targetPos) override;
};
