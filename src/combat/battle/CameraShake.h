#pragma once

#include "core/consts/Combat.h"
#include "engine/render/VirtualCamera.h"

// Shakes the virtual camera that it stands beside. The shake dies down in the heroes' time.
class CameraShake final : public Component, public CameraCorrection {
public:
    void Shake(Consts::CAMERA_EFFECT kind, float power, float time);
    void Stop();
    glm::vec3 GetOffset() override;

private:
    Routine DieDown(glm::vec3 range, float time);

    glm::vec3 _realRange{0};
    RoutineSlot _shake;
};

// Where hits ask for a shake. In a battle without a camera that shakes, it does nothing.
class CameraShakeCommander {
public:
    void Initialize(const VirtualCamera& camera);
    void CameraShakeStart(Consts::CAMERA_EFFECT kind, float power, float time);
    void CameraShakeStop();

private:
    Ref<CameraShake> _cameraShake;
};
