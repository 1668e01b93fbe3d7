#pragma once

#include "combat/skills/CustomSkill.h"

class RozozoUnit;

// Rozozo's normal attack turns into a stream when its button stays down: the second hit row strikes again
// and again until the button is let go or the time is up. The computer never lets go, but stops when its
// target is out of reach or the team needs her.
class CH_rozozoNormalCharge final : public CustomSkill {
public:
    void CustomSkillStart(glm::vec3 targetPos) override;
    void CustomSkillStop() override { ExitCustomEvent(); }
    void ExitCustomEvent() override;

private:
    Routine ChargeAttackCo(Ref<RozozoUnit> hero);
    void HoldingAttackEnd();

    bool _isHolding = false;
    RoutineSlot _chargeAttackCo;
};

// Her weapon glows during her special.
class CH_rozozoSpecial final : public CustomSkill {
public:
    void CustomSkillStart(glm::vec3 targetPos) override;
    void CustomSkillStop() override;
    void CustomSkillOff() override { SetGlow(false); }
    void ExitCustomEvent() override { SetGlow(false); }

private:
    void SetGlow(bool on) const;
};

// Lands the hit of her active B, without the cleansing, when an animation switches it on.
class CH_rozozoActiveB final : public CustomSkill {
public:
    void CustomSkillOn() override;
};
