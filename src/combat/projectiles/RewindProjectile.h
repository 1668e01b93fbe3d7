#pragma once

#include "combat/projectiles/ContinueProjectile.h"

class Body;

// A boomerang: it flies to its target and back, over and over, for as long as it strikes.
class RewindProjectile final : public ContinueProjectile {
public:
    void UpdateSimulationSpeed(float timeScale) override;

    FIELDS(RewindProjectile, _rigidbody)
    OPTIONAL_FIELDS(RewindProjectile, _mainParticle, _endParticle)

private:
    void ShootEvent() override;
    void DisableEvent() override;

    // Starts the next leg of its way.
    void AddForce();
    Routine HorizontalRangeCheck();

    Ref<Object> _mainParticle, _endParticle;
    Ref<Body> _rigidbody;

    bool _isRewind = false;  // the next leg leads back
    glm::vec3 _target{0};    // what this leg is measured from
    glm::vec3 _dir{0};       // its velocity on the way out
    glm::vec3 _legDir{0};    // and on this leg, both in the shooter's time
};
