#pragma once

#include "combat/heroes/mechanics/HeldCustomSkill.h"

class VidoviUnit;

// Vidovi's stream of fire: five hits a second at her usual rate, for five seconds at most. It also ends when
// somebody else takes over her controls.
class CH_vidoviHoldSkill final : public HeldCustomSkill {
public:
    void CustomSkillStart(glm::vec3 targetPos) override;

private:
    void OnHeld() override;
    void OnReleased() override;
    Routine TimeCheck();

    Ref<VidoviUnit> _master;
};
