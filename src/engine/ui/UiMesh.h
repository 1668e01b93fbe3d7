#pragma once

#include "engine/render/DrawList.h"
#include "engine/ui/Rect.h"

#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

#include <array>
#include <memory>
#include <optional>
#include <span>
#include <vector>

class GradientEffect;
struct Picture;

// Collects the triangles of one graphic. Places are seen from its pivot; shares of a picture count from its
// top left.
class UiMesh {
public:
    struct Corner {
        glm::vec2 place;
        glm::vec2 uv;
        glm::vec4 colour;
    };
    // What follows is drawn with a picture.
    struct Part {
        std::shared_ptr<const Picture> picture;
        std::uint32_t indexCount = 0;
    };

    // Begins anew: where the graphic stands, what its colours are multiplied with, and what cuts it off.
    void Begin(const glm::mat4& toList, glm::vec4 tint, const std::optional<Rect>& clip);
    // What follows is multiplied with a gradient over an area.
    void Shade(const GradientEffect* gradient, const Rect& area);
    // What follows stands elsewhere and has another tint.
    void Shift(glm::vec2 way, glm::vec4 tint);

    // `uv.min` belongs to the upper left corner of the box. Corners in the colours: upper left, upper right,
    // lower left, lower right.
    void Box(const std::shared_ptr<const Picture>& picture, const Rect& box, const Rect& uv,
             glm::vec4 colour) {
        Box(picture, box, uv, std::array{colour, colour, colour, colour});
    }
    void Box(const std::shared_ptr<const Picture>& picture, const Rect& box, const Rect& uv,
             const std::array<glm::vec4, 4>& colours, float slant = 0);
    // A convex shape.
    void Shape(const std::shared_ptr<const Picture>& picture, std::span<const Corner> corners);
    // A plain coloured box.
    void Fill(const Rect& box, glm::vec4 colour);

    // Pixels for one unit, for pictures that are made to measure.
    float Scale() const { return _scale; }
    // The nearest place that is a whole pixel.
    glm::vec2 Snap(glm::vec2 place) const;

    std::span<const DrawList::Vertex> Vertices() const { return _vertices; }
    std::span<const std::uint32_t> Indices() const { return _indices; }
    std::span<const Part> Parts() const { return _parts; }

private:
    void Append(const std::shared_ptr<const Picture>& picture, std::span<const DrawList::Vertex> corners);

    glm::mat4 _toList{1};
    glm::vec4 _tint{1};
    std::optional<Rect> _clip;
    const GradientEffect* _gradient = nullptr;
    Rect _shaded;
    float _scale = 1;
    std::vector<DrawList::Vertex> _vertices;
    std::vector<std::uint32_t> _indices;
    std::vector<Part> _parts;
};
