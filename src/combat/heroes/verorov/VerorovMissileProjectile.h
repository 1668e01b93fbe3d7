#pragma once

#include "combat/projectiles/ProjectileBase.h"

// A missile of the attack drone. It rises for a second, and then comes down from high above on a spot near
// the drone's target, which it follows. Without a target it lands ahead of the hero that the drone follows.
class VerorovMissileProjectile final : public ProjectileBase {
public:
    void Shoot(const std::string& key, const ProjectileLaunch& launch) override;
    // Its sound is that of the launch.
    void Hit() override;

    OPTIONAL_FIELDS(VerorovMissileProjectile, _missileObject, _launchParticleSystems, _missileParticleSystems,
                    _explosionParticleSystems, _bigExplosionParticleSystems)

private:
    void ShootEvent() override;
    void HitEndEvent() override;
    void DisableEvent() override;
    Routine LaunchRoutine();
    void Fall(float share);

    Ref<Object> _missileObject;  // the body, with its tail along its forward direction
    std::vector<Ref<ParticleEffect>> _launchParticleSystems, _missileParticleSystems;
    std::vector<Ref<ParticleEffect>> _explosionParticleSystems, _bigExplosionParticleSystems;

    Ref<AIModule> _target;
    glm::vec3 _offset{0};
    bool _isBig = false;  // the last one of the salvo of her active B
};
