#pragma once

#include "combat/heroes/kit/HeroUnit.h"

// Bangno pays for his active B with a share of his hit points, at the event "Damage" of its animation. It
// never kills him.
class BangnoUnit final : public HeroUnit {
public:
    void CustomUnitEvent(const std::string& arg) override;

private:
    void PassiveInit() override;

    float _damagePercent = 0.1f;
};
