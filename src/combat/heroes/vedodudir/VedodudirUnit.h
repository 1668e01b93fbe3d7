#pragma once

#include "combat/heroes/kit/HeroUnit.h"

// Vedodudir blocks in place of dashing; once she is awakened, any press right after a block becomes a
// counter, Skill9. Her hits leave marks, the buff of her passive skill. Each makes her blows on that target
// stronger, and her special uses them up for much more.
class VedodudirUnit final : public HeroUnit {
public:
    void CustomUnitEvent(const std::string& arg) override;
    // Both times are those of her rows.
    void BlockCheckInit(float block, float blockBuffTime) override;
    bool SkillButtonInputDown(CharacterState slot, bool force = false, bool fromAuto = false) override;
    void OnDisabled() override;

private:
    void PassiveInit() override;
    float GetLocalMultiply(SkillData& skill, AIModule& target) override;
    bool ComboInputEvent(CharacterState slot) override;

    std::string _selectPassiveKey;
    bool _blockSuccess = false;
    float _blockTime = 0.25f;
};
