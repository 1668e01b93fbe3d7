/*
 * Drives a charged punch through the hooks of AimedChargeSkill. While the charge builds, the
 * animator's "Charge" is false and the wind-up particles show; when it ends, "Charge" turns true.
 * CustomSkillOff then shows the explosion and CustomSkillActive deals the damage. Both ask
 * StrikesFully, so the picture and the hit agree.
 */
#include "combat/heroes/diziver/CH_diziverCharge.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/skills/AnimationKeyEventReciver.h"
#include "combat/skills/SkillData.h"
#include "tables/battle/SkillRows.h"

namespace {

constexpr const char* WindUpParticles = "ch_diziver_activea_charge";

}  // namespace

void CH_diziverCharge::OnChargeStart(bool) { _aiModule->SetBool("Charge", false); }

void CH_diziverCharge::ShowAim(CombatControllerBase& battle) {
    battle.SkillNavigationOn(Consts::SKILL_ACTION_TYPE::charge, 0, 0);
}

void CH_diziverCharge::CustomSkillOn() {
    if (_ing) _aiModule->ShowParticle(WindUpParticles);
    AimedChargeSkill::CustomSkillOn();
}

void CH_diziverCharge::OnChargeEnd() {
    AnimationKeyEventReciver* model = _aiModule->GetAnimationKeyEventReciver();
    // Only a complete charge from breakthrough 7 on lets the wind-up particles linger; without a
    // model, or in any other case, they vanish at once.
    if (model && Prograss() >= 1 && _aiModule->Breakthrough >= 7)
        model->DisableParticleLater(WindUpParticles);
    else
        _aiModule->HideParticle(WindUpParticles);
    _aiModule->SetBool("Charge", true);
}

bool CH_diziverCharge::StrikesFully() { return Prograss() >= 1 || _aiModule->Breakthrough >= 7; }

void CH_diziverCharge::CustomSkillOff() {
    _aiModule->ShowParticle(StrikesFully() ? "ch_diziver_activea_explosion_full"
                                           : "ch_diziver_activea_explosion");
    ExitCustomEvent();
}

void CH_diziverCharge::CustomSkillActive() {
    constexpr int blowStep = 2;
    // The blow belongs to step 2, counted from 0, and without a row for it no damage is dealt. A
    // charge of 0.6 at breakthrough 6 uses hit 1, and the same charge at breakthrough 7 uses hit
    // 2.
    if (const Skill_TableData* step = _skillData->GetSkillTableData(blowStep))
        _aiModule->CheckOnHit({.skill = _skillData.get(),
                               .prograssIndex = blowStep,
                               .hitIndex = StrikesFully() ? 2 : 1,
                               .aggro = step->aggro_value});
    ExitCustomEvent();
}
