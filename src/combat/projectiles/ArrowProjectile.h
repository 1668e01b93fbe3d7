#pragma once

#include "combat/projectiles/ThrownProjectile.h"

// An arrow in an arc. It hits the enemy that it touches, sticks in the ground without a hit, and is gone when
// its flight time is over. Walls for shots don't stop it.
class ArrowProjectile final : public ThrownProjectile {
public:
    void OnTriggerEntered(Collider& other) override;

private:
    void FlightStep() override;
    void FlightEnd() override { DisableNow(); }
};
