/*
 * Builds the simple shapes and offers the few operations that change a mesh. Round shapes start as
 * a profile, a line of heights and radii that Turned sweeps around the upright axis; flat ones are
 * put together from square faces. Shape makes all of them on its first call and hands out the same
 * shared meshes afterwards.
 */
#include "engine/render/Mesh.h"

#include <glm/geometric.hpp>

#include <array>
#include <cmath>
#include <numbers>

namespace {

constexpr std::uint32_t Around = 20;

// Turns a profile, given as height and radius from top to bottom, around the upright axis.
Mesh Turned(const std::vector<glm::vec2>& profile) {
    Mesh mesh;
    const auto rings = static_cast<std::uint32_t>(profile.size());
    // Each ring has 21 corners for 20 sides. The last one stands where the first does but has u =
    // 1 instead of 0, or the picture would run backwards across the final side. The profile needs
    // at least two points, as v divides by rings - 1.
    for (std::uint32_t ring = 0; ring < rings; ++ring)
        for (std::uint32_t i = 0; i <= Around; ++i) {
            const float share = static_cast<float>(i) / Around;
            const float angle = share * 2 * std::numbers::pi_v<float>;
            const auto [height, radius] = std::pair(profile[ring].x, profile[ring].y);
            const glm::vec3 position(std::sin(angle) * radius, height, std::cos(angle) * radius);
            mesh.vertices.push_back(
                {position, {}, {share, static_cast<float>(ring) / static_cast<float>(rings - 1)}});
        }
    for (std::uint32_t ring = 0; ring + 1 < rings; ++ring)
        for (std::uint32_t i = 0; i < Around; ++i) {
            // The corner directly below is one ring of 21 further on: in ring 1 the side 3 has the
            // corners 24 and 45.
            const std::uint32_t corner = ring * (Around + 1) + i;
            const std::uint32_t below = corner + Around + 1;
            mesh.AddTriangle(corner, below, corner + 1);
            mesh.AddTriangle(corner + 1, below, below + 1);
        }
    mesh.ComputeNormals();
    return mesh;
}

// A half circle of the radius 0.5 whose middle stands at a height, from the top down or on to the bottom.
void AddArc(std::vector<glm::vec2>& profile, float middle, float from, float to) {
    constexpr int steps = 6;
    for (int i = 0; i <= steps; ++i) {
        // Angles are given in half turns from the top. From 0 to 0.5 the arc runs from the height
        // middle + 0.5 with the radius 0 to the height middle with the radius 0.5.
        const float angle = (from + (to - from) * static_cast<float>(i) / steps) * std::numbers::pi_v<float>;
        profile.emplace_back(middle + std::cos(angle) / 2, std::sin(angle) / 2);
    }
}

// A square of the size 1 that is seen against its normal.
void AddFace(Mesh& mesh, glm::vec3 middle, glm::vec3 normal, glm::vec3 up) {
    // For the normal (0, 0, -1) and up (0, 1, 0) this gives (1, 0, 0), which is to the right for
    // somebody who looks along +z at the face.
    const glm::vec3 right = glm::cross(up, -normal);
    const auto first = static_cast<std::uint32_t>(mesh.vertices.size());
    // Bottom left, top left, top right, bottom right: clockwise as seen from the front. v grows
    // downwards, hence 0.5 - uv.y.
    for (const glm::vec2 uv : {glm::vec2(0, 1), glm::vec2(0, 0), glm::vec2(1, 0), glm::vec2(1, 1)})
        mesh.vertices.push_back({middle + right * (uv.x - 0.5f) + up * (0.5f - uv.y), normal, uv});
    mesh.AddTriangle(first, first + 1, first + 2);
    mesh.AddTriangle(first, first + 2, first + 3);
}

Mesh Box() {
    Mesh mesh;
    constexpr glm::vec3 up(0, 1, 0);
    constexpr glm::vec3 forward(0, 0, 1);
    for (const glm::vec3 side : {glm::vec3(1, 0, 0), glm::vec3(-1, 0, 0), forward, -forward})
        AddFace(mesh, side / 2.0f, side, up);
    // Top and bottom need another up direction, since the cross product with a parallel one would
    // be zero.
    for (const glm::vec3 side : {up, -up}) AddFace(mesh, side / 2.0f, side, forward);
    return mesh;
}

Mesh Face(glm::vec3 normal, glm::vec3 up) {
    Mesh mesh;
    AddFace(mesh, glm::vec3(0), normal, up);
    return mesh;
}

std::vector<glm::vec2> Sphere() {
    std::vector<glm::vec2> profile;
    // Both arcs contain the equator, so two rings coincide there. The triangles between them have
    // no area and add nothing to the normals.
    AddArc(profile, 0, 0, 0.5f);
    AddArc(profile, 0, 0.5f, 1);
    return profile;
}

std::vector<glm::vec2> Capsule() {
    std::vector<glm::vec2> profile;
    // The arcs stand one unit apart, and the sides between their facing rings form the straight
    // part, from 0.5 down to -0.5.
    AddArc(profile, 0.5f, 0, 0.5f);
    AddArc(profile, -0.5f, 0.5f, 1);
    return profile;
}

}  // namespace

