/*
 * Builds a ground indicator out of coloured strips. Draw reads the material and decides which
 * strips and edges are needed, AddPatch cuts a strip into triangles, and AddSideEdge adds one side
 * line. All of them place their corners through PointAt, so square and circle share the rest of
 * the code.
 */
#include "combat/visuals/IndicatorRenderer.h"

#include "engine/base/Numbers.h"
#include "engine/object/Object.h"
#include "engine/render/RenderQueue.h"

glm::vec3 IndicatorRenderer::PointAt(float across, float along) const {
    if (_box) return GetTransform().TransformPoint({across - 0.5f, 0, along - 0.5f});
    const Material& material = GetMaterial();
    // An across of 0 gives -90 degrees, the left side. With a quarter turn, an across of 1 gives
    // 90 - 90 = 0, straight ahead.
    const float yaw = glm::radians(360 * Clamp01(material.Float("_Fillpercentage", 1)) * across - 90);
    const float radius = Lerp(material.Float("_FrontMinRadius"), 1, along) / 2;
    return GetTransform().TransformPoint({std::sin(yaw) * radius, 0, std::cos(yaw) * radius});
}

void IndicatorRenderer::AddPatch(RenderQueue& queue, const Patch& patch) const {
    // The square's sides are straight, so one step is enough; the circle's arc is approximated by
    // 56.
    const std::uint32_t steps = _box ? 1 : 56;
    std::vector<Mesh::Vertex> vertices;
    std::vector<std::uint32_t> indices;
    for (std::uint32_t step = 0; step <= steps; ++step) {
        const float across = static_cast<float>(step) / static_cast<float>(steps);
        vertices.push_back({.position = PointAt(across, patch.along.x), .colour = patch.nearColour});
        vertices.push_back({.position = PointAt(across, patch.along.y), .colour = patch.farColour});
        const std::uint32_t last = 2 * step;
        // Each step adds a near and a far corner. Step 1 has last = 2 and joins corners 0, 1, 2
        // and 2, 1, 3.
        if (step > 0) indices.insert(indices.end(), {last - 2, last - 1, last, last, last - 1, last + 1});
    }
    queue.AddTriangles(*this, vertices, indices);
}

void IndicatorRenderer::AddSideEdge(RenderQueue& queue, float across, glm::vec4 edgeColour) const {
    const glm::vec3 from = PointAt(across, 0), to = PointAt(across, 1);
    const glm::vec3 side = SafeNormalize(glm::cross(to - from, {0, 1, 0})) * (_edgeWidth / 2);
    const auto corner = [&](glm::vec3 place) {
        return Mesh::Vertex{.position = place, .colour = edgeColour};
    };
    queue.AddRectangle(
        *this, {corner(from + side), corner(to + side), corner(to - side), corner(from - side)}, nullptr);
}

void IndicatorRenderer::Draw(RenderQueue& queue) {
    const float length = glm::distance(PointAt(0, 0), PointAt(0, 1));
    if (length <= 0) return;
    const Material& material = GetMaterial();
    const glm::vec4 front = material.Colour("_FrontColor"), back = material.Colour("_BackColor");
    // Pale, so that whoever can't tell red from green sees it on any ground.
    const glm::vec4 edge(glm::mix(glm::vec3(front), glm::vec3(1), 0.65f), 0.95f);
    const glm::vec4 fainter(1, 1, 1, 0.55f);
    const float filled = Clamp01(material.Float("_Prograss"));
    // Turns the width into a share of the length: 0.06 on a length of 6 gives 0.01. The cap lets
    // the near and far edges meet in the middle but not overlap.
    const float line = std::min(_edgeWidth / length, 0.5f);

    AddPatch(queue, {{0, 1}, back * fainter, back});
    AddPatch(queue, {{0, filled}, front * fainter, front});
    // The front line lies inside the filled part, and is cut at 0 while less than its own width is
    // filled.
    AddPatch(queue, {{std::max(filled - line, 0.0f), filled}, front, edge});
    AddPatch(queue, {{1 - line, 1}, edge, edge});
    // Without a hole, the near side of a circle is a single point and needs no edge.
    if (_box || material.Float("_FrontMinRadius") > 0) AddPatch(queue, {{0, line}, edge, edge});
    if (_box || material.Float("_Fillpercentage", 1) < 1)
        for (const float across : {0.0f, 1.0f}) AddSideEdge(queue, across, edge);
}
