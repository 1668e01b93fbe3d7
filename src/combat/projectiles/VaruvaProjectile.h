#pragma once

#include "combat/projectiles/GuidedLerpProjectile.h"

#include <vector>

// A homing shot that sets out in any direction and passes through everybody but its target. For a shooter
// with the stronger pack it bursts with the next hit row.
class VaruvaProjectile final : public GuidedLerpProjectile {
public:
    void SetTarget(AIModule* target);

    void Hit() override;
    void UpdateSimulationSpeed(float timeScale) override;
    void OnTriggerEntered(Collider& other) override;

    FIELDS(VaruvaProjectile, _projectileParticles, _endParticles)

private:
    void ShootEvent() override;
    void AddForce() override;
    void HitEndEvent() override;
    void DisableEvent() override;

    bool IsStronger() const;

    std::vector<Ref<Object>> _projectileParticles;
    std::vector<Ref<Object>> _endParticles;  // the usual burst, and the stronger one
    Ref<AIModule> _target;
};
