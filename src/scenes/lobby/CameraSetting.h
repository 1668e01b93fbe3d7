#pragma once

#include "engine/animation/Curve.h"
#include "engine/base/Fields.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

// Where a camera stands and how it sees, for the views of heroes and the lobby. The margins are what it looks
// at beside the pivot when it is zoomed in and out.
struct CameraSetting {
    glm::vec3 Position{0};
    glm::quat Rotation{1, 0, 0, 0};
    glm::vec3 MaxZoomPivotMargin{0};
    glm::vec3 MinZoomPivotMargin{0};
    Curve ZoomPivotCurve;
    glm::vec3 CameraRot{0};
    bool IsOrthographic = false;
    float FieldOfView = 60;
    float OrthographicSize = 10;
    float NearClipPlane = 0.3f;
    float FarClipPlane = 1000;
    FIELDS(CameraSetting, Position, Rotation, MaxZoomPivotMargin, MinZoomPivotMargin, ZoomPivotCurve,
           CameraRot, IsOrthographic, FieldOfView, OrthographicSize, NearClipPlane, FarClipPlane)
};
