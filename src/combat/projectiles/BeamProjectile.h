#pragma once

#include "combat/projectiles/ProjectileBase.h"
#include "engine/animation/Curve.h"

#include <vector>

class Renderer;

// A standing beam. It charges, strikes once with its own row, holds, and then sweeps along the ground, where
// the next row strikes at an even beat and a crack opens.
class BeamProjectile final : public ProjectileBase {
public:
    FIELDS(BeamProjectile, _obj, _hitPoint, _startPos, _endPos, _startDuration, _waitDuration,
           _activeDuration, _maskDuration, _mats, _maskStartUV, _maskEndUV, _lerpCurve)
    OPTIONAL_FIELDS(BeamProjectile, _crack)

private:
    void ShootEvent() override;
    void DisableEvent() override { Show({_obj, _crack}, false); }

    Routine BeamAttack();
    Routine CrackMove();
    void StrikeAtHitPoint(HitRow hit) const;
    void UpdateMaterial(float value) const;

    Ref<Object> _obj;       // the part that sweeps
    Ref<Object> _hitPoint;  // where all strikes land
    glm::vec3 _startPos{0}, _endPos{0};
    float _startDuration = 0.5f;
    float _waitDuration = 0.2f;
    float _activeDuration = 2;

    // The crack opens as its picture slides: scale and offset, from start to end.
    Ref<Object> _crack;
    std::vector<Ref<Renderer>> _mats;
    float _maskDuration = 2;
    glm::vec4 _maskStartUV{1, 1, 0, 0}, _maskEndUV{1, 1, 0, 0};
    Curve _lerpCurve = Curve::Linear();
};
