/*
 * Keeps a smoothed pose of its own, moves it each late frame towards where the transform stands,
 * and then writes it over the transform.
 */
#include "combat/visuals/CurveMove.h"

#include "combat/units/AIModule.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"

void CurveMove::OnLateFrame() {
    if (!_target) return;
    const Transform& transform = GetTransform();
    // The goal is read again only in the first late frame after a physics step; until then the
    // last one read stands.
    if (std::exchange(_samplesNext, false) || !_targetPos) _targetPos = transform.Position();
    const glm::vec3 way = *_targetPos - _prevPos;
    _prevPos += SafeNormalize(way) *
                std::max(_animationCurve(glm::length(way)) * Clock::DeltaTime() * _moveSpeed, 0.0f);
    // Without an earlier rotation it starts from the present one, so nothing turns in the first
    // frame.
    _prevRot = glm::slerp(_prevRot.value_or(transform.Rotation()), transform.Rotation(),
                          Clamp01(Clock::DeltaTime() * _rotSpeed));
    TakeSmoothedPose();
}

void CurveMove::TakeSmoothedPose() const {
    GetTransform().SetPosition(_prevPos);
    GetTransform().SetRotation(*_prevRot);
}

void AIModuleCurveMove::OnStarted() {
    CurveMove::OnStarted();
    if (_aiModule) _aiModule->OnTeleportEvent.Add(this, &AIModuleCurveMove::Teleport);
}

void AIModuleCurveMove::Teleport() {
    // The smoothed place is shifted, but the rotation is replaced outright.
    _prevPos += _originPos;
    _prevRot = _originRot;
    TakeSmoothedPose();
}
