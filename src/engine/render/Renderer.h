#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "engine/render/Listed.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Sprite.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/mat3x3.hpp>
#include <optional>

#include <memory>
#include <string>
#include <vector>

class RenderQueue;

// Base of everything that cameras see. Switching the component off hides it; its object's layer decides which
// cameras show it.
class Renderer : public Component, public Listed<Renderer> {
public:
    // Shared with others; none at all is a plain one.
    std::vector<std::shared_ptr<const Material>> materials;
    glm::vec4 colour{1};
    // Transparent things are drawn by this order first, then from far to near.
    int sortingOrder = 0;
    bool castsShadow = true;
    FIELDS(Renderer, materials, colour, sortingOrder, castsShadow)

    // What it is drawn with: its private copy of the material, if it has one.
    const Material& GetMaterial(std::size_t index = 0) const;
    // This renderer's private copy, made at the first call. It is given up when `materials` gets another one.
    Material& OwnMaterial(std::size_t index = 0);

    // Values for this renderer alone that stand over those of its materials, private copies included. It
    // takes a copy: later changes to `values` count when they are set again.
    void SetOverrides(MaterialValues values) { _overrides = std::move(values); }
    const MaterialValues& Overrides() const { return _overrides; }

    // Adds what is to be drawn in this frame.
    virtual void Draw(RenderQueue& queue) = 0;

private:
    struct PrivateCopy {
        std::shared_ptr<const Material> of;
        std::shared_ptr<Material> copy;
    };

    std::vector<PrivateCopy> _own;
    MaterialValues _overrides;
};

// A shape or a mesh. A name that is no shape and for which there is no mesh stands for art that does not
// exist yet: a plain capsule with the name above it is drawn.
class MeshRenderer : public Renderer {
public:
    std::string mesh = "Box";
    FIELDS(MeshRenderer, mesh)

    // A mesh made by code, in place of the named one; none gives the named one back.
    void SetMesh(std::shared_ptr<const Mesh> made) { _made = std::move(made); }
    const std::shared_ptr<const Mesh>& MadeMesh() const { return _made; }

    void Draw(RenderQueue& queue) override;

private:
    std::shared_ptr<const Mesh> _made;
};

// A flat picture in the world. One whose picture does not exist yet is a plain rectangle with its name.
class SpriteRenderer : public Renderer {
public:
    std::shared_ptr<const Sprite> sprite;
    bool flipX = false;
    bool flipY = false;
    std::optional<glm::vec2> size;   // that it is stretched to; none: the sprite's own
    std::optional<glm::vec2> pivot;  // in place of the sprite's own

    FIELDS(SpriteRenderer, sprite, flipX, flipY, size, pivot)

    glm::vec2 Size() const;

    void Draw(RenderQueue& queue) override;
};

struct MapTile {
    int x = 0;
    int y = 0;
    std::shared_ptr<const Sprite> sprite;
    FIELDS(MapTile, x, y, sprite)

    glm::ivec2 Cell() const { return {x, y}; }
};

// Sprites on a grid. Cell (x, y) is the square from (x, y) to (x + 1, y + 1) of the object's own space.
class TileMap : public Renderer {
public:
    struct Cells {
        glm::ivec2 from{0};
        glm::ivec2 size{0};
    };

    std::vector<MapTile> tiles;
    FIELDS(TileMap, tiles)

    const std::shared_ptr<const Sprite>& Tile(glm::ivec2 cell) const;
    void SetTile(glm::ivec2 cell, std::shared_ptr<const Sprite> sprite);  // none clears the cell
    // The smallest block with all tiles in it.
    Cells Bounds() const;

    void Draw(RenderQueue& queue) override;
};

// A ribbon through points that always shows its broad side.
class LineRenderer : public Renderer {
public:
    std::vector<glm::vec3> points;
    bool inWorld = true;  // otherwise the points are relative to the object
    bool loop = false;
    float startWidth = 0.1f;
    float endWidth = 0.1f;
    glm::vec4 startColour{1};
    glm::vec4 endColour{1};
    FIELDS(LineRenderer, points, inWorld, loop, startWidth, endWidth, startColour, endColour)

    void Draw(RenderQueue& queue) override;
};

// A ribbon along the way that the object has come.
class TrailRenderer : public Renderer {
public:
    float time = 0.5f;  // seconds that a piece of it stays
    float startWidth = 0.2f;
    float endWidth = 0;
    float minimumStep = 0.1f;
    glm::vec4 startColour{1};
    glm::vec4 endColour{1, 1, 1, 0};
    bool emitting = true;
    FIELDS(TrailRenderer, time, startWidth, endWidth, minimumStep, startColour, endColour, emitting)

    void Clear() { _points.clear(); }

    void OnEnabled() override { Clear(); }
    void OnLateFrame() override;
    void Draw(RenderQueue& queue) override;

private:
    struct Point {
        glm::vec3 position;
        double since;
    };

    std::vector<Point> _points;
};

// Paints its material on whatever lies in a box around it, along its forward direction.
class DecalProjector : public Renderer {
public:
    glm::vec3 size{1};
    glm::vec3 pivot{0, 0, 0.5f};  // the box's middle
    float fade = 1;
    FIELDS(DecalProjector, size, pivot, fade)

    void Draw(RenderQueue& queue) override;
};

// Flat pictures by the thousand, drawn in one go with one material: damage numbers, hit marks, particles.
class QuadRenderer : public Renderer {
public:
    struct Quad {
        glm::vec3 position{0};       // of the middle, in the world
        glm::mat3 shape{1};          // turn and size
        glm::vec4 area{0, 0, 1, 1};  // left, top, width and height as shares of the picture
        glm::vec4 colour{1};
    };

    std::vector<Quad> quads;
    bool facesCamera = false;  // then `shape` is as the camera sees it
    FIELDS(QuadRenderer, facesCamera)

    void Draw(RenderQueue& queue) override;
};
