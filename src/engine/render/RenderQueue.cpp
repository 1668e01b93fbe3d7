/*
 * Collects what a camera sees into lists of items for solid, decal, transparent and distorting
 * things. Gather empties the queue, notes the camera, lets the visible renderers call back into
 * the Add methods, takes in the draw lists and finally sorts. Most Add methods build an item with
 * Make, which resolves the look and measures the depth, and pass it to Add, which chooses the
 * list. Triangles made for the frame share one vertex and one index buffer, into which items point
 * by range.
 */
#include "engine/render/RenderQueue.h"

#include "engine/base/Numbers.h"
#include "engine/base/Utf8.h"
#include "engine/object/Object.h"
#include "engine/render/Drawing.h"
#include "engine/ui/Font.h"
#include "engine/ui/FontFace.h"

#include <glm/geometric.hpp>

#include <algorithm>
#include <tuple>

namespace {

// Scaled by `_SuperArmourLerp` and added to the rim: at 0.5 it adds (0.75, 0.475, 0.075).
constexpr glm::vec3 ArmourGlow(1.5f, 0.95f, 0.15f);

// Resolves each value in the same order: the renderer's override, then its material, then the
// fallback given here.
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
    // The three factors multiply before they are clamped: `_Alpha` 0.5 and `_Opacity` 0.5 leave a
    // quarter of the alpha.
    look.colour.a *= Clamp01(number("_Alpha", 1) * number("_Opacity", 1) * number("_Globalopacity", 1));
    look.picture = overrides.PictureOf("_BaseMap");
    if (!look.picture) look.picture = material.PictureOf("_BaseMap");
    look.area = colour("_BaseMap_Area", {1, 1, 0, 0});
    look.emission = colour("_EmissionColor", glm::vec4(0)) * number("_EmissionLerp", 1);
    look.rim = glm::vec3(colour("_RimColor", glm::vec4(1))) * number("_RimForce", 0);
    look.rim += ArmourGlow * number("_SuperArmourLerp", 0);
    // Either value can dissolve the thing, and the stronger one wins. At 1 Add drops it
    // altogether.
    look.dissolved = std::max(number("_DissolveValue", 0), number("_DissolveLerp", 0));
    look.flash = Clamp01(number("_HitLerp", 0));
    look.toon = number("_Toon", 0) > 0;
    look.onTop = number("_OnTop", 0) > 0;
    look.showsThrough = number("_ShowsThrough", 0) > 0;
    look.distortion = number("_Distortion", 0);
    // The position is negated: (3, -2) in the material puts the hole at (-3, 2). Without a
    // `_HoleSize` the radius is 0.
    look.hole = {-glm::vec2(colour("_HolePosition", glm::vec4(0))), colour("_HoleSize", glm::vec4(0)).x};
    return look;
}

}  // namespace

void RenderQueue::Clear() {
    // The transparent list is about to be empty, and AddTriangles would otherwise look at its last
    // item.
    _lastRenderer = nullptr;
    _solid.clear();
    _decals.clear();
    _transparent.clear();
    _distorting.clear();
    _vertices.clear();
    _indices.clear();
}

void RenderQueue::Gather(const Camera& camera, std::span<const std::shared_ptr<const DrawList>> lists) {
    Clear();
    // Has to come before the visit, because Make and AddLabel read the camera. Only its address is
    // kept, so the camera must outlive the use of the queue.
    _camera = &camera;
    Renderer::VisitAll([&](Renderer& renderer) {
        if (renderer.ActiveAndEnabled() && camera.Shows(renderer.GetObject().Layer())) renderer.Draw(*this);
    });
    for (const auto& list : lists) {
        // Lists meant for the screen are no part of the world and are left out here.
        if (list->onScreen || !camera.Shows(list->layer)) continue;
        Item item;
        item.look.surface = Surface::Transparent;
        item.list = list;
        item.toWorld = list->transform;
        item.order = list->order;
        item.layer = list->layer;
        // The fourth column is the list's origin, whose depth stands for the whole list.
        item.distance = camera.WorldToViewport(list->transform[3]).z;
        Add(std::move(item));
    }

    // Near solid things first: they hide the others cheaply.
    std::ranges::sort(_solid, {}, &Item::distance);
    for (std::vector<Item>* items : {&_transparent, &_distorting})
        std::ranges::sort(*items, {}, [](const Item& item) {
            // The negated distance puts far things first: of 5 and 9 with equal order, 9 is drawn
            // first. Id and first index settle ties, so that equal items do not swap places from
            // frame to frame.
            return std::tuple(item.order, -item.distance, item.id, item.firstIndex);
        });
}

// Needs the camera that Gather has set. The depth is that of one point, however large the thing
// is.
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

bool RenderQueue::Add(Item item) {
    // Any new item ends the run of triangles that could be merged; AddTriangles sets this again
    // after its own.
    _lastRenderer = nullptr;
    // Fully transparent or fully dissolved things would leave no trace, so they are not queued.
    if (item.look.colour.a <= 0 || item.look.dissolved >= 1) return false;
    if (item.look.distortion > 0) {
        _distorting.push_back(std::move(item));
        return false;
    }
    // Relies on the order of the Surface values. A solid surface with an alpha of 0.5 goes with
    // the transparent things, to be blended and sorted from far to near.
    const bool solid = item.look.surface <= Surface::Unlit && item.look.colour.a >= 1;
    (solid ? _solid : _transparent).push_back(std::move(item));
    return true;
}

