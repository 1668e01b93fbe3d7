#pragma once

#include "combat/projectiles/ProjectileBase.h"

// Strikes where it is put, at once.
class StaticProjectile : public ProjectileBase {
protected:
    void ShootEvent() override { HitEndEvent(); }
    void HitEndEvent() override;
};

// Strikes where it is put after a wait, which stands still during its shooter's hit lag.
class WaitProjectile final : public StaticProjectile {
public:
    FIELDS(WaitProjectile, _waitTime)
    OPTIONAL_FIELDS(WaitProjectile, _particle)

private:
    void ShootEvent() override;
    Routine Wait();

    Ref<Object> _particle;  // shown with the strike
    float _waitTime = 0.3f;
};

// Strikes where it is put, each time its own animation says so. Without such a cue its owner has to end it.
class AnimationProjectile final : public StaticProjectile {
public:
    void CustomEvent1() override { HitEndEvent(); }

private:
    void ShootEvent() override {}
};

// Only shows its particles, until its owner or its template ends it.
class ParticleVelocityProjectile final : public ProjectileBase {};
