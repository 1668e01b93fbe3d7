#pragma once

#include "combat/heroes/mechanics/AimedChargeSkill.h"

// Diziver winds a punch up while the player aims it. A full one strikes with the third hit of her last step,
// any other with the second; from her seventh breakthrough on each counts as full.
class CH_diziverCharge final : public AimedChargeSkill {
public:
    void CustomSkillOn() override;
    // The moment of the blow: this one shows it, and the next one deals it.
    void CustomSkillOff() override;
    void CustomSkillActive() override;

private:
    void OnChargeStart(bool byHand) override;
    void OnChargeEnd() override;
    void ShowAim(CombatControllerBase& battle) override;
    bool StrikesFully();
};
