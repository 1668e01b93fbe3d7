#pragma once

#include "combat/projectiles/HorizontalProjectile.h"
#include "engine/animation/Curve.h"

// A homing shot. It picks the nearest enemy in its range when it is shot and steers towards him until it is
// near enough to burst. Without an enemy there is no shot.
class GuidedLerpProjectile : public HorizontalProjectile {
public:
    FIELDS(GuidedLerpProjectile, _speedCurve, _rotationCurve)

protected:
    void ShootEvent() override;

    AIModule* NearestEnemy() const;
    Routine GuidedLerp(Ref<AIModule> target);

private:
    // Says whether it flies on.
    bool Steer(glm::vec3 targetPoint, float time);

    // Over the seconds since the shot: the share of its speed, and of the missing turn that it makes in a
    // step.
    Curve _speedCurve = Curve::Constant(1);
    Curve _rotationCurve = Curve::Constant(1);
};
