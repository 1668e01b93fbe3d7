#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "engine/render/Camera.h"

// Hides its object, an event system, when the scenes have another one already.
class EventSystemSwitcher : public Component {
public:
    void OnStarted() override;
};

// Makes a flat square fill an orthographic camera's view from top to bottom, as wide as a film is.
class QuadMatchCameraSize : public Component {
public:
    Ref<Camera> _camera;
    FIELDS(QuadMatchCameraSize, _camera)

    void Match(float width, float height);
};

// The way out of the map.
class MapSceneManager : public Component {
public:
    void OnGoToStageScene();
    OPERATIONS(MapSceneManager, OnGoToStageScene)
};
