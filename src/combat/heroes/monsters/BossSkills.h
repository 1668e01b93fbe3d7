#pragma once

#include "combat/skills/CustomSkill.h"

// Jangseunggwi's shove, which strikes the moment that it begins.
class CH_jangseunggwiActiveDD final : public CustomSkill {
public:
    void CustomSkillStart(glm::vec3 targetPos) override;
};

// Seonangnamu's branches: eight of them come up somewhere in a rectangle ahead of it.
class MN_seonangnamuBranch final : public CustomSkill {
public:
    void CustomSkillOn() override;
};
