/*
 * Turns the boxes and shapes of one graphic into vertices, indices and parts for a draw list.
 * Begin must come first: it empties the mesh and sets the state that Shade and Shift change, which
 * touches only what is added later. Box and Fill end in Shape, which places, tints, shades and
 * clips the corners, and Append stores what is left as triangles.
 */
#include "engine/ui/UiMesh.h"

#include "engine/ui/GraphicEffects.h"
#include "engine/ui/UiAtlas.h"

#include <glm/geometric.hpp>
#include <glm/gtc/matrix_transform.hpp>

namespace {

// Each cut adds at most one corner to a convex shape: a box ends with no more than 4 + 4 = 8, and
// 12 corners still fit after four cuts.
constexpr std::size_t MostCorners = 16;

// Cuts a convex shape off at one side of the clipping rectangle.
std::size_t CutOff(std::array<DrawList::Vertex, MostCorners>& corners, std::size_t count, int axis,
                   float edge, float sign) {
    std::array<DrawList::Vertex, MostCorners> kept;
    std::size_t keptCount = 0;
    for (std::size_t i = 0; i < count; ++i) {
        const DrawList::Vertex& from = corners[i];
        const DrawList::Vertex& to = corners[(i + 1) % count];
        const float fromInside = (from.position[axis] - edge) * sign;
        const float toInside = (to.position[axis] - edge) * sign;
        if (fromInside >= 0) kept[keptCount++] = from;
        if ((fromInside >= 0) == (toInside >= 0) || keptCount == MostCorners) continue;
        // With the edge at x = 10, from at 4 and to at 13 give -6 / (-6 - 3) = 2/3, which mixes to
        // 10. The two lie on different sides, so the divisor is never 0.
        const float share = fromInside / (fromInside - toInside);
        kept[keptCount++] = {glm::mix(from.position, to.position, share), glm::mix(from.uv, to.uv, share),
                             glm::mix(from.colour, to.colour, share)};
    }
    corners = kept;
    return keptCount;
}

}  // namespace

void UiMesh::Begin(const glm::mat4& toList, glm::vec4 tint, const std::optional<Rect>& clip) {
    _toList = toList;
    _tint = tint;
    _clip = clip;
    _gradient = nullptr;
    _scale = glm::length(glm::vec3(toList[1]));
    _vertices.clear();
    _indices.clear();
    _parts.clear();
}

// Only the pointer is kept, so the gradient must live until the last shape under it is added. Null
// ends the shading.
void UiMesh::Shade(const GradientEffect* gradient, const Rect& area) {
    _gradient = gradient;
    _shaded = area;
}

void UiMesh::Shift(glm::vec2 way, glm::vec4 tint) {
    // Moves in the graphic's own units and on top of earlier shifts, while the tint replaces the
    // old one.
    _toList = glm::translate(_toList, glm::vec3(way, 0));
    _tint = tint;
}

glm::vec2 UiMesh::Snap(glm::vec2 place) const {
    // Turned and distorted things have no whole pixels to stand on.
    if (_toList[0][1] != 0 || _toList[1][0] != 0 || _toList[0][0] <= 0 || _toList[1][1] <= 0) return place;
    const glm::vec2 scale(_toList[0][0], _toList[1][1]);
    const glm::vec2 origin(_toList[3]);
    // Scale 2 and origin 0.5 take 1.1 to 2.7, which rounds to 3 and comes back as 1.25.
    return (glm::round(place * scale + origin) - origin) / scale;
}

void UiMesh::Box(const std::shared_ptr<const Picture>& picture, const Rect& box, const Rect& uv,
                 const std::array<glm::vec4, 4>& colours, float slant) {
    const glm::vec2 max = box.Max();
    const glm::vec2 uvMax = uv.Max();
    // y runs up in the box but down in the picture, so the lower corners take uvMax.y. The corners
    // go round the outline, as Append's fan needs.
    const std::array<Corner, 4> corners{{{{box.min.x, box.min.y}, {uv.min.x, uvMax.y}, colours[2]},
                                         {{box.min.x + slant, max.y}, uv.min, colours[0]},
                                         {{max.x + slant, max.y}, {uvMax.x, uv.min.y}, colours[1]},
                                         {{max.x, box.min.y}, uvMax, colours[3]}}};
    Shape(picture, corners);
}

void UiMesh::Fill(const Rect& box, glm::vec4 colour) {
    const UiAtlas::Place& white = UiAtlas::Current().White();
    Box(white.picture, box, {white.uv.Centre(), {0, 0}}, colour);
}

void UiMesh::Shape(const std::shared_ptr<const Picture>& picture, std::span<const Corner> corners) {
    std::array<DrawList::Vertex, MostCorners> placed;
    std::size_t count = 0;
    glm::vec2 low(1e30f), high(-1e30f);
    for (const Corner& corner : corners) {
        const glm::vec3 position = _toList * glm::vec4(corner.place, 0, 1);
        low = glm::min(low, glm::vec2(position));
        high = glm::max(high, glm::vec2(position));
        placed[count++] = {position, corner.uv, corner.colour * _tint};
        if (!_gradient) continue;
        const int axis = _gradient->horizontal ? 0 : 1;
        placed[count - 1].colour *=
            _gradient->At((corner.place[axis] - _shaded.min[axis]) / _shaded.size[axis]);
    }
    if (_clip) {
        const glm::vec2 max = _clip->Max();
        if (low.x >= max.x || low.y >= max.y || high.x <= _clip->min.x || high.y <= _clip->min.y) return;
        if (low.x < _clip->min.x) count = CutOff(placed, count, 0, _clip->min.x, 1);
        if (high.x > max.x) count = CutOff(placed, count, 0, max.x, -1);
        if (low.y < _clip->min.y) count = CutOff(placed, count, 1, _clip->min.y, 1);
        if (high.y > max.y) count = CutOff(placed, count, 1, max.y, -1);
        // Fewer than three corners have no area, and with none left the size - 2 in Append would
        // wrap round.
        if (count < 3) return;
    }
    Append(picture, {placed.data(), count});
}

void UiMesh::Append(const std::shared_ptr<const Picture>& picture,
                    std::span<const DrawList::Vertex> corners) {
    // Only neighbours share a part: going back to an earlier picture opens another one, which
    // keeps the order of drawing.
    if (_parts.empty() || _parts.back().picture != picture) _parts.push_back({picture, 0});
    const auto first = static_cast<std::uint32_t>(_vertices.size());
    _vertices.insert(_vertices.end(), corners.begin(), corners.end());
    // A fan round the first corner: four corners from 8 on give 8, 9, 10 and 8, 10, 11.
    for (std::uint32_t i = 2; i < corners.size(); ++i)
        _indices.insert(_indices.end(), {first, first + i - 1, first + i});
    _parts.back().indexCount += static_cast<std::uint32_t>(corners.size() - 2) * 3;
}
