/*
 * Turns components into meshes, triangles, decals and labels for a frame's RenderQueue. Each Draw
 * reads its component's fields and transform and hands the geometry over along with the renderer
 * itself. Lines and trails share one ribbon builder, sprites and tile maps one rectangle builder.
 * Trails also need OnLateFrame, which collects the points that their Draw joins up. Materials are
 * chosen apart from this, between shared ones and private copies.
 */
#include "engine/render/Renderer.h"

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/object/Object.h"
#include "engine/render/RenderQueue.h"

#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>

#include <algorithm>

namespace {

struct RibbonPoint {
    glm::vec3 position;
    float width;
    glm::vec4 colour;
};

// Two triangles for each step from point to point, their broad side to the camera.
void AddRibbon(RenderQueue& queue, const Renderer& renderer, const std::vector<RibbonPoint>& points) {
    // A single point has no direction, and `share` would divide by zero.
    if (points.size() < 2) return;
    const Transform& camera = queue.GetCamera().GetTransform();
    std::vector<Mesh::Vertex> vertices;
    std::vector<std::uint32_t> indices;
    for (std::size_t i = 0; i < points.size(); ++i) {
        const RibbonPoint& point = points[i];
        // From the point before to the point after, so that both steps at a bend meet in one edge.
        // At the ends the point itself replaces the missing neighbour.
        const glm::vec3 along =
            points[std::min(i + 1, points.size() - 1)].position - points[i == 0 ? 0 : i - 1].position;
        const glm::vec3 view =
            queue.GetCamera().orthographic ? camera.Forward() : point.position - camera.Position();
        // The cross product is zero where the ribbon runs straight along the view; a plain
        // normalize would give NaN there.
        const glm::vec3 side = SafeNormalize(glm::cross(view, along)) * (point.width / 2);
        const float share = static_cast<float>(i) / static_cast<float>(points.size() - 1);
        vertices.push_back({point.position + side, -view, {share, 0}, point.colour});
        vertices.push_back({point.position - side, -view, {share, 1}, point.colour});
        if (i == 0) continue;
        // Point i has the vertices 2i and 2i + 1, so i = 1 adds the triangles 0, 2, 1 and 1, 2, 3.
        const auto last = static_cast<std::uint32_t>(2 * i);
        indices.insert(indices.end(), {last - 2, last, last - 1, last - 1, last, last + 1});
    }
    queue.AddTriangles(renderer, vertices, indices);
}

// A rectangle of the renderer's own space, filled with a sprite.
void AddSprite(RenderQueue& queue, const Renderer& renderer, const Sprite& sprite, glm::vec2 corner,
               glm::vec2 size, bool flipX = false, bool flipY = false) {
    glm::vec2 from(0, 1);
    glm::vec2 to(1, 0);
    if (sprite.picture) {
        const glm::vec2 whole(sprite.picture->width, sprite.picture->height);
        // Pixel rows count from the top, so the bottom edge has the greater v. Area (10, 5, 20,
        // 10) of a 100 x 50 picture gives `from` (0.1, 0.3) and `to` (0.3, 0.1).
        from = glm::vec2(sprite.area.x, sprite.area.y + sprite.area.w) / whole;
        to = glm::vec2(sprite.area.x + sprite.area.z, sprite.area.y) / whole;
    }
    // Flips swap picture coordinates, not corners, so the sprite keeps its rectangle whatever its
    // pivot.
    if (flipX) std::swap(from.x, to.x);
    if (flipY) std::swap(from.y, to.y);
    const glm::vec3 normal = -renderer.GetTransform().Forward();
    const auto vertex = [&](float x, float y) {
        return Mesh::Vertex{renderer.GetTransform().TransformPoint({corner + size * glm::vec2(x, y), 0}),
                            normal, glm::mix(from, to, glm::vec2(x, y))};
    };
    queue.AddRectangle(renderer, {vertex(0, 0), vertex(0, 1), vertex(1, 1), vertex(1, 0)}, sprite.picture);
}

}  // namespace

// A private copy counts only while the material it was made from is still in its slot. Otherwise
// it is passed over but not dropped, so it counts again if that material comes back before the
// next OwnMaterial.
const Material& Renderer::GetMaterial(std::size_t index) const {
    static const Material plain;
    if (index < _own.size() && _own[index].copy) {
        const auto shared = index < materials.size() ? materials[index] : nullptr;
        if (_own[index].of == shared) return *_own[index].copy;
    }
    return index < materials.size() && materials[index] ? *materials[index] : plain;
}

// Growing `_own` moves only the pointers, so references to other slots' copies stay valid. Holding
// `of` keeps the source alive, so a new material can't get its address and be mistaken for it.
Material& Renderer::OwnMaterial(std::size_t index) {
    if (_own.size() <= index) _own.resize(index + 1);
    const auto shared = index < materials.size() ? materials[index] : nullptr;
    PrivateCopy& own = _own[index];
    if (!own.copy || own.of != shared) own = {shared, shared ? shared->Copy() : std::make_shared<Material>()};
    return *own.copy;
}

