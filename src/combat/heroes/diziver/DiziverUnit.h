#pragma once

#include "combat/heroes/kit/HeroGlow.h"
#include "combat/heroes/kit/HeroUnit.h"
#include "combat/heroes/kit/PacedEffects.h"

// Diziver fights with her fists, and each hit adds a stack to her passive; no limit holds her attack speed
// back. Her special changes her into a glowing form with another normal attack, and its second step, which
// can be asked for as long as that lasts, is one great blow.
class DiziverUnit final : public HeroUnit {
public:
    void CustomUnitEvent(const std::string& arg) override;
    void AttackSpeedUpdate() override;
    void HitToOther(const Hit& hit) override;
    void OnEnabled() override;

    OPTIONAL_FIELDS(DiziverUnit, _specialRenderers)

private:
    void EffectInit() override;
    void PassiveInit() override;
    void StrengthenLastBlow(SkillData& special);
    void UpdateAnimatorPatameters() override;
    void UpdateSimulationSpeed(float timeScale) override;
    void ApplySkillAddBuff(const Hit& hit, const Skill_Hit_TableData& row) override;
    void AttackCallBack();

    std::vector<Ref<Renderer>> _specialRenderers;  // they glow in the other form
    HeroGlow _specialEffect;
    std::shared_ptr<BaseCustomBuff> _passiveBuff;
    float _longerForm = 0;    // the share that her first breakthrough adds to the form's time
    std::string _betterForm;  // the buff of her third; empty before

    // How fast she gathers strength for the great blow, and the effects that show it.
    float _specialSpeedFloat = 1;
    PacedEffects _specialTimeScaleParticles;
};
