/*
 * Settles the strike point once, when it is shot, and strikes there at once or after `_waitTime`.
 * `SetUpParticle()` has to run first, because it writes the `_selectPoint` that `HitScanAttack()`
 * and `Loop()` read later. A hit row with a loop count of 2 or more hands the strikes to `Loop()`,
 * which also takes over the shutdown.
 */
#include "combat/projectiles/HitScanProjectile.h"

#include "combat/units/AIModule.h"
#include "combat/units/UnitHelpers.h"
#include "core/scene/SceneHelpers.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "tables/battle/Skill_Hit_Table.h"

namespace {

constexpr float HitScanDisplayTime = 3;

}  // namespace

void HitScanProjectile::ShootEvent() {
    SetUpParticle();
    if (_waitTime > 0)
        StartRoutine(Wait());
    else
        HitScanAttack();
}

std::optional<glm::vec3> HitScanProjectile::Ray(glm::vec3 origin, glm::vec3 way) const {
    // Without a length there is no direction to cast in; the caller then keeps the place where it
    // was shot.
    if (SafeNormalize(way) == glm::vec3(0)) return {};
    std::optional<glm::vec3> last;
    // Each enemy overwrites the one before, so the result depends on the order in which the hits
    // are listed.
    for (const PhysicsHit& hit : Physics::BoxCastAll(origin, {2 * _hitRadius, 0.1f, 0}, LookRotation(way),
                                                     way, glm::length(way), Consts::Layer::LayerMaskUnit))
        if (IsEnemy(Utils::GetAiModule(*hit.collider))) last = hit.collider->GetTransform().Position();
    return last;
}

void HitScanProjectile::SetUpParticle() {
    const glm::vec3 origin = _shooter->Position();
    const glm::vec3 way = ExtensionMethod::Vector2(_shootPosition - origin);
    _selectPoint = _shootPosition;
    if (const auto unit = Ray(origin, way)) {
        // The unit is projected onto the line, so one at the edge of the box doesn't pull the
        // strike sideways. With the unit 8 along it and a `_subtractValue` of 1.5, `_subtractMode`
        // strikes at 6.5.
        const glm::vec3 direction = SafeNormalize(way);
        _selectPoint =
            origin + direction * (glm::dot(*unit - origin, direction) - (_subtractMode ? _subtractValue : 0));
    }
    // The effect keeps its own height, while the strikes use `_selectPoint` as it is.
    GetTransform().SetPosition({_selectPoint.x, GetTransform().Position().y, _selectPoint.z});
    Show(_particle, true);
}

Routine HitScanProjectile::Wait() {
    co_await UnitSeconds(_waitTime);
    Show(_lateParticle, true);
    HitScanAttack();
}

void HitScanProjectile::HitScanAttack() {
    if (_skillHitTableData->projectile_loop_count >= 2) {
        StartRoutine(Loop());
        return;
    }
    StrikeWithOwnSound(CarriedRow(), {_selectPoint});
    ForceDisable(HitScanDisplayTime);
}

Routine HitScanProjectile::Loop() {
    co_await UnitSeconds(_loopWaitTime);
    const Series series = CarriedSeries();
    co_await Repeat(
        series, [this](int) { StrikeWithOwnSound(CarriedRow(), {_selectPoint, GetTransform().Rotation()}); });
    co_await UnitSeconds(series.interval);
    co_await Disable(HitScanDisplayTime);
}
