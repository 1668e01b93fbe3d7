/*
 * Launches like a straight shot but replaces the range check with `GuidedLerp()`, which has
 * `Steer()` turn the velocity towards one chosen enemy in each physics step. When `Steer()` gives
 * up or the time runs out, the routine stops the body, hits, and then runs a short fade.
 */
#include "combat/projectiles/GuidedLerpProjectile.h"

#include "combat/units/AIModule.h"
#include "core/scene/SceneHelpers.h"
#include "engine/base/Numbers.h"
#include "engine/physics/Body.h"

AIModule* GuidedLerpProjectile::NearestEnemy() const {
    const glm::vec3 place = GetTransform().Position();
    const std::vector<Found> enemies = EnemiesAround(place, _distance);
    const auto nearest = std::ranges::min_element(enemies, {}, [&](const Found& enemy) {
        return glm::length(ExtensionMethod::Vector2(enemy.unit->HitTargetObject().Position() - place));
    });
    return nearest == enemies.end() ? nullptr : nearest->unit.Get();
}

void GuidedLerpProjectile::ShootEvent() {
    AIModule* target = NearestEnemy();
    if (!target) return DisableNow();
    ResetFlight();
    AddForce();
    StartRoutine(GuidedLerp(target));
}

Routine GuidedLerpProjectile::GuidedLerp(Ref<AIModule> target) {
    glm::vec3 targetPoint = target->Position();
    float time = 0;
    do {
        co_await PhysicsStep();
        time += UnitFixedDeltaTime();
        // The last point is kept when the target is gone or inactive, so the shot flies on to
        // where he was.
        if (target && target->isActive()) targetPoint = target->Position();
    } while (time < MostFlightTime(_distance) && Steer(targetPoint, time));

    _rigidbody->SetVelocity(glm::vec3(0));
    Hit();
    // Counting from 1 to -0.05 at 5 a second takes about 0.21 seconds of unit time.
    for (float left = 1; left >= -0.05f; left -= 5 * UnitFixedDeltaTime()) {
        UpdateEndAlpha(left);
        co_await PhysicsStep();
    }
}

bool GuidedLerpProjectile::Steer(glm::vec3 targetPoint, float time) {
    Transform& transform = GetTransform();
    const glm::vec3 way = ExtensionMethod::Vector2(targetPoint - transform.Position());
    if (glm::length(way) <= _attackRadius) return false;
    if (UnitTimeScale() == 0) return true;

    glm::vec3 heading = SafeNormalize(_rigidbody->Velocity());
    if (heading == glm::vec3(0)) heading = transform.Forward();
    // The signed turn about the vertical. Heading along +z with the way along +x gives a cross y
    // of 1 and a dot of 0, so 90 degrees; a curve value of 0.1 then turns it by 9 in this step.
    const float missingTurn = glm::degrees(std::atan2(glm::cross(heading, way).y, glm::dot(heading, way)));
    heading = Euler({0, missingTurn * Clamp01(_rotationCurve(time)), 0}) * heading;
    _rigidbody->SetVelocity(heading * _speed * _speedCurve(time) * UnitTimeScale());

    // Having to turn right round, it has passed over its target.
    const glm::quat rotation = LookRotation(heading);
    // The dot is the cosine of half the angle between the rotations, so under 0.02 means a turn of
    // more than about 177 degrees. The first second is exempt, so that a shot launched facing away
    // can still come round.
    if (time >= 1 && std::abs(glm::dot(rotation, transform.Rotation())) < 0.02f) return false;
    transform.SetRotation(rotation);
    return true;
}