void RenderQueue::AddMesh(const Renderer& renderer, std::shared_ptr<const Mesh> mesh,
                          const glm::mat4& toWorld) {
    Item item = Make(renderer, toWorld[3]);
    item.mesh = std::move(mesh);
    item.toWorld = toWorld;
    Add(std::move(item));
}

void RenderQueue::AddJointed(const Renderer& renderer, std::shared_ptr<const Mesh> mesh,
                             std::shared_ptr<const Mesh> shadow, std::span<const glm::mat4> joints) {
    // There is no single matrix here, so the depth comes from the renderer's own position.
    Item item = Make(renderer, renderer.GetTransform().Position());
    item.mesh = std::move(mesh);
    item.shadow = std::move(shadow);
    item.joints = joints;
    Add(std::move(item));
}

void RenderQueue::AddTriangles(const Renderer& renderer, std::span<const Mesh::Vertex> vertices,
                               std::span<const std::uint32_t> indices,
                               const std::shared_ptr<const Picture>& picture) {
    // Past this check there must be at least one vertex, as the first one gives the depth below.
    if (indices.empty()) return;
    const auto firstVertex = static_cast<std::uint32_t>(_vertices.size());
    const auto firstIndex = static_cast<std::uint32_t>(_indices.size());
    const auto indexCount = static_cast<std::uint32_t>(indices.size());
    // Indices are shifted to where the vertices will lie in the shared buffer: after 100 vertices,
    // 0, 1, 2 become 100, 101, 102.
    for (const std::uint32_t index : indices) _indices.push_back(firstVertex + index);
    _vertices.insert(_vertices.end(), vertices.begin(), vertices.end());
    // What a renderer adds bit by bit with one picture is drawn in one go.
    if (_lastRenderer == &renderer && _transparent.back().look.picture == picture) {
        // The new indices directly follow those of that item, since anything queued in between
        // would have reset `_lastRenderer`. The item keeps the look and the depth that it got from
        // its first triangles.
        _transparent.back().indexCount += indexCount;
        return;
    }

    Item item = Make(renderer, vertices.front().position);
    if (picture) item.look.picture = picture;
    // Triangles made for the frame are blended even if their material is solid.
    if (item.look.surface != Surface::Additive) item.look.surface = Surface::Transparent;
    item.castsShadow = false;
    item.firstIndex = firstIndex;
    item.indexCount = indexCount;
    // If the item was dropped or went to the distorting ones, `_lastRenderer` stays null.
    // Otherwise the next triangles could be joined to a transparent item that is not theirs.
    if (!Add(std::move(item))) return;
    _lastRenderer = &renderer;
}

void RenderQueue::AddRectangle(const Renderer& renderer, const std::array<Mesh::Vertex, 4>& corners,
                               const std::shared_ptr<const Picture>& picture) {
    // Two triangles that share the diagonal from corner 0 to corner 2.
    constexpr std::uint32_t indices[] = {0, 1, 2, 0, 2, 3};
    AddTriangles(renderer, corners, indices, picture);
}

void RenderQueue::AddQuads(const Renderer& renderer, std::span<const QuadRenderer::Quad> quads,
                           bool facesCamera) {
    if (quads.empty()) return;
    Item item = Make(renderer, quads.front().position);
    if (item.look.surface != Surface::Additive) item.look.surface = Surface::Transparent;
    item.castsShadow = false;
    // The quads are not copied, so the renderer has to keep them in place until the item is drawn.
    item.quads = quads;
    item.facesCamera = facesCamera;
    Add(std::move(item));
}

void RenderQueue::AddDecal(const Renderer& renderer, const glm::mat4& boxToWorld, float fade) {
    Item item = Make(renderer, boxToWorld[3]);
    item.look.colour.a *= Clamp01(fade);
    item.toWorld = boxToWorld;
    // Goes past Add, so neither surface nor distortion matters for a decal. As the transparent
    // list is untouched, a run of triangles may continue afterwards.
    if (item.look.colour.a > 0) _decals.push_back(std::move(item));
}

void RenderQueue::AddLabel(const Renderer& renderer, const std::string& text, glm::vec3 place) {
    constexpr int pixels = 40;       // what the letters are drawn with
    constexpr float height = 0.28f;  // of a line, in the world
    // World units per pixel of a letter: 0.28 / 40 = 0.007.
    constexpr float scale = height / pixels;
    const FontFace& font = Font::Default()->Face(true);
    const std::u32string letters = ToCharacters(text);
    float x = 0;
    // Starts half the line's width to the left: three letters that advance by 0.5 each give -30,
    // and the line runs from -30 to 30 pixels.
    for (const char32_t letter : letters) x -= font.Advance(letter) * pixels / 2;

    const Transform& camera = _camera->GetTransform();
    for (const char32_t letter : letters) {
        const FontFace::Glyph& glyph = font.Draw(letter, pixels);
        const glm::vec2 from = (glm::vec2(x, 0) + glyph.corner) * scale;
        const glm::vec2 size = glyph.place.pixels.size * scale;
        const Rect& uv = glyph.place.uv;
        // Lays the corner out along the camera's right and up, which turns the text towards it.
        // The picture's rows count from the top, hence 1 - up.
        const auto corner = [&](float right, float up) {
            const glm::vec2 point = from + size * glm::vec2(right, up);
            return Mesh::Vertex{place + camera.Right() * point.x + camera.Up() * point.y, -camera.Forward(),
                                uv.min + uv.size * glm::vec2(right, 1 - up)};
        };
        // Neighbouring letters whose glyphs lie in the same picture are merged into one item by
        // AddTriangles.
        AddRectangle(renderer, {corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0)}, glyph.place.picture);
        x += font.Advance(letter) * pixels;
    }
}
