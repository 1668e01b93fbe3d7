#pragma once

#include "combat/projectiles/ProjectileTrigger.h"

#include <vector>

// What arrows and lobbed bombs share: a throw whose flight time is fixed beforehand, with a gravity of its
// own that brings it down to the ground by then. A skill without a target throws as its hit row says; one
// that aims at a point throws just that far, and flies the shorter the nearer that is. Its sphere keeps the
// template's radius.
class ThrownProjectile : public ProjectileTrigger {
public:
    void OnPhysicsStep() override;

    FIELDS(ThrownProjectile, _mainModuleParticles)

protected:
    void PreShootEvent() override;
    void ShootEvent() override;
    void PreHitEvent() override;

    virtual void FlightStep() {}
    virtual void FlightEnd() = 0;

    // `direction` is level; `slack` is how far beyond its range it counts on getting.
    void PlanFlight(glm::vec3 direction, float slack);
    void Land();
    // The body of an enemy; hit links don't count.
    bool IsEnemyBody(const Collider& other) const;

private:
    std::vector<Ref<ParticleEffect>> _mainModuleParticles;  // their particles live as long as it flies

    glm::vec3 _force{0};
    float _acceleration = 0;  // upwards
    float _resultTime = 0;
    float _localTime = 0;
    bool _isShoot = false;
};
