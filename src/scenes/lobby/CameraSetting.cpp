/*
 * Copies a camera's place and lens into plain presets and back onto a camera. A live camera passes
 * through lobbyCameraSetting into CameraSetting, so both SetSetting overloads end in the same
 * copy, and ApplyTo writes the result out. Scale, FieldOfViewAxis and CharacterPos stop at the
 * lobby preset.
 */
#include "scenes/lobby/CameraSetting.h"

#include "engine/object/Transform.h"
#include "engine/render/Camera.h"

void lobbyCameraSetting::GetCameraSetting(const Camera& camera, float fieldOfViewAxis) {
    const Transform& place = camera.GetTransform();
    Position = place.Position();
    Roatation = place.EulerAngles();
    Scale = place.LocalScale();
    IsOrthographic = camera.orthographic;
    if (IsOrthographic) OrthographicSize = camera.orthographicSize;
    FieldOfView = camera.fieldOfView;
    FieldOfViewAxis = fieldOfViewAxis;
    Near = camera.nearPlane;
    Far = camera.farPlane;
}

// Leaves _rotation and _yValue as they were, so those two keep the values set by hand.
void SkinCameraSetting::SetCamera(const Camera& camera) {
    _position = camera.GetTransform().Position();
    _scale = camera.GetTransform().LocalScale();
    _fieldOfView = camera.fieldOfView;
}

void SkinCameraSetting::UpdateResultCmaPos(const Camera& camera) {
    _resultCamPos = camera.GetTransform().Position();
}

void CameraSetting::SetSetting(const Camera& camera) {
    lobbyCameraSetting preset;
    preset.GetCameraSetting(camera);
    // GetCameraSetting takes the size from orthographic cameras only. Without this line a
    // perspective camera with size 8 would be stored with the preset's default of 5.
    preset.OrthographicSize = camera.orthographicSize;
    SetSetting(preset);
}

void CameraSetting::SetSetting(const lobbyCameraSetting& preset) {
    Position = preset.Position;
    Rotation = Euler(preset.Roatation);
    IsOrthographic = preset.IsOrthographic;
    FieldOfView = preset.FieldOfView;
    OrthographicSize = preset.OrthographicSize;
    NearClipPlane = preset.Near;
    FarClipPlane = preset.Far;
}

void CameraSetting::ApplyTo(Camera& camera) const {
    camera.GetTransform().SetPosition(Position);
    camera.GetTransform().SetRotation(Rotation);
    camera.orthographic = IsOrthographic;
    camera.orthographicSize = OrthographicSize;
    camera.fieldOfView = FieldOfView;
    camera.nearPlane = NearClipPlane;
    camera.farPlane = FarClipPlane;
}
