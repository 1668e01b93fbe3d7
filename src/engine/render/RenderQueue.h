#pragma once

#include "engine/render/Camera.h"
#include "engine/render/DrawList.h"
#include "engine/render/Renderer.h"

#include <array>
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

// What one camera sees in one frame. Renderers hand in what they show; solid things are drawn first, then
// decals, then transparent things by their order and from far to near.
class RenderQueue {
public:
    static constexpr std::size_t MostJoints = 32;

    // Everything about a look that drawing needs, gathered from a renderer, its material and the global
    // values.
    struct Look {
        glm::vec4 colour{1};
        std::shared_ptr<const Picture> picture;
        glm::vec4 area{1, 1, 0, 0};  // scale and offset of the picture
        glm::vec3 emission{0};
        glm::vec3 rim{0};
        float dissolved = 0;
        float flash = 0;
        float distortion = 0;
        glm::vec3 hole{0};  // x and z in the world, and its radius
        bool toon = false;
        bool onTop = false;
        bool showsThrough = false;  // a figure's outline, where solid things hide it
        Surface surface = Surface::Unlit;
    };
    struct Item {
        Look look;
        glm::mat4 toWorld{1};
        std::span<const glm::mat4> joints;  // in place of `toWorld`, by the x of the vertices' `uv`
        // One of these is drawn; without any it is a decal that fills the box.
        std::shared_ptr<const Mesh> mesh;
        std::shared_ptr<const Mesh> shadow;  // what casts the shadow, if not the mesh
        std::shared_ptr<const DrawList> list;
        std::span<const QuadRenderer::Quad> quads;
        std::uint32_t firstIndex = 0;  // into the queue's own triangles
        std::uint32_t indexCount = 0;

        int order = 0;
        float distance = 0;
        int id = 0;
        int layer = 0;
        bool castsShadow = false;
        bool facesCamera = false;
    };

    void Clear();
    // Empties the queue and fills it with what the camera sees now.
    void Gather(const Camera& camera, std::span<const std::shared_ptr<const DrawList>> lists);

    const Camera& GetCamera() const { return *_camera; }

    void AddMesh(const Renderer& renderer, std::shared_ptr<const Mesh> mesh, const glm::mat4& toWorld);
    // A body in one piece, whose joints stay where they are until it is drawn. `shadow` may be coarser.
    void AddJointed(const Renderer& renderer, std::shared_ptr<const Mesh> mesh,
                    std::shared_ptr<const Mesh> shadow, std::span<const glm::mat4> joints);
    // Triangles in the world that are made anew for each frame. Indices count from the first of the vertices.
    void AddTriangles(const Renderer& renderer, std::span<const Mesh::Vertex> vertices,
                      std::span<const std::uint32_t> indices,
                      const std::shared_ptr<const Picture>& picture = nullptr);
    // From its lower left corner on clockwise.
    void AddRectangle(const Renderer& renderer, const std::array<Mesh::Vertex, 4>& corners,
                      const std::shared_ptr<const Picture>& picture);
    void AddQuads(const Renderer& renderer, std::span<const QuadRenderer::Quad> quads, bool facesCamera);
    void AddDecal(const Renderer& renderer, const glm::mat4& boxToWorld, float fade);
    // A line of text that always faces the camera, centred on a point.
    void AddLabel(const Renderer& renderer, const std::string& text, glm::vec3 place);

    std::span<const Item> Solid() const { return _solid; }
    std::span<const Item> Decals() const { return _decals; }
    std::span<const Item> Transparent() const { return _transparent; }
    std::span<const Item> Distorting() const { return _distorting; }  // only drawn over a screen grab
    const std::vector<Mesh::Vertex>& Vertices() const { return _vertices; }
    const std::vector<std::uint32_t>& Indices() const { return _indices; }

private:
    Item Make(const Renderer& renderer, glm::vec3 place) const;
    bool Add(Item item);  // whether it is drawn in the ordinary way

    const Camera* _camera = nullptr;
    const Renderer* _lastRenderer = nullptr;  // if the last transparent item consists of its triangles
    std::vector<Item> _solid;
    std::vector<Item> _decals;
    std::vector<Item> _transparent;
    std::vector<Item> _distorting;
    std::vector<Mesh::Vertex> _vertices;
    std::vector<std::uint32_t> _indices;
};
