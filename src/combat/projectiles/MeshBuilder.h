#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"
#include "engine/render/Mesh.h"

#include <vector>

// Flat shapes that show a skill's range. A builder stands beside a mesh renderer and gives it a new mesh
// whenever its shape changes. All lie in the x-y plane.
namespace SkillDisplay {

// A unit square.
class MeshBuilder : public Component {
public:
    void UpdateMesh();

    // Lays a picture over the vertices' bounds, or over a square around them; `mapOriginToCenter` widens the
    // bounds until the origin is their middle.
    static std::vector<glm::vec2> GetStandardUvs(const std::vector<glm::vec3>& vertices,
                                                 bool preserveAspectRatio, bool mapOriginToCenter);

    void OnCreated() override { UpdateMesh(); }

    FIELDS(MeshBuilder, _printDebugInfo)

protected:
    virtual std::vector<glm::vec3> CalculateVertices() const;
    virtual std::vector<std::uint32_t> CalculateTriangles() const { return {0, 3, 1, 1, 3, 2}; }

private:
    bool _printDebugInfo = false;
};

// A circle of the radius 1.
class CircleMeshBuilder : public MeshBuilder {
public:
    std::uint32_t GetTriangleCount() const;

    FIELDS(CircleMeshBuilder, _trianglesPerRad)

protected:
    std::vector<glm::vec3> CalculateVertices() const override;
    std::vector<std::uint32_t> CalculateTriangles() const override;

    // The middle, and so many vertices of a rim that would have one more than triangles.
    std::vector<glm::vec3> Fan(float radius, float degrees, std::uint32_t rimVertices) const;

private:
    int _trianglesPerRad = 5;
};

// A sector from the x axis on. It has as many triangles as a whole circle.
class CircularSectorMeshBuilder final : public CircleMeshBuilder {
public:
    // Half the opening; 0 is a whole circle.
    void SetAngle(float angleInDegrees);
    // Shows with the next mesh.
    void SetRadius(float radius) { _radius = radius; }

    FIELDS(CircularSectorMeshBuilder, _angleInDegrees, _radius)

private:
    std::vector<glm::vec3> CalculateVertices() const override;
    std::vector<std::uint32_t> CalculateTriangles() const override;

    float _angleInDegrees = 270;  // the whole opening
    float _radius = 1;
};

}  // namespace SkillDisplay
