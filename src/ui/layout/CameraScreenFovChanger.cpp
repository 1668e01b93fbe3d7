/*
 * Scales the field of view found at initialisation by the design's aspect over the camera's, then
 * clamps it.
 */
#include "ui/layout/CameraScreenFovChanger.h"

#include <algorithm>

void CameraScreenFovChanger::Initialize() {
    if (!_camera) _camera = Get<Camera>();
    if (_camera) _defaultFov = _camera->fieldOfView;
}

float CameraScreenFovChanger::WantedFov() const {
    // A default of 60 at 16:9 becomes 80 at 4:3, and about 53 at 2:1.
    return _defaultFov * _defaultAspect.x / _defaultAspect.y / _camera->Aspect();
}

void CameraScreenFovChanger::UpdateFov() {
    if (_camera) _camera->fieldOfView = std::clamp(WantedFov(), _minFov, _maxFov);
}

void CameraScreenFovChanger::SetCurrentMin() {
    Initialize();
    if (_camera) _minFov = WantedFov();
}
void CameraScreenFovChanger::SetCurrentMax() {
    Initialize();
    if (_camera) _maxFov = WantedFov();
}
