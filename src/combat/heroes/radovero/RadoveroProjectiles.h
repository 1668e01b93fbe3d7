#pragma once

#include "combat/projectiles/ProjectileBase.h"

class Animator;

// A shot of Radovero's that stays where it is while an animation moves its parts, which strike in quick ticks
// for as long as that plays.
class RadoveroDotProjectile : public ProjectileBase {
public:
    OPTIONAL_FIELDS(RadoveroDotProjectile, _damageTurm, _particleAnim)

protected:
    virtual Routine DotDamage(float interval) = 0;
    bool IsEffectPlaying() const;
    // Strikes with one of the step's rows where the part is now.
    void Tick(int hitIndex, const Object* part) const;

private:
    void ShootEvent() override { StartRoutine(TickAndEnd()); }
    Routine TickAndEnd();

    float _damageTurm = 0.05f;
    Ref<Animator> _particleAnim;
};

// The sun of Yang: one part, the third hit row. It never ticks less often than fits into `_during`.
class RadoveroActiveAProjectile final : public RadoveroDotProjectile {
public:
    OPTIONAL_FIELDS(RadoveroActiveAProjectile, _effectTran, _during)

private:
    Routine DotDamage(float interval) override;

    Ref<Object> _effectTran;
    float _during = 0.6f;
};

// The moons of Yin: several parts, the second hit row.
class RadoveroActiveCProjectile final : public RadoveroDotProjectile {
public:
    OPTIONAL_FIELDS(RadoveroActiveCProjectile, _effectTran)

private:
    Routine DotDamage(float interval) override;

    std::vector<Ref<Object>> _effectTran;
};

// His special: a circle that ticks with the second hit row, whose first two numbers say for how long and how
// often, and then bursts with the third.
class RadoveroSpecialProjectile final : public ProjectileBase {
public:
    OPTIONAL_FIELDS(RadoveroSpecialProjectile, _startParticle, _explosionParticle)

private:
    void ShootEvent() override { StartRoutine(SkillProgressCo()); }
    Routine SkillProgressCo();

    std::vector<Ref<ParticleEffect>> _startParticle, _explosionParticle;
};
