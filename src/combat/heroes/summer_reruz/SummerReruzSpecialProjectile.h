#pragma once

#include "combat/heroes/kit/WallLayers.h"
#include "combat/projectiles/ProjectileBase.h"

class Body;

// Reruz's wave. It rolls ahead, up to a wall at most, and strikes several times a second. Then it shrinks,
// bursts, and sharks leap out of it. All its hits have the volume of the special's second hit row.
class SummerReruzSpecialProjectile final : public ProjectileBase {
public:
    FIELDS(SummerReruzSpecialProjectile, _checkLayer, _wallDetectionRange, _during, _damageDuring, _secHit,
           _shrinkParticleSpawnTime, _explosionParticleSpawnTime, _sharkParticleSpawnTime)
    OPTIONAL_FIELDS(SummerReruzSpecialProjectile, _rigidbody, _sharkAttackPosArr, _shrinkParticle,
                    _explosionParticle, _sharkParticle)

private:
    void ShootEvent() override;
    // It doesn't start behind a wall.
    void PositionCheck();
    bool CheckWall() const;
    Routine SkillStart();
    // Plays what has become due between two moments of its life.
    void SpawnParticle(float before, float time);
    void StrikeAt(const Transform& place, int hitIndex) const;
    void StopBody() const;

    Ref<Body> _rigidbody;
    WallLayers _checkLayer;
    float _wallDetectionRange = 1;
    float _during = 4;
    float _damageDuring = 2.5f;  // the part of that in which it strikes again and again
    float _secHit = 6;           // so many times a second
    std::vector<Ref<Object>> _sharkAttackPosArr;
    Ref<Object> _shrinkParticle, _explosionParticle, _sharkParticle;
    float _shrinkParticleSpawnTime = 2.5f, _explosionParticleSpawnTime = 3, _sharkParticleSpawnTime = 3.9f;
};
