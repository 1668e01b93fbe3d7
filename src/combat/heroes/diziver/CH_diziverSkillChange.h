#pragma once

#include "combat/skills/CustomSkill.h"

// Diziver pulls her mask down and changes only her normal attack. Her first breakthrough makes that last
// longer, and her third gives a better buff for it.
class CH_diziverSkillChange final : public SkillChangeBase {
public:
    static void PullMaskDown(AIModule& diziver);

    void CustomSkillOn() override;

private:
    void AddFormBuffs() const;
};
