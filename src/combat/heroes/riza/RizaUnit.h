#pragma once

#include "combat/heroes/mechanics/NoCastUnit.h"

// Riza's special is no attack but a stance, which she takes without a cast and for nothing but its cooldown.
// In it her two active skills are stronger ones, Skill7 and Skill8, and casting either ends it. So does her
// death.
class RizaUnit final : public NoCastUnit {
public:
    bool IsSpecial() const { return _isSpecial; }

    void SetIsStriker(bool isStriker) override;
    void OnEnabled() override;
    void Death() override;

    OPTIONAL_FIELDS(RizaUnit, _specialParticle, _sepcialParticleRenderers)

private:
    void PassiveInit() override;
    void SkillFire(CharacterState slot, bool stateChange) override;
    void NoCastSkillActive(CharacterState slot, SkillData& skill) override;
    void SpecialActive(const SkillData& skill);
    void SpecialUnActive();
    void StrikeAndLeave();
    void SetStance(bool isOn);
    Routine DisableSpecialEffect();
    void SetEffectAlpha(float alpha) const;

    Ref<Object> _specialParticle;
    std::vector<Ref<Renderer>> _sepcialParticleRenderers;  // the parts of it that fade

    bool _isSpecial = false;
    RoutineSlot _fade;
};
