/*
 * Feeds the progress of a charge to the unit, which keeps the value for its movement and its
 * second blow. OnHeld clears that value and notes whether he burns, CustomSkillOn then ends the
 * hold or starts the charge, and OnReleased settles the value and looks for an enemy.
 */
#include "combat/heroes/dizaz/DizazSkills.h"

#include "combat/heroes/dizaz/DizazUnit.h"

CH_dizazCharge::CH_dizazCharge() : ChargeCustomSkill(1.5f, "CH_diravuve_01_skill_activeB_01") {}

void CH_dizazCharge::CustomSkillInit(AIModule& aiModule, const std::string& skillName,
                                     std::shared_ptr<SkillData> skillData) {
    CustomSkill::CustomSkillInit(aiModule, skillName, std::move(skillData));
    _dizazModule = dynamic_cast<DizazUnit*>(&aiModule);
}

void CH_dizazCharge::OnHeld() {
    ChargeCustomSkill::OnHeld();
    if (!_dizazModule) return;
    _dizazModule->SetChargeValue(0);
    // Noted once at the start, so a burn that goes out before the release still gives a full
    // charge.
    _isCharge = _dizazModule->IsBurning();
}

void CH_dizazCharge::CustomSkillOn() {
    if (!_ing) return;
    if (_isCharge) return ExitCustomEvent();
    _aiModule->ShowParticle(_startParticleKey);
    StartCharge();
}

void CH_dizazCharge::OnCharged(float share) {
    if (_dizazModule) _dizazModule->SetChargeValue(share);
    if (share >= 1) ExitCustomEvent();
}

void CH_dizazCharge::OnReleased() {
    ChargeCustomSkill::OnReleased();
    if (!_dizazModule) return;
    // This has to come before the check below, since a skipped charge has left the value at 0.
    if (_isCharge) _dizazModule->SetChargeValue(1);
    if (_dizazModule->ChargeValue() >= 1) _aiModule->ShowParticle("CH_diravuve_01_skill_activeB_full_charge");
    // Cleared for each rush, or HitCheck would hold back its second blow.
    _dizazModule->IsChargeAttackHit = false;
    _dizazModule->FindEnemy(5);
}

void CH_dizazCharge::CustomSkillActive() {
    _aiModule->AnimationAttackActiveEvent(*_skillData, BlowStep, 0, {});
    ExitCustomEvent();
}
