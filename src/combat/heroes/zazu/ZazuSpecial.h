#pragma once

#include "combat/skills/CustomSkill.h"

// Zazu's other form lasts as long as a single buff, in whose place her first and third breakthroughs each put
// a better one.
class ZazuSpecial final : public SkillChangeBase {
public:
    void CustomSkillInit(AIModule& aiModule, const std::string& skillName,
                         std::shared_ptr<SkillData> skillData) override;
    void CustomSkillOn() override;

private:
    std::string _formBuff;  // empty when its hit row names none
};
