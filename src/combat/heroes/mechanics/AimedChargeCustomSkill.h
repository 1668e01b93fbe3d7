#pragma once

#include "combat/heroes/mechanics/HeldCustomSkill.h"

class CombatControllerBase;

// A charge during which the player aims, while everybody but the heroes all but stands still. It is full when
// the time for the aim is up; in PvP, which is never slowed, after `_maxTime`. The computer lets go at once.
class AimedChargeCustomSkill : public HeldCustomSkill {
public:
    void CustomSkillOn() override;

protected:
    // Those that override these two call them.
    void OnHeld() override;
    void OnReleased() override;
    // Shows the arrow of the aim.
    virtual void ShowAim(CombatControllerBase& battle) const = 0;
    // From 0 to 1. After the release it stays as it was then.
    float Prograss() const { return _prograss; }

    float _maxTime = 1;
    float _prograss = 0;

private:
    Routine TimeCheck();

    Ref<CombatControllerBase> _aimingIn;  // while the aim lasts
};
