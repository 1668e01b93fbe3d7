#pragma once

#include "combat/projectiles/HitScanProjectile.h"

// Zudur's geyser. It wells up under the enemy ahead of her, and a moment later strikes and throws bubbles all
// around. From her sixth breakthrough on, more of them follow beside it.
class SummerZudurActiveBObject final : public HitScanProjectile {
public:
    FIELDS(SummerZudurActiveBObject, _bubbleSpawnTime)
    OPTIONAL_FIELDS(SummerZudurActiveBObject, _awakenParticle)

private:
    void ShootEvent() override;
    Routine BubbleSpawnCo();
    Routine Erupt(Ref<Object> place);

    float _bubbleSpawnTime = 0.7f;  // from welling up to the strike
    std::vector<Ref<Object>> _awakenParticle;
};
