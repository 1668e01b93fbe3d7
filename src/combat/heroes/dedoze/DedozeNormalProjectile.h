#pragma once

#include "combat/projectiles/GuidedLerpProjectile.h"

// One of Dedoze's seeds. It sets off the way that she has turned it, homes in on the target that she has
// given it, and flies through everybody else. Without a target there is no shot.
class DedozeNormalProjectile final : public GuidedLerpProjectile {
public:
    void SetTarget(AIModule* target);
    void OnTriggerEntered(Collider& other) override;

private:
    void ShootEvent() override;
    void AddForce() override { Launch(GetTransform().Forward() * _speed); }
    void PreHitEvent() override;
    void DisableEvent() override;

    Ref<AIModule> _target;
};
