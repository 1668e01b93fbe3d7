#pragma once

#include "combat/heroes/kit/HeroGlow.h"
#include "combat/heroes/kit/HeroUnit.h"

// Each blow of Zuvizedu's normal attack and active A may send the projectile of her passive skill after it.
// Her special changes her into a form with other skills, in which that is far more likely.
class ZuvizeduUnit final : public HeroUnit {
public:
    bool IsSpecialForm() const { return _isSpecialObj; }

    // Her special raises "on", and the end of its buff "off".
    void CustomUnitEvent(const std::string& arg) override;
    using HeroUnit::AnimationAttackActiveEvent;
    int AnimationAttackActiveEvent(SkillData& skill, int prograssIndex, int hitIndex,
                                   const AttackEvent& event) override;
    void ApplySkill(const Hit& hit) override;
    void OnEnabled() override;

    OPTIONAL_FIELDS(ZuvizeduUnit, _specialRenderers, _awakenBuff)

private:
    void PassiveInit() override;
    void ApplySkillAddBuff(const Hit& hit, const Skill_Hit_TableData& row) override;
    bool GivesAwakenBuff(const Hit& hit) const;
    void PassiveActive();

    std::vector<Ref<Renderer>> _specialRenderers;  // what only the other form shows
    std::string _awakenBuff;  // what her passive's hits give once she is awakened, in place of their own

    const Skill_Hit_TableData* _skillHitData = nullptr;  // of her passive skill
    // The chances of the projectile in each form, and in the present one.
    float _normalPassive = 0.1f;
    float _specialPassive = 0.5f;
    float _selectPassive = 0;

    bool _isSpecialObj = false;
    HeroGlow _specialEffect;
};
