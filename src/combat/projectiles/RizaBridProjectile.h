#pragma once

#include "combat/projectiles/ProjectileBase.h"

// A flock of birds that pecks at the enemies whom it sweeps over, and ends in bursts at fixed points, which
// strike with the next hit row. In return mode a second flock flies back with the two rows after these.
class RizaBridProjectile final : public ProjectileBase {
public:
    // One collider of a unit has come into the range of a flock, or has left it.
    void AddAiModule(AIModule& unit, AIFindType findType);
    void RemoveAiModule(const AIModule& unit, AIFindType findType);

    FIELDS(RizaBridProjectile, _brid, _returnMode)
    OPTIONAL_FIELDS(RizaBridProjectile, _explosion, _explosionPoints, _returnBrid, _returnExplosion,
                    _returnExplosionPoints)

private:
    struct InRange {
        Found who;
        int colliders = 0;
    };

    void ShootEvent() override { StartRoutine(WaitExplosion()); }
    void DisableEvent() override;

    Routine WaitExplosion();
    // For as long as a bird lives. `turn` leads from the projectile's direction to the flock's.
    Routine Sweep(Ref<ParticleEffect> flock, HitRow hit, glm::quat turn);
    void Peck(HitRow hit, glm::quat turn) const;
    void Explode(Object* effect, const std::vector<Ref<Object>>& points, HitRow hit) const;
    InRange* EntryOf(const AIModule& unit, AIFindType findType);

    Ref<ParticleEffect> _brid;
    Ref<Object> _explosion;
    std::vector<Ref<Object>> _explosionPoints;
    bool _returnMode = false;
    Ref<ParticleEffect> _returnBrid;
    Ref<Object> _returnExplosion;
    std::vector<Ref<Object>> _returnExplosionPoints;

    std::vector<InRange> _simpleHitObjects;
};

// The trigger that flies with a flock.
class RizaBridParticleTriggerRange final : public Component {
public:
    void OnTriggerEntered(Collider& other) override;
    void OnTriggerLeft(Collider& other) override;

    OPTIONAL_FIELDS(RizaBridParticleTriggerRange, _projectile)

private:
    RizaBridProjectile& Projectile() const;

    Ref<RizaBridProjectile> _projectile;  // none: the one above it
};
