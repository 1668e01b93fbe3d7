/*
 * Plays a beam as one timed sequence: a charge, a single strike, a pause and a sweep with repeated
 * strikes. ShootEvent puts the sweeping part at its start and launches BeamAttack, which in turn
 * launches CrackMove beside the sweep, so the crack keeps its own duration.
 */
#include "combat/projectiles/BeamProjectile.h"

#include "engine/base/Numbers.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "tables/battle/Skill_Hit_Table.h"

void BeamProjectile::ShootEvent() {
    _obj->GetTransform().SetLocalPosition(_startPos);
    Show(_obj, true);
    StartRoutine(BeamAttack());
}

void BeamProjectile::StrikeAtHitPoint(HitRow hit) const {
    StrikeWithOwnSound(hit, {_hitPoint->GetTransform().Position(), GetTransform().Rotation()});
}

Routine BeamProjectile::BeamAttack() {
    co_await OverUnitTime(_startDuration, {});
    StrikeAtHitPoint(CarriedRow());
    co_await OverUnitTime(_waitDuration, {});

    StartRoutine(CrackMove());
    const HitRow sweep = RowAt(_hitIndex + 1);
    // Without a next row the beam still sweeps, but strikes nothing on the way.
    const int count = sweep.row ? sweep.row->projectile_loop_count : 0;
    int struck = 0;
    co_await OverUnitTime(_activeDuration, [&](float share) {
        _obj->GetTransform().SetLocalPosition(glm::mix(_startPos, _endPos, share));
        // Strikes follow the share of the sweep, not the frames. With a count of 8, a share of 0.3
        // makes two strikes due, and a long frame makes up for those it skipped.
        for (const int due = SaturatingCast(share * static_cast<float>(count)); struck < due; ++struck)
            StrikeAtHitPoint(sweep);
    });
    co_await Disable(2);
}

Routine BeamProjectile::CrackMove() {
    // Sets the starting picture before the crack is shown, so that the end of an earlier run can't
    // flash up.
    UpdateMaterial(0);
    Show(_crack, true);
    co_await OverUnitTime(_maskDuration, [this](float share) { UpdateMaterial(share); });
}

void BeamProjectile::UpdateMaterial(float value) const {
    // Clamped, so a curve that overshoots can't slide the picture past either end.
    const glm::vec4 area = glm::mix(_maskStartUV, _maskEndUV, Clamp01(_lerpCurve(value)));
    MaterialValues values;
    values.SetPictureArea("_BaseMap", {area.x, area.y}, {area.z, area.w});
    for (const Ref<Renderer>& renderer : _mats) renderer->SetOverrides(values);
}
