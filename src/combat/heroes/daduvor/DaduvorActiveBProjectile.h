#pragma once

#include "combat/projectiles/HorizontalProjectile.h"

// A straight shot that opens into a black hole where it stops. That strikes as often as its hit row says, and
// then bursts with a later row.
class DaduvorActiveBProjectile final : public HorizontalProjectile {
public:
    // It makes no sound yet, and strikes nobody.
    void Hit() override;

    FIELDS(DaduvorActiveBProjectile, _explosionHitIndex)
    OPTIONAL_FIELDS(DaduvorActiveBProjectile, _end)

private:
    void PreHitEvent() override { ProjectileTrigger::PreHitEvent(); }
    void HitEndEvent() override { StartRoutine(BlackHole()); }
    void DistanceEvent(float distance, float max) override;
    Routine EndAlpha() override;
    void DisableEvent() override;
    Routine BlackHole();

    Ref<Object> _end;            // the burst
    int _explosionHitIndex = 0;  // rows between its own and that of the burst
    float _localTime = 0;        // the share of its squared range that it has flown; its fade takes as long
};
