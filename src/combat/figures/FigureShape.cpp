/*
 * Turns one shape of a figure into triangles and appends them to the figure's mesh. For each copy,
 * AddTo has MeshOfCopy bend a grid of surface points into place, and AppendSurface writes the
 * result once as the body and, if the shape is outlined, once more as a slightly larger shell. The
 * table of cuts decides by detail how many pieces a surface gets and from which girth it has an
 * outline.
 */
#include "combat/figures/FigureShape.h"

#include "engine/object/Transform.h"
#include "engine/render/Mesh.h"

#include <glm/gtc/constants.hpp>

#include <algorithm>
#include <cmath>

namespace {

// Added after the shape has been sized, so thin and thick shapes get lines of the same width.
constexpr float OutlineWidth = 0.009f;
// Multiplied with the paint, so an outline is a darker tint of its own surface and keeps its
// alpha.
constexpr glm::vec4 OutlineShade(0.36f, 0.27f, 0.33f, 1);

// Makes a circle's sine or cosine squarer, the more the smaller the power is.
float Squared(float value, float power) { return std::copysign(std::pow(std::abs(value), power), value); }

// The surface at size 1; both shares go from 0 to 1.
glm::vec3 SurfacePoint(const FigureShape& shape, float along, float around) {
    const float turn = around * glm::two_pi<float>();
    if (shape.kind == FigureShapeKind::Ring) {
        const float angle = glm::radians(shape.arc) * (0.5f - along);
        // An open ring thins out to nothing at both ends. The absolute value keeps the root
        // defined where rounding makes the last sine slightly negative.
        const float girth = shape.arc < 360 ? std::sqrt(std::abs(std::sin(along * glm::pi<float>()))) : 1;
        // With a thickness of 0.2 the band of a whole ring reaches from radius 0.3 to 0.5, so the
        // ring never grows beyond its size.
        const float radius = 0.5f - shape.thick / 2 * (1 + std::sin(turn) * girth);
        return {std::sin(angle) * radius, std::cos(angle) * radius, std::cos(turn) * girth / 2};
    }
    // A power of 1 leaves the circle as it is, while 0.3 pushes values towards 1: 0.5 becomes
    // about 0.81, which gives flat sides with rounded edges.
    const float height = shape.kind == FigureShapeKind::Ball ? 1 : 0.3f;
    const float width = shape.kind == FigureShapeKind::Box ? 0.3f : 1;
    const float angle = along * glm::pi<float>();
    // The ends are set to exactly zero. The tiny rounding error in the sine of pi, raised to 0.3,
    // would leave a visible hole, and DropUnseen could not recognise the point.
    const float radius = along > 0 && along < 1 ? Squared(std::sin(angle), height) / 2 : 0;
    return {Squared(std::sin(turn), width) * radius, Squared(std::cos(angle), height) / 2,
            Squared(std::cos(turn), width) * radius};
}

glm::vec3 OntoHead(glm::vec3 point) {
    // Lengths along the head become angles in radians: with a radius of 0.3, an x of 0.3 is one
    // radian to the side. A point at (0, 0, z) lands straight ahead at 0.3 + z.
    const glm::vec3 angles = point / FigureShape::HeadRadius;
    const glm::vec3 direction(std::sin(angles.x) * std::cos(angles.y), std::sin(angles.y),
                              std::cos(angles.x) * std::cos(angles.y));
    return direction * (FigureShape::HeadRadius + point.z);
}

// Into how many pieces a form cuts its shapes. Around the axis these grow with the girth.
struct Cut {
    std::uint32_t step = 1;
    float start = 0;
    float growth = 0;
    std::uint32_t least = 0;
    std::uint32_t most = 0;
    std::uint32_t rows = 4;  // at least, from top to bottom
    std::uint32_t bentRows = 4;
    std::uint32_t ring = 4;  // around the band of a ring
    float outlined = 0;      // from this girth on: the lines inside a small figure would run together

