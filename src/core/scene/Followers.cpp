/*
 * Late-frame corrections of an object's place, turn and size, and a steady spin. The first ones
 * write anew each late frame, so what a parent or an animation did before is overridden or scaled.
 */
#include "core/scene/Followers.h"

namespace {

void StandBesideParent(Transform& transform, glm::vec3 distance) {
    if (const Transform* parent = transform.Parent()) transform.SetPosition(parent->Position() + distance);
}

}  // namespace

void PositionSorter::OnLateFrame() { StandBesideParent(GetTransform(), _originPos); }

void TransformSorter::OnEnabled() {
    _rotation = Euler(_holdRotation);
    GetTransform().SetRotation(_rotation);
}

void TransformSorter::OnLateFrame() {
    StandBesideParent(GetTransform(), _originPos);
    GetTransform().SetRotation(_rotation);
}

void UnitScaler::SetScale(glm::vec3 scale) {
    _scale = scale;
    // Switched off for zero, or the late frame would shrink the object to nothing.
    SetEnabled(scale != glm::vec3(0));
}

void UnitScaler::OnLateFrame() { GetTransform().SetLocalScale(_scale); }

void UnitScalerAnimationSink::OnLateFrame() {
    // Clearing the flag keeps a frame without a physics step from multiplying its own result: a
    // factor of 2 would turn 1 into 2, then 4. Only x counts, for all axes.
    if (std::exchange(_isFixed, false)) GetTransform().SetLocalScale(GetTransform().LocalScale() * _scale.x);
}

void RotationObject::OnStarted() { _angle = GetTransform().EulerAngles(); }

void RotationObject::OnFrame() {
    _angle += _addEuler * Clock::DeltaTime();
    GetTransform().SetEulerAngles(_angle);
}
