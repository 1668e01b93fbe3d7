/*
 * Flies in two legs, a launch upwards and, once the top is passed, a jump above the target and a
 * launch downwards. VerticalRangeCheck runs both, fills the warning circle and bursts the shot
 * itself if no collider has done so by the lowest height or the longest time.
 */
#include "combat/projectiles/VerticalProjectile.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"

namespace {

constexpr float DeepestFall = 20;

}  // namespace

void VerticalProjectile::ShootEvent() {
    // The burst waits at the target, wherever the shot ends.
    if (_explosionPoint) {
        // Taken off the shot, or it would travel along; DisableEvent puts it back for the next
        // use.
        _explosionPoint->SetParent(GetObject().Parent());
        _explosionPoint->GetTransform().SetPosition({_targetPosition.x, 0.01f, _targetPosition.z});
    }
    Launch({0, _speed, 0});
    StartRoutine(VerticalRangeCheck());
}

float VerticalProjectile::WarnOfLanding(float top, float bottom) {
    constexpr LayerMask floors = Consts::Layer::LayerMaskGround | 1 << Consts::Layer::ProjectileOnlyCollider;
    const auto ground =
        Physics::Raycast({_targetPosition.x, top, _targetPosition.z}, {0, -1, 0}, top - bottom, floors);
    if (!ground) return 0;
    ShowCircleIndicator({_targetPosition, GetTransform().Rotation()});
    // Climb plus fall less the blast radius: a top of 5 over ground at 0, radius 1 and speed 10
    // give (5 + 5 - 1) / 10 = 0.9 seconds. Zero means that no circle is filled.
    return _speed > 0 ? (top + (top - ground->point.y) - _attackRadius) / _speed : 0;
}

Routine VerticalProjectile::VerticalRangeCheck() {
    const float top = _shootPosition.y + _maxHight;
    const float bottom = _shootPosition.y - DeepestFall;
    const float moveTime = WarnOfLanding(top, bottom);
    const float mostTime = MostFlightTime(2 * _maxHight + DeepestFall);
    bool rising = true;
    for (float time = 0; time < mostTime && GetTransform().Position().y > bottom;) {
        co_await PhysicsStep();
        // A collider has already burst it, so the Hit after the loop must not follow.
        if (_isHit) co_return;
        time += UnitFixedDeltaTime();
        if (moveTime > 0) _indicators.SetPrograss(time / moveTime);
        const float height = GetTransform().Position().y;
        // Only the first step at or above the top gets past here.
        if (!rising || height < top) continue;

        rising = false;
        // Hidden meanwhile, its trail doesn't reach across the sky.
        MainParticleActive(false);
        GetTransform().SetPosition({_targetPosition.x, height, _targetPosition.z});
        MainParticleActive(true);
        Launch({0, -_speed, 0});
    }
    Hit();
}

void VerticalProjectile::OnTriggerEntered(Collider& other) {
    if (IsShotWall(other) || IsOnLayer(other, Consts::Layer::Ground)) Hit();
}

void VerticalProjectile::PreHitEvent() {
    _indicators.StopAll();
    ProjectileTrigger::PreHitEvent();
}

void VerticalProjectile::DisableEvent() {
    ProjectileTrigger::DisableEvent();
    if (_explosionPoint) _explosionPoint->SetParent(&GetObject());
}