void MeshRenderer::Draw(RenderQueue& queue) {
    const Transform& place = GetTransform();
    if (_made) return queue.AddMesh(*this, _made, place.LocalToWorld());
    if (auto shape = Mesh::Shape(mesh)) return queue.AddMesh(*this, std::move(shape), place.LocalToWorld());
    // A stand-in for art that does not exist yet: as high as a person, standing on the object's place and
    // with a nose that shows where it looks.
    const auto add = [&](const char* shape, glm::vec3 middle, glm::vec3 size) {
        // The size applies before the shift, so `middle` is in the object's units, not in scaled
        // ones.
        queue.AddMesh(*this, Mesh::Shape(shape),
                      glm::scale(glm::translate(place.LocalToWorld(), middle), size));
    };
    add("Capsule", {0, 0.9f, 0}, {0.7f, 0.9f, 0.7f});
    add("Box", {0, 1.4f, 0.35f}, {0.15f, 0.15f, 0.25f});
    queue.AddLabel(*this, mesh, place.TransformPoint({0, 2.1f, 0}));
}

glm::vec2 SpriteRenderer::Size() const {
    if (size) return *size;
    return sprite ? glm::vec2(sprite->area.z, sprite->area.w) / sprite->pixelsPerUnit : glm::vec2(0);
}

void SpriteRenderer::Draw(RenderQueue& queue) {
    if (!sprite) return;
    // The pivot lands on the object's place: a 200 x 100 pixel area at 100 pixels per unit is 2 x
    // 1, and pivot (0.5, 0.5) puts the corner at (-1, -0.5).
    const glm::vec2 corner = -pivot.value_or(sprite->pivot) * Size();
    AddSprite(queue, *this, *sprite, corner, Size(), flipX, flipY);
    if (!sprite->picture)
        queue.AddLabel(*this, sprite->name, GetTransform().TransformPoint({corner + Size() / 2.0f, -0.01f}));
}

// The result refers into `tiles`, so it must not be kept across SetTile. Of several tiles for one
// cell, the first counts.
const std::shared_ptr<const Sprite>& TileMap::Tile(glm::ivec2 cell) const {
    static const std::shared_ptr<const Sprite> none;
    const auto found = std::ranges::find(tiles, cell, &MapTile::Cell);
    return found == tiles.end() ? none : found->sprite;
}

void TileMap::SetTile(glm::ivec2 cell, std::shared_ptr<const Sprite> sprite) {
    const auto found = std::ranges::find(tiles, cell, &MapTile::Cell);
    if (found != tiles.end())
        found->sprite = std::move(sprite);
    else if (sprite)
        tiles.push_back({cell.x, cell.y, std::move(sprite)});
    // Also drops tiles without a sprite that came in through the public list.
    std::erase_if(tiles, [](const MapTile& tile) { return !tile.sprite; });
}

TileMap::Cells TileMap::Bounds() const {
    if (tiles.empty()) return {};
    glm::ivec2 from = tiles.front().Cell();
    glm::ivec2 to = from;
    for (const MapTile& tile : tiles) {
        from = glm::min(from, tile.Cell());
        to = glm::max(to, tile.Cell());
    }
    // Both ends are inclusive, hence the 1: tiles at (0, 0) and (2, 1) give the size (3, 2).
    return {from, to - from + 1};
}

void TileMap::Draw(RenderQueue& queue) {
    for (const MapTile& tile : tiles)
        if (tile.sprite) AddSprite(queue, *this, *tile.sprite, tile.Cell(), glm::vec2(1));
}

void LineRenderer::Draw(RenderQueue& queue) {
    std::vector<RibbonPoint> ribbon;
    // A loop needs three points; the extra one wraps round to the first. Four points give five,
    // with shares 0, 0.25, 0.5, 0.75 and 1, so the seam joins the end width to the start width.
    const std::size_t count = points.size() + (loop && points.size() > 2 ? 1 : 0);
    for (std::size_t i = 0; i < count; ++i) {
        const float share = count > 1 ? static_cast<float>(i) / static_cast<float>(count - 1) : 0;
        const glm::vec3 point = points[i % points.size()];
        ribbon.push_back({inWorld ? point : GetTransform().TransformPoint(point),
                          Lerp(startWidth, endWidth, share), glm::mix(startColour, endColour, share)});
    }
    AddRibbon(queue, *this, ribbon);
}

// Points stand from oldest to newest. Old ones go even when nothing is emitted, so a stopped trail
// runs out. With a step of 0.1, an object that moves 0.04 a frame leaves a point every third
// frame.
void TrailRenderer::OnLateFrame() {
    const double now = Clock::Time();
    std::erase_if(_points, [&](const Point& point) { return point.since + time < now; });
    const glm::vec3 position = GetTransform().Position();
    if (emitting && (_points.empty() || glm::distance(_points.back().position, position) >= minimumStep))
        _points.push_back({position, now});
}

void TrailRenderer::Draw(RenderQueue& queue) {
    const auto now = Clock::Time();
    std::vector<RibbonPoint> ribbon;
    // Joins the ribbon to the object, which may have moved less than a step since the last point.
    if (emitting) ribbon.push_back({GetTransform().Position(), startWidth, startColour});
    for (auto point = _points.rbegin(); point != _points.rend(); ++point) {
        // Age 0 is the start and 1 the end: with `time` 0.5, a point 0.25 seconds old is halfway
        // between both widths and colours.
        const float age = time > 0 ? Clamp01(static_cast<float>(now - point->since) / time) : 1;
        ribbon.push_back(
            {point->position, Lerp(startWidth, endWidth, age), glm::mix(startColour, endColour, age)});
    }
    AddRibbon(queue, *this, ribbon);
}

void DecalProjector::Draw(RenderQueue& queue) {
    // With the default size and pivot the box reaches from 0 to 1 along the object's z axis.
    queue.AddDecal(*this, glm::scale(glm::translate(GetTransform().LocalToWorld(), pivot), size), fade);
}

void QuadRenderer::Draw(RenderQueue& queue) { queue.AddQuads(*this, quads, facesCamera); }