void Mesh::SetColour(glm::vec4 colour) {
    for (Vertex& vertex : vertices) vertex.colour = colour;
    ++version;
}

// Does not raise the version, so whoever adds triangles to a mesh already in use has to do that or
// call ComputeNormals at the end.
void Mesh::AddTriangle(std::uint32_t a, std::uint32_t b, std::uint32_t c) {
    indices.insert(indices.end(), {a, b, c});
}

void Mesh::ComputeNormals() {
    for (Vertex& vertex : vertices) vertex.normal = glm::vec3(0);
    for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
        Vertex& a = vertices[indices[i]];
        Vertex& b = vertices[indices[i + 1]];
        Vertex& c = vertices[indices[i + 2]];
        // Left at its full length, which is twice the triangle's area, so that large triangles
        // count for more in a shared corner.
        const glm::vec3 normal = glm::cross(b.position - a.position, c.position - a.position);
        for (Vertex* vertex : {&a, &b, &c}) vertex->normal += normal;
    }
    for (Vertex& vertex : vertices) {
        const float length = glm::length(vertex.normal);
        // A corner without any triangle, or with empty ones alone, has no direction to divide out
        // and gets the upright one.
        vertex.normal = length > 0 ? vertex.normal / length : glm::vec3(0, 1, 0);
    }
    ++version;
}

std::shared_ptr<const Mesh> Mesh::Shape(std::string_view name) {
    // Points that occur twice in a profile give two rings in one place. The cap uses one and the
    // side the other, so no normals are mixed and the edge stays sharp. In the cylinder this
    // happens at the heights 1 and -1.
    static const std::array<std::pair<std::string_view, std::shared_ptr<const Mesh>>, 7> shapes{{
        {"Box", std::make_shared<Mesh>(Box())},
        {"Sphere", std::make_shared<Mesh>(Turned(Sphere()))},
        {"Capsule", std::make_shared<Mesh>(Turned(Capsule()))},
        {"Cylinder",
         std::make_shared<Mesh>(Turned({{1, 0}, {1, 0.5f}, {1, 0.5f}, {-1, 0.5f}, {-1, 0.5f}, {-1, 0}}))},
        {"Cone", std::make_shared<Mesh>(Turned({{0.5f, 0}, {-0.5f, 0.5f}, {-0.5f, 0.5f}, {-0.5f, 0}}))},
        {"Quad", std::make_shared<Mesh>(Face({0, 0, -1}, {0, 1, 0}))},
        {"Plane", std::make_shared<Mesh>(Face({0, 1, 0}, {0, 0, 1}))},
    }};
    for (const auto& [shape, mesh] : shapes)
        if (shape == name) return mesh;
    return nullptr;
}
