#pragma once

#include "combat/projectiles/ProjectileBase.h"
#include "engine/animation/Curve.h"

// A rock that plunges onto the target point and strikes there.
class MeteorProjectile final : public ProjectileBase {
public:
    FIELDS(MeteorProjectile, _meteor, _meteorObjectStartPoint, _meteorObjectEndPoint, _distanceCurve,
           _meteorTime)
    OPTIONAL_FIELDS(MeteorProjectile, _indicatorLoop, _indicatorEnd, _explosion)

private:
    void ShootEvent() override;
    void DisableEvent() override { Show({_explosion, _indicatorLoop, _indicatorEnd}, false); }

    void MeteroLerp(float value) const;
    Routine MoveAnimation();

    Ref<Object> _meteor;
    Ref<Object> _indicatorLoop;  // shown while it falls
    Ref<Object> _indicatorEnd, _explosion;
    glm::vec3 _meteorObjectStartPoint{0}, _meteorObjectEndPoint{0};
    Curve _distanceCurve = Curve::Linear();  // the share of its way over that of its time
    float _meteorTime = 0.3f;
};
