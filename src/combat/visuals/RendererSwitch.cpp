#include "combat/visuals/RendererSwitch.h"

#include "engine/render/Renderer.h"

void RendererSwitch::Switch(bool shown) {
    // Hiding twice must not make the hidden layer the one to come back to.
    for (const auto& [object, layer] : std::exchange(_originLayers, {}))
        if (object) object->SetLayer(layer);
    if (shown) return;

    std::vector<Renderer*> renderers(_renderers.begin(), _renderers.end());
    if (renderers.empty()) renderers = GetObject().GetAllInChildren<Renderer>();
    for (const Renderer* renderer : renderers) {
        if (!renderer || renderer->GetObject().Layer() == HiddenLayer) continue;
        Object& object = renderer->GetObject();
        _originLayers.emplace_back(&object, object.Layer());
        object.SetLayer(HiddenLayer);
    }
}
