#pragma once

#include "engine/base/Fields.h"
#include "engine/content/Asset.h"
#include "engine/object/Object.h"

class Camera;
class SpriteRenderer;

// Small components for cameras.

// Makes the cameras that are stacked on one see as it does.
class CombatCameraController final : public Component {
public:
    void OnStarted() override;

    FIELDS(CombatCameraController, _camera)

private:
    Ref<Camera> _camera;
};

// On a screen wider than its design, lets a flat camera see just the width of its background.
class Animation2DController final : public Component {
public:
    void OnEnabled() override;

    FIELDS(Animation2DController, _camera, _backGround, baseRatio)

private:
    Ref<Camera> _camera;
    Ref<SpriteRenderer> _backGround;
    float baseRatio = 16.0f / 9;
};

// The pose of a camera that looks at a costume.
struct SkinCameraSetting : Asset {
    glm::vec3 _position{0}, _rotation{0}, _scale{1};
    float _yValue = 0;
    float _fieldOfView = 60;
    glm::vec3 _resultCamPos{0};

    FIELDS(SkinCameraSetting, _position, _rotation, _scale, _yValue, _fieldOfView, _resultCamPos)
};
