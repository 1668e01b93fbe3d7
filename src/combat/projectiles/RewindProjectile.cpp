#include "combat/projectiles/RewindProjectile.h"

#include "engine/physics/Body.h"

void RewindProjectile::ShootEvent() {
    _running = true;
    _isRewind = false;
    // The target counts at the shooter's feet, and no leg may sink towards them.
    _targetPosition.y = _shootPosition.y;
    _dir = SafeNormalize(_targetPosition - _shootPosition) * _speed;
    Show(_endParticle, false);
    AddForce();
    StartRoutine(HorizontalRangeCheck());
    StartRoutine(ContinueHit());
}

void RewindProjectile::AddForce() {
    _target = _isRewind ? _targetPosition : _shootPosition;
    GetTransform().SetRotation(ShooterRotation());
    _rigidbody->SetKinematic(false);
    _legDir = _isRewind ? -_dir : _dir;
    _rigidbody->SetVelocity(_legDir * UnitTimeScale());
    _isRewind = !_isRewind;
}

// Its speed may change on the way, as at either end of the time stop, but not with its thrower's hit lag.
void RewindProjectile::UpdateSimulationSpeed(float timeScale) {
    ContinueProjectile::UpdateSimulationSpeed(timeScale);
    _rigidbody->SetVelocity(_legDir * UnitTimeScale());
}

Routine RewindProjectile::HorizontalRangeCheck() {
    Show(_mainParticle, true);
    for (;;) {
        co_await PhysicsStep();
        // Only what lies ahead counts: a leg may begin further than the range before its starting mark.
        const glm::vec3 way = GetTransform().Position() - _target;
        if (glm::dot(way, _rigidbody->Velocity()) > 0 && glm::dot(way, way) >= _realRange) AddForce();
    }
}

void RewindProjectile::DisableEvent() {
    ContinueProjectile::DisableEvent();
    Show(_mainParticle, false);
    Show(_endParticle, true);
}
