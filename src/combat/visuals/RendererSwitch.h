#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

class Renderer;

// Hides a model from the cameras while everything on it keeps running, by moving it to a layer that none
// shows.
class RendererSwitch final : public Component {
public:
    static constexpr int HiddenLayer = 28;

    void Switch(bool shown);

    OPTIONAL_FIELDS(RendererSwitch, _renderers)

private:
    std::vector<Ref<Renderer>> _renderers;  // none: all below it
    std::vector<std::pair<Ref<Object>, int>> _originLayers;
};
