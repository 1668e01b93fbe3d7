/*
 * Builds flat squares and fans as meshes. UpdateMesh asks the virtual CalculateVertices and
 * CalculateTriangles for the shape, lays uvs over it and hands the result to the mesh renderer.
 * Both circle builders take their rim from Fan, so its vertex order and their indices must change
 * together.
 */
#include "combat/projectiles/MeshBuilder.h"

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/render/Renderer.h"

namespace SkillDisplay {

void MeshBuilder::UpdateMesh() {
    const std::vector<glm::vec3> vertices = CalculateVertices();
    const std::vector<glm::vec2> uvs = GetStandardUvs(vertices, true, true);
    const auto mesh = std::make_shared<Mesh>();
    for (std::size_t i = 0; i < vertices.size(); ++i)
        mesh->vertices.push_back({.position = vertices[i], .uv = uvs[i]});
    mesh->indices = CalculateTriangles();
    mesh->ComputeNormals();
    if (_printDebugInfo)
        Log::Info("{}: {} vertices, {} triangles", Name(), vertices.size(), mesh->indices.size() / 3);
    // Without a renderer beside it the new mesh is simply dropped.
    if (auto* renderer = Get<MeshRenderer>()) renderer->SetMesh(mesh);
}

std::vector<glm::vec2> MeshBuilder::GetStandardUvs(const std::vector<glm::vec3>& vertices,
                                                   bool preserveAspectRatio, bool mapOriginToCenter) {
    if (vertices.empty()) return {};
    glm::vec2 low(vertices.front()), high = low;
    for (const glm::vec2 vertex : vertices) {
        low = glm::min(low, vertex);
        high = glm::max(high, vertex);
    }
    if (mapOriginToCenter) {
        // Bounds from -1 to 3 become -3 to 3, so the origin falls on uv 0.5.
        low = glm::min(low, -high);
        high = -low;
    }
    // The lower limit keeps a shape without width or height from dividing by zero.
    glm::vec2 size = glm::max(high - low, 1e-6f);
    if (preserveAspectRatio) size = glm::vec2(std::max(size.x, size.y));

    std::vector<glm::vec2> uvs;
    for (const glm::vec2 vertex : vertices)
        uvs.push_back(mapOriginToCenter ? vertex / size + 0.5f : (vertex - low) / size);
    return uvs;
}

std::vector<glm::vec3> MeshBuilder::CalculateVertices() const {
    return {{-0.5f, -0.5f, 0}, {0.5f, -0.5f, 0}, {0.5f, 0.5f, 0}, {-0.5f, 0.5f, 0}};
}

std::uint32_t CircleMeshBuilder::GetTriangleCount() const {
    // 5 triangles per radian give 31.4, which is rounded up to 32.
    return SaturatingCast<std::uint32_t>(
        std::ceil(static_cast<float>(_trianglesPerRad) * glm::two_pi<float>()));
}

std::vector<glm::vec3> CircleMeshBuilder::Fan(float radius, float degrees, std::uint32_t rimVertices) const {
    std::vector<glm::vec3> vertices{glm::vec3(0)};
    // At least 1, as the step is divided by it even when the triangle count is 0.
    const auto steps = static_cast<float>(std::max(GetTriangleCount(), 1u));
    for (std::uint32_t step = 0; step < rimVertices; ++step) {
        const float angle = glm::radians(degrees) * (static_cast<float>(step) / steps);
        vertices.emplace_back(radius * std::cos(angle), radius * std::sin(angle), 0);
    }
    return vertices;
}

std::vector<glm::vec3> CircleMeshBuilder::CalculateVertices() const {
    return Fan(1, 360, GetTriangleCount());
}

std::vector<std::uint32_t> CircleMeshBuilder::CalculateTriangles() const {
    std::vector<std::uint32_t> indices;
    // The modulo closes the circle: with 32 triangles the last one is 0, 1, 32.
    for (std::uint32_t i = 1, count = GetTriangleCount(); i <= count; ++i)
        indices.insert(indices.end(), {0, i % count + 1, i});
    return indices;
}

void CircularSectorMeshBuilder::SetAngle(float angleInDegrees) {
    // An angle of 45 opens 90 degrees. An unchanged opening builds no mesh, so a new radius then
    // waits for another UpdateMesh.
    const float opening = angleInDegrees == 0 ? 360 : 2 * angleInDegrees;
    if (std::exchange(_angleInDegrees, opening) != opening) UpdateMesh();
}

std::vector<glm::vec3> CircularSectorMeshBuilder::CalculateVertices() const {
    // An open sector can't end on its first rim vertex, so 32 triangles need 33 on the rim.
    return Fan(_radius, _angleInDegrees, GetTriangleCount() + 1);
}

std::vector<std::uint32_t> CircularSectorMeshBuilder::CalculateTriangles() const {
    std::vector<std::uint32_t> indices;
    for (std::uint32_t i = 0; i < GetTriangleCount(); ++i) indices.insert(indices.end(), {0, i + 2, i + 1});
    return indices;
}

}  // namespace SkillDisplay
