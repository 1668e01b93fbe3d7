#pragma once

#include "combat/heroes/kit/HeroUnit.h"

// Devorevo charges her active A; see CH_devorevoCharge. Awakened, the second hit of her special is larger and
// stronger.
class DevorevoUnit final : public HeroUnit {
public:
    void SetFocurs(bool focurs) override;

private:
    void PassiveInit() override;
};
