#pragma once

#include "combat/heroes/mechanics/HeldCustomSkill.h"

class CombatControllerBase;

// A charge that the player aims while the rest of the battle slows down. In PvP nothing slows down, and it
// grows in the hero's own time. The computer doesn't charge at all: for it the charge ends as it begins.
class AimedChargeSkill : public HeldCustomSkill {
public:
    void CustomSkillStart(glm::vec3 targetPos) override;
    // From here on its time is watched, if its rows let it grow.
    void CustomSkillOn() override;
    // How far it has grown; 1 is full. After its end it stays as it was.
    float Prograss();

protected:
    virtual void OnChargeStart(bool byHand) = 0;
    virtual void OnChargeEnd() = 0;
    // Puts up the arrow that the player aims with.
    virtual void ShowAim(CombatControllerBase& battle) = 0;

    float _maxTime = 1;  // of a full charge in PvP
    float _prograss = 0;

private:
    void OnHeld() final;
    void OnReleased() final;
    Routine TimeCheck();

    bool _isAiming = false;
};
