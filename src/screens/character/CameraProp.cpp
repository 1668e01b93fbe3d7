/*
 * Hangs an object before the main camera and takes it off again.
 */
#include "screens/character/CameraProp.h"

#include "engine/render/Camera.h"

void CameraProp::Hang() {
    SetActive(true);
    Camera* camera = Camera::Main();
    if (!camera) return;
    GetObject().SetParent(&camera->GetObject(), false);
    // Set after the parent, because these values are measured from the camera.
    GetTransform().SetLocalPosition(_localPos);
    GetTransform().SetLocalEulerAngles(_localRot);
    GetTransform().SetLocalScale(_localScale);
}

void CameraProp::Close() {
    GetObject().SetParent(nullptr);
    SetActive(false);
}
