#pragma once

#include "combat/heroes/kit/HeroGlow.h"
#include "combat/heroes/kit/HeroUnit.h"

// Each hit of Dezidev may wake his passive, and his edges glow while that lasts. Once he is awakened, his
// active skills and his dash hold two charges.
class DezidevUnit final : public HeroUnit {
public:
    void HitToOther(const Hit& hit) override;
    void CustomEffectOn() override { _customEffect.Fade(true); }
    void CustomEffectOff() override { _customEffect.Fade(false); }
    void OnDisabled() override;

    OPTIONAL_FIELDS(DezidevUnit, _skinned, _customEffectKey)

private:
    void EffectInit() override;
    void PassiveInit() override;

    Ref<Renderer> _skinned;                      // what glows
    std::string _customEffectKey = "_RimForce";  // and the number of its material that does it

    std::shared_ptr<BaseCustomBuff> _passiveBuff;
    HeroGlow _customEffect;
};
