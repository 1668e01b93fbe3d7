#pragma once

#include "combat/projectiles/ProjectileBase.h"

#include <vector>

class DecalProjector;

// A zone painted on the ground. It fades in, strikes everybody in it as often as its hit row says, fades out,
// and then lets its shooter out of the pose that he holds meanwhile. It always strikes as the skill's first
// hit.
class AreaProjectile : public ProjectileBase {
public:
    FIELDS(AreaProjectile, _fadeTime, _decalProjector)

protected:
    void PreShootEvent() override;
    void ShootEvent() override { StartRoutine(Active()); }

    virtual std::vector<Collider*> CollidersInReach() const;
    virtual void LastStrikeEvent() {}

    Ref<DecalProjector> _decalProjector;

private:
    Routine Active();
    void CheckHit();
    void DiableProjectile();

    float _fadeTime = 1;  // to appear; it goes five times as fast
};

// The zone of the totem ghost, with a circle somewhere in it where one is safe.
class JangseunggwiActiveDDProjectile final : public AreaProjectile {
public:
    FIELDS(JangseunggwiActiveDDProjectile, _safeObj, _safeParticles)

private:
    void PreShootEvent() override;
    std::vector<Collider*> CollidersInReach() const override;
    void LastStrikeEvent() override { LoopSafeParticles(false); }

    void LoopSafeParticles(bool loop);

    Ref<Object> _safeObj;
    std::vector<Ref<ParticleEffect>> _safeParticles;
};
