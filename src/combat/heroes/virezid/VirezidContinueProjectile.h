#pragma once

#include "combat/projectiles/ContinueProjectile.h"

class DecalProjector;

// Virezid's seven cuts, each with the next hit row, over a mark on the ground. She is told when they begin
// and end, and rides the pivot meanwhile.
class VirezidContinueProjectile final : public ContinueProjectile {
public:
    FIELDS(VirezidContinueProjectile, _indicator, _startIndicatorFade, _waitIndicatorTime, _pivot)

private:
    void ShootEvent() override;
    Routine ContinueHit() override;
    void PreDisableEvent() override;
    void CheckHit(int index) override;

    Routine ShowMark();

    Ref<DecalProjector> _indicator;
    float _startIndicatorFade = 0;  // seconds in which the mark comes, and in which it goes
    float _waitIndicatorTime = 0;   // and those between
    Ref<Object> _pivot;
};
