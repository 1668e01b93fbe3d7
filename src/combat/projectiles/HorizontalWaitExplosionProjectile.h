#pragma once

#include "combat/projectiles/HorizontalProjectile.h"

// A straight shot that sticks where it hits, and after a while bursts again with the next hit row.
class HorizontalWaitExplosionProjectile final : public HorizontalProjectile {
public:
    void Hit() override;

    FIELDS(HorizontalWaitExplosionProjectile, _waitTime)
    OPTIONAL_FIELDS(HorizontalWaitExplosionProjectile, _waitExplosion)

private:
    void HitEndEvent() override;
    void DisableEvent() override;
    Routine WaitExplosion();

    Ref<Object> _waitExplosion;  // shows a moment before the second strike
    float _waitTime = 1;
};
