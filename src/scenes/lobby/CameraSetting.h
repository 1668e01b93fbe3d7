#pragma once

#include "engine/animation/Curve.h"
#include "engine/base/Fields.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

class Camera;

// How the main camera stands in one of the lobby's sets, and how far before it the hero does.
struct lobbyCameraSetting {
    glm::vec3 Position{0};
    glm::vec3 Roatation{0};  // degrees
    glm::vec3 Scale{1};
    bool IsOrthographic = false;
    float OrthographicSize = 5;
    float FieldOfView = 60;
    float FieldOfViewAxis = 0;
    float Near = 0.3f;
    float Far = 1000;
    float CharacterPos = 2;
    FIELDS(lobbyCameraSetting, Position, Roatation, Scale, IsOrthographic, OrthographicSize, FieldOfView,
           FieldOfViewAxis, Near, Far, CharacterPos)

    // Takes over how a camera stands now, for whoever arranges a set.
    void GetCameraSetting(const Camera& camera, float fieldOfViewAxis = 0);
};

// How the main camera stands on the page of costumes.
struct SkinCameraSetting {
    glm::vec3 _position{0};
    glm::vec3 _rotation{0};
    glm::vec3 _scale{1};
    float _yValue = 0;  // above the hero's pivot
    float _fieldOfView = 60;
    glm::vec3 _resultCamPos{0};  // where the camera came to stand
    FIELDS(SkinCameraSetting, _position, _rotation, _scale, _yValue, _fieldOfView)

    void SetCamera(const Camera& camera);
    void UpdateResultCmaPos(const Camera& camera);
};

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

    void Initialize() { *this = {}; }
    void SetSetting(const Camera& camera);
    void SetSetting(const lobbyCameraSetting& preset);
    void ApplyTo(Camera& camera) const;
};
