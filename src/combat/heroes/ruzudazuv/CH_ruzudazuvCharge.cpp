/*
 * Connects the aimed charge with Ruzudazuv: a charge by hand starts her active B and takes its
 * full time from her, and the end of a charge tells her whether the progress reached 1.
 */
#include "combat/heroes/ruzudazuv/CH_ruzudazuvCharge.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/heroes/ruzudazuv/RuzudazuvUnit.h"
#include "combat/visuals/NavigationArrow.h"

void CH_ruzudazuvCharge::CustomSkillInit(AIModule& aiModule, const std::string& skillName,
                                         std::shared_ptr<SkillData> skillData) {
    AimedChargeSkill::CustomSkillInit(aiModule, skillName, std::move(skillData));
    // Stays null for another kind of unit, and the charge then runs without her part.
    _ruzudazuvUnit = dynamic_cast<RuzudazuvUnit*>(&aiModule);
}

void CH_ruzudazuvCharge::OnChargeStart(bool byHand) {
    _aiModule->SetBool("Charge", byHand);
    // Nobody holds the button here, so the progress is set outright: full from breakthrough 1 on,
    // none before.
    if (!byHand) _prograss = _aiModule->Breakthrough >= 1 ? 1 : 0;
    if (!byHand || !_ruzudazuvUnit) return;
    _ruzudazuvUnit->StartActiveB();
    _maxTime = _ruzudazuvUnit->FullChargeTime();
}

void CH_ruzudazuvCharge::OnChargeEnd() {
    _aiModule->SetBool("Charge", false);
    if (_ruzudazuvUnit) _ruzudazuvUnit->EndActiveB(Prograss() >= 1);
}

void CH_ruzudazuvCharge::ShowAim(CombatControllerBase& battle) {
    battle.SkillNavigationOn(Consts::SKILL_ACTION_TYPE::charge_area, 1, 2);
    if (NavigationArrow* arrow = battle.SkillNavigationArrow())
        arrow->SetCustomIndicator("CustomGauge_CH_ruzudazuv_01",
                                  {.Size = {2.9f, 4.75f}, .Min = 1, .Max = 2.39f});
}
