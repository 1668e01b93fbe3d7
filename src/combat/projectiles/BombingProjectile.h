#pragma once

#include "combat/projectiles/ProjectileBase.h"

#include <vector>

// The bomb of an infinity pack. It falls up to seven units ahead, short of the first unit in the way. The
// pack's level makes it larger (1), adds pulses after it (2) and strengthens those (3); each of these has one
// of the rows after its own.
class BombingProjectile final : public ProjectileBase {
public:
    void UpdateSimulationSpeed(float timeScale) override;

    FIELDS(BombingProjectile, _pulses)
    OPTIONAL_FIELDS(BombingProjectile, _missile, _explosion, _ground)

private:
    void ShootEvent() override;
    void HitEndEvent() override;
    void DisableEvent() override;

    void TeleportNaveCheck();
    Routine Bombing();
    // A slow or stopped shooter doesn't hold it up, but it keeps up with one who is faster than the others.
    Routine BombSeconds(float seconds) const;

    Ref<Object> _missile, _explosion, _ground;
    std::vector<Ref<Object>> _pulses;

    int _reinforceIndex = 0;  // the pack's level
    int _count = 0;           // of pulses
};
