#pragma once

#include "combat/heroes/mechanics/HeldCustomSkill.h"

// Noa gathers a tide for a second. A full one strikes with the second hit of her last step, any other with
// the first.
class CH_noaActiveB final : public ChargeCustomSkill {
public:
    CH_noaActiveB() : ChargeCustomSkill(1, "CH_noa_01_skill_activeB_Charge_Offset") {}

    void CustomSkillOn() override;
    void CustomSkillActive() override;
};
