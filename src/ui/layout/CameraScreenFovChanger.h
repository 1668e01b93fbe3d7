#pragma once

#include "engine/base/Fields.h"
#include "engine/render/Camera.h"

#include <glm/vec2.hpp>

// Lets a camera see the same width on every screen: a narrower screen gets a larger field of view.
class CameraScreenFovChanger final : public Component {
public:
    void Initialize();
    void UpdateFov();
    // Take the field of view that the screen has now as a limit.
    void SetCurrentMin();
    void SetCurrentMax();
    float Aspect() const { return _camera ? _camera->Aspect() : 0; }
    float FieldOfView() const { return _camera ? _camera->fieldOfView : 0; }

    void OnCreated() override { Initialize(); }
    void OnStarted() override { UpdateFov(); }

    FIELDS(CameraScreenFovChanger, _defaultAspect, _minFov, _maxFov)
    OPTIONAL_FIELDS(CameraScreenFovChanger, _camera)

private:
    float WantedFov() const;

    Ref<Camera> _camera;  // none: the one beside it
    glm::vec2 _defaultAspect{16, 9};
    float _minFov = 1;
    float _maxFov = 179;
    float _defaultFov = 60;
};
