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
