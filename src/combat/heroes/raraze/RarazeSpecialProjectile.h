#pragma once

#include "combat/projectiles/AreaHitProjectile.h"

class RarazeUnit;

// Raraze's circle. Each blow on an enemy in it brings one of its own at once, until it has dealt as many as
// she allows, on whomever they fell. Her rings know it through her.
class RarazeSpecialProjectile final : public AreaHitProjectile {
public:
    // Where her rings bounce.
    float Radius() const { return _radius; }

    FIELDS(RarazeSpecialProjectile, _radius)

private:
    void ShootEvent() override;
    void OnHit(AIModule& unit) override;
    void DuringEndEvent() override;
    void DisableEvent() override;

    float _radius = 5;
    Ref<RarazeUnit> _rarazeUnit;
    int _hitCount = 0;
    int _curHitCount = 0;
};