    std::uint32_t Around(float girth) const {
        // In the finest cut a girth of 0.1 gives 4 * 3 = 12 pieces and one of 0.6 gives 4 * 8 =
        // 32. The limits in the table are multiples of the step too, so each count is.
        return std::clamp(step * static_cast<std::uint32_t>(start + girth * growth), least, most);
    }
};
// Indexed by FigureDetail, so the rows must keep the order of that enum. The 1000 in the last row
// keeps outlines out of shadows.
constexpr Cut Cuts[] = {{4, 3, 9, 12, 32, 10, 12, 12, 0},
                        {2, 4, 8, 8, 18, 6, 8, 6, 0.05f},
                        {1, 5, 12, 6, 12, 4, 4, 4, 0.11f},
                        {1, 4, 8, 5, 8, 4, 4, 4, 0.14f},
                        {1, 4, 8, 5, 8, 3, 3, 4, 1000}};

// Whether it is painted on the head, as eyes are, and has no shape of its own.
bool IsPaint(const FigureShape& shape) { return shape.wrap && !shape.outline && shape.size.z < 0.01f; }

// Surfaces end in a point, where half of their triangles have no area. Of paint, only the front is seen.
void DropUnseen(Mesh& mesh, bool isPaint) {
    std::vector<std::uint32_t> seen;
    for (std::size_t i = 0; i < mesh.indices.size(); i += 3) {
        const auto corner = [&](std::size_t number) {
            return mesh.vertices[mesh.indices[i + number]].position;
        };
        // Two edges from one corner give the third as their difference, and their cross product is
        // the normal that the test below compares with the direction from the head's middle.
        const glm::vec3 across = corner(1) - corner(0), along = corner(2) - corner(0);
        const float least = 1e-5f;
        const bool isPoint =
            std::min({glm::length(across), glm::length(along), glm::length(across - along)}) < least;
        const bool facesHead = glm::dot(glm::cross(across, along), corner(0)) <= 0;
        if (!isPoint && !(isPaint && facesHead))
            seen.insert(seen.end(), &mesh.indices[i], &mesh.indices[i] + 3);
    }
    // The vertices stay, so the remaining indices are still valid.
    mesh.indices = std::move(seen);
}

Mesh MeshOfCopy(const FigureShape& shape, float copy, FigureDetail detail) {
    const Cut& cut = Cuts[static_cast<std::size_t>(detail)];
    const bool isRing = shape.kind == FigureShapeKind::Ring;
    const bool isPlainPaint = IsPaint(shape) && detail != FigureDetail::Fine;
    // Height doesn't count here: a long thin shape needs few pieces around its axis.
    const std::uint32_t full = cut.Around(std::max(shape.size.x, shape.size.z));
    const std::uint32_t around = isRing ? cut.ring : isPlainPaint ? 4 : full;
    // A ring swaps the two directions: its rows run along the arc and need the fine cut, while
    // `around` only goes around the band. For other shapes, 12 pieces around ask for 8 rows, which
    // the finest cut raises to 10.
    const std::uint32_t rows =
        isRing ? full : std::max(full * 2 / 3, shape.bend != 0 ? cut.bentRows : cut.rows);
    const glm::quat turn = Euler(shape.turn);
    const glm::quat orbit = Euler(shape.orbit + shape.step * copy);

    Mesh mesh;
    for (std::uint32_t row = 0; row <= rows; ++row)
        for (std::uint32_t i = 0; i < around; ++i) {
            glm::vec3 point = SurfacePoint(shape, static_cast<float>(row) / static_cast<float>(rows),
                                           static_cast<float>(i) / static_cast<float>(around));
            // From 0 at the foot to 1 at the top. A taper of 0.5 leaves 0.75 of the width halfway
            // up, and the bend has reached only a quarter there, so the foot stays in place.
            const float up = point.y + 0.5f;
            const float width = 1 + (shape.taper - 1) * up;
            point = point * glm::vec3(width, 1, width) * shape.size + glm::vec3(0, 0, shape.bend * up * up);
            // The order matters: the wrap reads the finished place as a position on the head, and
            // the orbit then turns the result around the joint. Copy 0 is neither shifted nor
            // stepped.
            point = turn * point + shape.at + shape.shift * copy;
            mesh.vertices.push_back({orbit * (shape.wrap ? OntoHead(point) : point)});
            // Triangles reach into the row below, whose vertices are only added in the next round,
            // so the last row must not start any.
            if (row == rows) continue;
            const std::uint32_t corner = row * around + i;
            // The last piece joins the first again, so the seam needs no vertices of its own.
            const std::uint32_t beside = row * around + (i + 1) % around;
            mesh.AddTriangle(corner, corner + around, beside);
            mesh.AddTriangle(beside, corner + around, beside + around);
        }
    mesh.ComputeNormals();
    DropUnseen(mesh, IsPaint(shape));
    // The light falls on it as on the head.
    if (isPlainPaint)
        for (Mesh::Vertex& vertex : mesh.vertices) vertex.normal = glm::normalize(vertex.position);
    return mesh;
}

// An outline is the same surface a little further out, of which only the inside is seen.
void AppendSurface(Mesh& mesh, const Mesh& surface, glm::vec4 paint, bool mirrored, bool isOutline,
                   float joint) {
    // The mesh already holds other shapes, so the indices of this surface are moved past their
    // vertices.
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    const glm::vec3 side(mirrored ? -1 : 1, 1, 1);
    for (const Mesh::Vertex& vertex : surface.vertices) {
        const glm::vec3 position = vertex.position + vertex.normal * (isOutline ? OutlineWidth : 0);
        mesh.vertices.push_back(
            {position * side, vertex.normal * side, {joint, 0}, isOutline ? paint * OutlineShade : paint});
    }
    // Mirroring turns the triangles inside out, and so does the outline on purpose. One of the two
    // swaps the last two corners; both together cancel out, and the order stays.
    const std::size_t second = mirrored == isOutline ? 1 : 2;
    for (std::size_t i = 0; i < surface.indices.size(); i += 3)
        mesh.AddTriangle(first + surface.indices[i], first + surface.indices[i + second],
                         first + surface.indices[i + 3 - second]);
}

}  // namespace

void FigureShape::AddTo(Mesh& mesh, glm::vec4 paint, bool mirrored, std::size_t joint,
                        FigureDetail detail) const {
    if (detail == FigureDetail::Shadow && IsPaint(*this)) return;
    // A shape with a girth of 0.1 has its outline in the near cut, which starts at 0.05, but not
    // in the middle one, which starts at 0.11.
    const bool isOutlined =
        outline && std::max(size.x, size.z) >= Cuts[static_cast<std::size_t>(detail)].outlined;
    for (int copy = 0; copy < copies; ++copy) {
        const Mesh surface = MeshOfCopy(*this, static_cast<float>(copy), detail);
        AppendSurface(mesh, surface, paint, mirrored, false, static_cast<float>(joint));
        if (isOutlined) AppendSurface(mesh, surface, paint, mirrored, true, static_cast<float>(joint));
    }
}
