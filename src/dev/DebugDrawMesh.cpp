/*
 * Builds flat boxes, sectors and rings as meshes and shows each for a limited time. A Draw method
 * hands its mesh to the renderer, then calls Begin, which notes the owner and activates the shape.
 * OnFrame counts the time and gives the shape back to that owner, whose Dispose hides it and
 * returns it to the pool.
 */
#include "dev/DebugDrawMesh.h"

#include "core/ResourceManager.h"
#include "engine/render/Renderer.h"

#include <glm/trigonometric.hpp>

namespace {

// A flat ring or, from radius 0 on, a disc: pairs of an inner and an outer point, joined to the pair before.
std::shared_ptr<Mesh> Arc(glm::vec3 centre, float rotation, float radiusMin, float radiusMax, float angle,
                          int gap) {
    auto mesh = std::make_shared<Mesh>();
    // An angle of 90 with a gap of 4 gives 23 steps of about 3.9 degrees. Both lower bounds of 1
    // keep the divisions here and in the loop away from zero.
    const int steps =
        std::max(1, SaturatingCast<int>(std::ceil(angle / static_cast<float>(std::max(gap, 1)))));
    for (int i = 0; i <= steps; ++i) {
        const float at =
            glm::radians(rotation - angle / 2 + angle * static_cast<float>(i) / static_cast<float>(steps));
        // Angle 0 points along positive z and 90 along positive x.
        const glm::vec3 way(std::sin(at), 0, std::cos(at));
        mesh->vertices.push_back({centre + way * radiusMin});
        mesh->vertices.push_back({centre + way * radiusMax});
        if (i == 0) continue;
        // The former pair is last - 4 and last - 3, the new one last - 2 and last - 1. With four
        // points the triangles are 0, 1, 3 and 0, 3, 2.
        const auto last = static_cast<std::uint32_t>(mesh->vertices.size());
        mesh->AddTriangle(last - 4, last - 3, last - 1);
        mesh->AddTriangle(last - 4, last - 1, last - 2);
    }
    return mesh;
}

void Show(const Component& on, std::shared_ptr<const Mesh> mesh) {
    if (auto* renderer = on.Get<MeshRenderer>()) renderer->SetMesh(std::move(mesh));
}

}  // namespace

void DebugDrawMesh::Begin(SkillDebugDraw& owner, float displayTime) {
    _skillDebugDraw = &owner;
    _displayTime = displayTime;
    // Shapes are reused, and an old count would end the new display at once.
    _currentTime = 0;
    SetActive(true);
}

void DebugDrawMesh::DrawBox(SkillDebugDraw& owner, float rotation, glm::vec3 size, float displayTime) {
    auto mesh = std::make_shared<Mesh>();
    const glm::quat turn = Euler({0, rotation, 0});
    for (const glm::vec2 corner : {glm::vec2(-1, -1), glm::vec2(1, -1), glm::vec2(-1, 1), glm::vec2(1, 1)})
        mesh->vertices.push_back(
            {_center + turn * glm::vec3(corner.x * size.x / 2, 0, corner.y * size.z / 2)});
    // Corners 1 and 2 form the shared diagonal. Both triangles wind the same way as those of Arc.
    mesh->AddTriangle(0, 2, 1);
    mesh->AddTriangle(2, 3, 1);
    Show(*this, mesh);
    Begin(owner, displayTime);
}

void DebugDrawMesh::DrawCircle(SkillDebugDraw& owner, float rotation, float radius, float angle,
                               float displayTime) {
    DrawDonut(owner, rotation, 0, radius, angle, displayTime);
}

void DebugDrawMesh::DrawDonut(SkillDebugDraw& owner, float rotation, float radiusMin, float radiusMax,
                              float angle, float displayTime) {
    Show(*this, Arc(_center, rotation, radiusMin, radiusMax, angle, _angleGap));
    Begin(owner, displayTime);
}

void DebugDrawMesh::OnFrame() {
    if (!_skillDebugDraw) return;  // it has not drawn anything yet
    if (_currentTime >= _displayTime)
        _skillDebugDraw->Dispose(*this);
    else
        _currentTime += Clock::DeltaTime();
}

void SkillDebugDraw::Init() {
    const auto original = ResourceManager::Instance()->Load<Template>("DebugDrawMesh");
    if (original) _drawCache.Initialize(original->Root().Get<DebugDrawMesh>());
}

void SkillDebugDraw::Dispose(DebugDrawMesh& mesh) {
    mesh.SetActive(false);
    _drawCache.Dispose(&mesh);
}
