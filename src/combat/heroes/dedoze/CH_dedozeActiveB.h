#pragma once

#include "combat/skills/CustomSkill.h"

// Dedoze's ray ends at the nearest enemy in its way, and strikes there.
class CH_dedozeActiveB final : public CustomSkill {
public:
    void CustomSkillOn() override;
};
