#pragma once

#include "combat/heroes/kit/HeroUnit.h"

// Noa's special is a combo of four waves. Each offers the next by an event of its animation, "special1" to
// "special3", which the computer always takes and the player by pressing in time. The fourth step of her
// normal attack brings the special closer.
class NoaUnit final : public HeroUnit {
public:
    void CustomUnitEvent(const std::string& arg) override;
    bool SkillAnimationEnterEvent(const SkillStep& step) override;
    void SetCombo(bool combo) override;

private:
    void PassiveInit() override;
    const Skill_TableData& SetStrikerSkill(SkillData&, const Skill_TableData& row) override { return row; }
    void SetSpecialCombo(bool open);
    void OpenOfferedBranch();

    bool _skill4Combo = false;  // the special waits for a press
    std::string _lastArg;
};
