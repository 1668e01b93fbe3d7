#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

// Triangles in memory, seen from the side on which their corners run clockwise. Whoever changes a mesh raises
// its version, so that a renderer knows to take it over again.
struct Mesh {
    struct Vertex {
        glm::vec3 position{0};
        glm::vec3 normal{0, 1, 0};
        glm::vec2 uv{0};  // from the picture's top left
        glm::vec4 colour{1};
    };

    std::vector<Vertex> vertices;
    std::vector<std::uint32_t> indices;
    std::uint32_t version = 1;

    void SetColour(glm::vec4 colour);
    void AddTriangle(std::uint32_t a, std::uint32_t b, std::uint32_t c);
    // Faces that share no corners get flat normals, others smooth ones.
    void ComputeNormals();

    // Simple shapes of the size 1, or none for another name: "Box", "Sphere", "Capsule" (2 high), "Cylinder"
    // (2 high), "Cone", "Quad" (upright, faces backwards) and "Plane" (lies on the ground).
    static std::shared_ptr<const Mesh> Shape(std::string_view name);
};
