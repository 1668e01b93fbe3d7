#pragma once

#include "combat/heroes/mechanics/HeldCustomSkill.h"

class DizazUnit;

// Dizaz gathers strength for his rush until its button is let go or the charge is full. While he burns it is
// full at once. A change of the played hero doesn't end it.
class CH_dizazCharge final : public ChargeCustomSkill {
public:
    CH_dizazCharge();

    void CustomSkillInit(AIModule& aiModule, const std::string& skillName,
                         std::shared_ptr<SkillData> skillData) override;
    void CustomSkillOn() override;
    void CustomSkillActive() override;

private:
    void OnHeld() override;
    void OnCharged(float share) override;
    void OnReleased() override;

    Ref<DizazUnit> _dizazModule;
    bool _isCharge = false;  // he was burning when it began
};

// His special needs no script, but counts as a custom skill.
class CH_dizazSpecial final : public CustomSkill {};
