/*
 * Lets a shot stop once and then strike on from that place. Hit closes the flight and starts
 * BlackHole, which repeats the carried row and ends with the burst. DistanceEvent feeds _localTime
 * during the flight, and EndAlpha uses it up as seconds afterwards.
 */
#include "combat/heroes/daduvor/DaduvorActiveBProjectile.h"

#include "tables/battle/SkillHitRows.h"

void DaduvorActiveBProjectile::Hit() {
    if (_isHit) return;
    PreHitEvent();
    _isHit = true;
    HitEndEvent();
}

void DaduvorActiveBProjectile::DistanceEvent(float distance, float max) {
    if (!_isHit) _localTime = distance < max ? distance / max : 1;
}

Routine DaduvorActiveBProjectile::BlackHole() {
    PlayAttackSound();
    if (_useAfterAlpha) StartRoutine(EndAlpha());
    co_await Repeat({.count = _skillHitTableData->projectile_loop_count,
                     .interval = _skillHitTableData->projectile_loop_time,
                     .waitsFirst = true,
                     .pace = Series::Pace::CatchesUp},
                    [this](int) { Strike(CarriedRow(), Here()); });
    ExplosionPointActive(false);
    co_await UnitSeconds(0.2f);
    PlayCustomSound();
    Show(_end, true);
    // With a _hitIndex of 0 and an _explosionHitIndex of 1 the burst uses row 2.
    Strike(RowAt(_hitIndex + 1 + _explosionHitIndex), Here());
    co_await Disable(2);
}

Routine DaduvorActiveBProjectile::EndAlpha() {
    while (_localTime > 0) {
        co_await PhysicsStep();
        _localTime -= UnitFixedDeltaTime();
        // A shot stopped at a share of 0.25 fades for 0.25 seconds, from about 0.75 up to 1.
        UpdateAfterAlpha(_isHit ? 1 - _localTime : _localTime);
    }
}

void DaduvorActiveBProjectile::DisableEvent() {
    HorizontalProjectile::DisableEvent();
    Show(_end, false);
}
