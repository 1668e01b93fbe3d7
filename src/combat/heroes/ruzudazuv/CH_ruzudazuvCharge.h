#pragma once

#include "combat/heroes/mechanics/AimedChargeSkill.h"

class RuzudazuvUnit;

// Holds Ruzudazuv in the first step of her active B, with the animator's "Charge" on. What the charge is
// worth is her own business.
class CH_ruzudazuvCharge final : public AimedChargeSkill {
public:
    void CustomSkillInit(AIModule& aiModule, const std::string& skillName,
                         std::shared_ptr<SkillData> skillData) override;

private:
    void OnChargeStart(bool byHand) override;
    void OnChargeEnd() override;
    void ShowAim(CombatControllerBase& battle) override;

    Ref<RuzudazuvUnit> _ruzudazuvUnit;
};
