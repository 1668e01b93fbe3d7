/*
 * Copies a camera's lens settings onto its stack once, at the start, and separately fits a flat
 * camera to its background whenever that component is enabled.
 */
#include "combat/visuals/CameraParts.h"

#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"

void CombatCameraController::OnStarted() {
    for (const Ref<Camera>& above : _camera->stack) {
        if (!above) continue;
        above->orthographic = _camera->orthographic;
        above->fieldOfView = _camera->fieldOfView;
        above->orthographicSize = _camera->orthographicSize;
        above->nearPlane = _camera->nearPlane;
        above->farPlane = _camera->farPlane;
    }
}

void Animation2DController::OnEnabled() {
    const float aspect = _camera->Aspect();
    // The orthographic size is half the view's height, so a background 20 wide at aspect 2 gives
    // 5.
    if (_backGround->sprite && aspect > baseRatio)
        _camera->orthographicSize = _backGround->Size().x / (2 * aspect);
}
