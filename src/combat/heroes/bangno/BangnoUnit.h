#pragma once

#include "combat/heroes/kit/HeroUnit.h"

// Bangno pays for his active B with a share of his hit points, at the event "Damage" of its animation.
// He may die of it, but the computer doesn't let him.
class BangnoUnit final : public HeroUnit {
public:
    void CustomUnitEvent(const std::string& arg) override;

private:
    void PassiveInit() override;
    bool MayDraw(CharacterState slot, bool attacksToo) const override;
    float PriceOfActiveB() const { return MaxHitPoint() * _damagePercent; }

    float _damagePercent = 0.1f;
};
