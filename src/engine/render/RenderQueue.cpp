#include "engine/render/RenderQueue.h"

#include "engine/object/Object.h"
#include "engine/render/Drawing.h"
#include "engine/render/Label.h"

#include <glm/geometric.hpp>

#include <algorithm>
#include <tuple>

namespace {

RenderQueue::Look LookOf(const Renderer& renderer) {
    const Material& material = renderer.GetMaterial();
    const MaterialValues& overrides = renderer.Overrides();
    const auto number = [&](std::string_view name, float fallback) {
        return overrides.Float(name, material.Float(name, fallback));
    };
    const auto colour = [&](std::string_view name, glm::vec4 fallback) {
        return overrides.Colour(name, material.Colour(name, fallback));
    };

    RenderQueue::Look look;
    look.surface = material.surface;
    look.colour = renderer.colour * colour("_BaseColor", glm::vec4(1));
    look.colour.a *= Clamp01(number("_Alpha", 1) * number("_Opacity", 1) * number("_Globalopacity", 1));
    look.picture = overrides.PictureOf("_BaseMap");
    if (!look.picture) look.picture = material.PictureOf("_BaseMap");
    look.area = colour("_BaseMap_Area", {1, 1, 0, 0});
    look.emission = colour("_EmissionColor", glm::vec4(0));
    look.rim = glm::vec3(colour("_RimColor", glm::vec4(1))) * number("_RimForce", 0);
    look.dissolved = number("_DissolveValue", 0);
    return look;
}

}  // namespace

void RenderQueue::Gather(const Camera& camera, std::span<const std::shared_ptr<const DrawList>> lists) {
    _camera = &camera;
    _solid.clear();
    _decals.clear();
    _transparent.clear();
    _vertices.clear();
    _indices.clear();
    Renderer::VisitAll([&](Renderer& renderer) {
        if (renderer.ActiveAndEnabled() && camera.Shows(renderer.GetObject().Layer())) renderer.Draw(*this);
    });
    for (const auto& list : lists) {
        if (list->onScreen || !camera.Shows(list->layer)) continue;
        Item item;
        item.look.surface = Surface::Transparent;
        item.list = list;
        item.toWorld = list->transform;
        item.order = list->order;
        item.layer = list->layer;
        item.distance = camera.WorldToViewport(list->transform[3]).z;
        Add(std::move(item));
    }

    // Near solid things first: they hide the others cheaply.
    std::ranges::sort(_solid, {}, &Item::distance);
    std::ranges::sort(_transparent, {}, [](const Item& item) {
        return std::tuple(item.order, -item.distance, item.id, item.firstIndex);
    });
}

RenderQueue::Item RenderQueue::Make(const Renderer& renderer, glm::vec3 place) const {
    Item item;
    item.look = LookOf(renderer);
    item.order = renderer.sortingOrder;
    item.distance = _camera->WorldToViewport(place).z;
    item.id = renderer.GetObject().Id();
    item.layer = renderer.GetObject().Layer();
    item.castsShadow = renderer.castsShadow;
    return item;
}

void RenderQueue::Add(Item item) {
    if (item.look.colour.a <= 0 || item.look.dissolved >= 1) return;
    const bool solid = item.look.surface <= Surface::Unlit && item.look.colour.a >= 1;
    (solid ? _solid : _transparent).push_back(std::move(item));
}

void RenderQueue::AddMesh(const Renderer& renderer, std::shared_ptr<const Mesh> mesh,
                          const glm::mat4& toWorld) {
    Item item = Make(renderer, toWorld[3]);
    item.mesh = std::move(mesh);
    item.toWorld = toWorld;
    Add(std::move(item));
}

void RenderQueue::AddTriangles(const Renderer& renderer, std::span<const Mesh::Vertex> vertices,
                               std::span<const std::uint32_t> indices,
                               std::shared_ptr<const Picture> picture) {
    if (indices.empty()) return;
    Item item = Make(renderer, vertices.front().position);
    if (picture) item.look.picture = std::move(picture);
    if (item.look.surface != Surface::Additive) item.look.surface = Surface::Transparent;
    item.castsShadow = false;
    item.firstIndex = static_cast<std::uint32_t>(_indices.size());
    item.indexCount = static_cast<std::uint32_t>(indices.size());
    const auto firstVertex = static_cast<std::uint32_t>(_vertices.size());
    for (const std::uint32_t index : indices) _indices.push_back(firstVertex + index);
    _vertices.insert(_vertices.end(), vertices.begin(), vertices.end());
    Add(std::move(item));
}

void RenderQueue::AddQuads(const Renderer& renderer, std::span<const QuadRenderer::Quad> quads,
                           bool facesCamera) {
    if (quads.empty()) return;
    Item item = Make(renderer, quads.front().position);
    if (item.look.surface != Surface::Additive) item.look.surface = Surface::Transparent;
    item.castsShadow = false;
    item.quads = quads;
    item.facesCamera = facesCamera;
    Add(std::move(item));
}

void RenderQueue::AddDecal(const Renderer& renderer, const glm::mat4& boxToWorld, float fade) {
    Item item = Make(renderer, boxToWorld[3]);
    item.look.colour.a *= Clamp01(fade);
    item.toWorld = boxToWorld;
    if (item.look.colour.a > 0) _decals.push_back(std::move(item));
}

void RenderQueue::AddLabel(const Renderer& renderer, const std::string& text, glm::vec3 place) {
    const auto picture = LabelPicture(text);
    if (!picture) return;
    constexpr float height = 0.3f;
    const glm::vec2 half =
        glm::vec2(static_cast<float>(picture->width) / static_cast<float>(picture->height), 1) * (height / 2);
    const Transform& camera = _camera->GetTransform();
    const glm::vec3 right = camera.Right() * half.x;
    const glm::vec3 up = camera.Up() * half.y;
    const glm::vec3 normal = -camera.Forward();
    const Mesh::Vertex corners[] = {{place - right - up, normal, {0, 1}},
                                    {place - right + up, normal, {0, 0}},
                                    {place + right + up, normal, {1, 0}},
                                    {place + right - up, normal, {1, 1}}};
    constexpr std::uint32_t indices[] = {0, 1, 2, 0, 2, 3};
    AddTriangles(renderer, corners, indices, picture);
}
