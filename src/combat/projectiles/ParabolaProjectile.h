#pragma once

#include "combat/projectiles/ThrownProjectile.h"

#include <vector>

// A lobbed bomb. It bursts on the ground, on an enemy, or when its flight time is over.
class ParabolaProjectile : public ThrownProjectile {
public:
    void OnTriggerEntered(Collider& other) override;

    FIELDS(ParabolaProjectile, _groundOnly)

private:
    void FlightEnd() override { Hit(); }

    bool _groundOnly = false;  // it flies through units
};

// One that is thrown at some place within one unit of its target.
class RandomParabolaProjectile final : public ParabolaProjectile {
    void PreShootEvent() override;
};

// One that leaves a pool behind, which strikes again and again with a row of its own.
class ParabolaAreaProjectile final : public ParabolaProjectile {
public:
    FIELDS(ParabolaAreaProjectile, _addtiveLoopIndex, _hitLoopParticels)
    OPTIONAL_FIELDS(ParabolaAreaProjectile, _start, _end)

private:
    void SetHitTableData(int hitIndex) override;
    void PreShootEvent() override;
    void HitEndEvent() override;
    void DisableEvent() override;

    Routine LoopDamage();
    void SetHitEmission(bool isOn);

    int _addtiveLoopIndex = 0;  // from the hit index that it is shot with to the pool's row
    Ref<Object> _start;         // shown while the pool lasts
    Ref<Object> _end;
    std::vector<Ref<ParticleEffect>> _hitLoopParticels;
    HitRow _loopRow;
};
