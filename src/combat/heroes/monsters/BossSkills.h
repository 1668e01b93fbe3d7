#pragma once

#include "combat/skills/CustomSkill.h"

// Jangseunggwi's curse on the ground, which appears the moment that the skill begins.
class CH_jangseunggwiActiveDD final : public CustomSkill {
public:
    void CustomSkillStart(glm::vec3 targetPos) override;
};

// Seonangnamu's branches: eight of them come up somewhere in a rectangle ahead of it.
class MN_seonangnamuBranch final : public CustomSkill {
public:
    void CustomSkillOn() override;
};
