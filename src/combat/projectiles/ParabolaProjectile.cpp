/*
 * Ends lobbed shots on a collision or at the end of their flight, whichever calls Hit first. The
 * area variant takes over HitEndEvent: it strikes once with the carried row, then keeps striking
 * from LoopDamage with _loopRow.
 */
#include "combat/projectiles/ParabolaProjectile.h"

#include "core/scene/SceneHelpers.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/base/Random.h"
#include "engine/physics/Collider.h"
#include "tables/battle/Skill_Hit_Table.h"

void ParabolaProjectile::OnTriggerEntered(Collider& other) {
    if (IsOnLayer(other, Consts::Layer::Ground) || (!_groundOnly && IsEnemyBody(other))) Hit();
}

void RandomParabolaProjectile::PreShootEvent() {
    const glm::vec2 miss = Random::InsideUnitCircle();
    // Shoot has set the target by now, so the flight is planned to the shifted point.
    _targetPosition += glm::vec3(miss.y, 0, miss.x);
    PlanFlight(SafeNormalize(ExtensionMethod::Vector2(_targetPosition - _shootPosition)), 1);
}

void ParabolaAreaProjectile::SetHitTableData(int hitIndex) {
    ParabolaProjectile::SetHitTableData(hitIndex);
    // Hit index 2 with _addtiveLoopIndex 1 takes row 3; if there is no such row, LoopDamage skips
    // its strikes.
    _loopRow = RowAt(hitIndex + _addtiveLoopIndex);
}

void ParabolaAreaProjectile::PreShootEvent() {
    ParabolaProjectile::PreShootEvent();
    SetHitEmission(false);
}

void ParabolaAreaProjectile::HitEndEvent() {
    Strike(CarriedRow(), Here());
    StartRoutine(LoopDamage());
}

Routine ParabolaAreaProjectile::LoopDamage() {
    SetHitEmission(true);
    Show(_start, true);
    if (_loopRow.row) {
        const Series ticks{.count = _loopRow.row->projectile_loop_count,
                           .interval = _loopRow.row->projectile_loop_time,
                           .waitsFirst = true,
                           .pace = Series::Pace::CatchesUp};
        co_await Repeat(ticks, [this](int) { Strike(_loopRow, Here()); });
    }
    // The delay runs in a routine of its own, so _end is shown while it lasts.
    ForceDisable(1);
    SetHitEmission(false);
    Show(_start, false);
    Show(_end, true);
}

void ParabolaAreaProjectile::SetHitEmission(bool isOn) {
    for (const Ref<ParticleEffect>& effect : _hitLoopParticels) effect->SetEmission(isOn);
}

void ParabolaAreaProjectile::DisableEvent() {
    ParabolaProjectile::DisableEvent();
    Show({_start, _end}, false);
}
