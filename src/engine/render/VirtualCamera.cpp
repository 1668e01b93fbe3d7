#include "engine/render/VirtualCamera.h"

#include "engine/base/Clock.h"
#include "engine/object/Object.h"
#include "engine/render/Camera.h"

#include <cmath>

void VirtualCamera::Track(glm::vec3 point) {
    if (!std::exchange(_isTracking, true)) _tracked = point;
    // After the damping's time a hundredth of the way is left.
    constexpr float RestOfTheWay = 0.01f;
    glm::vec3 way = GetTransform().InverseTransformDirection(point - _tracked);
    for (int axis = 0; axis < 3; ++axis)
        if (damping[axis] > 0) way[axis] *= 1 - std::pow(RestOfTheWay, Clock::DeltaTime() / damping[axis]);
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
