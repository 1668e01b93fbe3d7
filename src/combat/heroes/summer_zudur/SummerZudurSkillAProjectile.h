#pragma once

#include "combat/heroes/kit/WallLayers.h"
#include "combat/projectiles/ProjectileBase.h"

class Animator;
class Body;

// The duck that Zudur throws, as far as she has charged the throw. It drops at a wall, lands at her height,
// blows bubbles for a while, and dives. Its animator hears of that through "Ground" and "End".
class SummerZudurSkillAProjectile final : public ProjectileBase {
public:
    FIELDS(SummerZudurSkillAProjectile, _rigidbody, _anim, _bubbleSpawnPos, _attackDuring, _attackTerm,
           _fowardSpeed, _checkLayer)
    OPTIONAL_FIELDS(SummerZudurSkillAProjectile, _attackEffect, _diveEffect, _trailEffect, _landEffect)

private:
    void ShootEvent() override;
    Routine GravityCo(glm::vec3 velocity, float floor);
    Routine Fall(glm::vec3 velocity, float floor);
    Routine BlowBubbles();

    Ref<Body> _rigidbody;
    Ref<Animator> _anim;
    Ref<Object> _bubbleSpawnPos;
    float _attackDuring = 3;
    float _attackTerm = 0.4f;  // between two volleys
    float _fowardSpeed = 7;    // at full charge
    WallLayers _checkLayer;
    Ref<ParticleEffect> _attackEffect;
    Ref<Object> _diveEffect, _trailEffect, _landEffect;
};
