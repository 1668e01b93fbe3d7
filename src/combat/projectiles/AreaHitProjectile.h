#pragma once

#include "combat/projectiles/ArrowCustomParticle.h"
#include "combat/projectiles/ProjectileBase.h"
#include "core/pools/ObjectPool.h"

#include <vector>

class SphereCollider;

// A zone that marks the enemies in it. Each blow that a marked one takes, from anybody, brings an arrow of
// the zone's own after it. The arrows' hits don't count as such blows.
class AreaHitProjectile : public ProjectileBase {
public:
    // Strikes a unit, if it is still marked.
    void DamageActive(AIModule& unit);
    void DisposeArrow(ArrowCustomParticleSimple& arrow);

    void OnTriggerEntered(Collider& other) override;
    void OnTriggerLeft(Collider& other) override;

    FIELDS(AreaHitProjectile, _duration, _collider)
    OPTIONAL_FIELDS(AreaHitProjectile, _origin, _startParticle, _endParticle)

protected:
    void InitEvent() override;
    void ShootEvent() override;
    void DisableEvent() override;

    virtual void DuringEndEvent() {}
    virtual void OnHit(AIModule& unit);

private:
    Routine Wait();
    void StopMarking();
    std::vector<Found>::iterator MarkOf(const AIModule* unit);

    Ref<ArrowCustomParticleSimple> _origin;  // its arrow; a kind that answers blows otherwise needs none
    Ref<Object> _startParticle, _endParticle;
    float _duration = 10;
    Ref<SphereCollider> _collider;

    ObjectPool<ArrowCustomParticleSimple> _arrowPool;
    std::vector<Found> _caches;
    bool _active = false;
};
