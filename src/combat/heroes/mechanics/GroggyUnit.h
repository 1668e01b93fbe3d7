#pragma once

#include "combat/units/AIUnit.h"

// A monster whose DP are a stagger gauge: hits drain it, and when it is empty the monster's skill is cut off
// and it stands groggy until a debuff ends, which fills the gauge again. The first buff of its passive skill
// may be a switch of its own, and the second then names the debuff.
class GroggyUnit : public AIUnit {
public:
    // From its animation. A stage's script orders no skill in between.
    void StartGroggy() override;
    void EndGroggy() override;

    OPTIONAL_FIELDS(GroggyUnit, _trialObj, _groggyEffect)

protected:
    void PassiveInit() override;
    void StatDeathEvent() override;
    // What it would take more or less of such damage doesn't count.
    float TickDamage(const Buff& buff, const AIModule* source) const override;

private:
    // Says whether the first one is a switch; then there are no others.
    bool AddOwnPassives();
    // Says whether the buff has a script.
    bool AddNamedPassive(const std::string& name, BuffRequest request, std::string debuff);

    bool _trialObj = false;  // the target of a trial, whose bleeding has a factor of its own
    Ref<Object> _groggyEffect;
};

class JangseunggwiUnit final : public GroggyUnit {};
