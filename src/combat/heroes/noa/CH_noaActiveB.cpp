/*
 * Starts a charge and later turns its progress into one of two blows: at 1 or more the Max effect
 * with hit 1, below that, say at 0.99, the Min effect with hit 0.
 */
#include "combat/heroes/noa/CH_noaActiveB.h"

#include "combat/units/AIModule.h"

void CH_noaActiveB::CustomSkillOn() {
    if (!Charges()) return;
    _aiModule->ShowParticle(_startParticleKey);
    StartCharge();
}

void CH_noaActiveB::CustomSkillActive() {
    const bool isFull = Prograss() >= 1;
    _aiModule->ShowParticle(isFull ? "CH_noa_01_skill_activeB_Shooting_Max_Offset"
                                   : "CH_noa_01_skill_activeB_Shooting_Min_Offset");
    _aiModule->AnimationAttackActiveEvent(*_skillData, BlowStep, isFull ? 1 : 0, {});
    ExitCustomEvent();
}
