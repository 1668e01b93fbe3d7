#include "engine/render/VirtualCamera.h"

#include "engine/base/Clock.h"
#include "engine/object/Object.h"
#include "engine/render/Camera.h"

#include <algorithm>
#include <cmath>

void VirtualCamera::Track(glm::vec3 point) {
    if (!std::exchange(_isTracking, true)) _tracked = point;
    // After the damping's time a hundredth of the way is left. Slow motion doesn't slow the camera, or a hero
    // who keeps his own speed would run out of the picture; a pause holds it.
    constexpr float RestOfTheWay = 0.01f;
    const float seconds =
        Clock::DeltaTime() > 0 ? std::max(Clock::DeltaTime(), Clock::UnscaledDeltaTime()) : 0;
    glm::vec3 way = GetTransform().InverseTransformDirection(point - _tracked);
    for (int axis = 0; axis < 3; ++axis)
        if (damping[axis] > 0) way[axis] *= 1 - std::pow(RestOfTheWay, seconds / damping[axis]);
    _tracked += GetTransform().TransformDirection(way);
}

void VirtualCamera::OnLateFrame() {
    Transform& rig = GetTransform();
    if (_follow) {
        Track(_follow->GetTransform().Position() + offset);
        rig.SetPosition(_tracked - rig.Forward() * distance);
    }
    auto* correction = Get<CameraCorrection>();
    const glm::vec3 position = rig.Position() + (correction ? correction->GetOffset() : glm::vec3(0));
    Camera* camera = Camera::Main();
    if (!camera) return;
    camera->fieldOfView = fieldOfView;
    camera->GetTransform().SetPosition(position);
    camera->GetTransform().SetRotation(rig.Rotation());
}
