#pragma once

#include "combat/projectiles/HorizontalProjectile.h"

// A straight shot whose speed, range and burst grow with the skill's charge.
class HorizontalChargeProjectile final : public HorizontalProjectile {
public:
    void Hit() override;

private:
    void AddForce() override;
};
