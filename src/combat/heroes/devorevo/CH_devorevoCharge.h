#pragma once

#include "combat/heroes/mechanics/HeldCustomSkill.h"
#include "combat/skills/SkillData.h"

// Devorevo glows more and more for three seconds, and her blow grows to twice its size and strength.
class CH_devorevoCharge final : public ChargeCustomSkill {
public:
    CH_devorevoCharge() : ChargeCustomSkill(3, "CH_yooheana_01_skill_activeA_01_charge_01") {}

    void CustomSkillInit(AIModule& aiModule, const std::string& skillName,
                         std::shared_ptr<SkillData> skillData) override;
    void CustomSkillOn() override;
    void CustomSkillActive() override;
    void ExitCustomEvent() override;

private:
    void OnCharged(float share) override;
    SkillData::SkillCustomData& Blow() const { return _skillData->InitCustomData(BlowStep, 0); }

    Ref<Object> _particle;
};
