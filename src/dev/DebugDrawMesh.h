#pragma once

#include "core/pools/ObjectPool.h"
#include "engine/object/Component.h"

#include <glm/vec3.hpp>

class SkillDebugDraw;

// Shows the area that a skill hits as a flat shape for a moment.
class DebugDrawMesh final : public Component {
public:
    static constexpr float UsualTime = 2;  // seconds

    // Rotations and angles are in degrees; a sector is centred on the rotation.
    void DrawBox(SkillDebugDraw& owner, float rotation, glm::vec3 size, float displayTime = UsualTime);
    void DrawCircle(SkillDebugDraw& owner, float rotation, float radius, float angle,
                    float displayTime = UsualTime);
    void DrawDonut(SkillDebugDraw& owner, float rotation, float radiusMin, float radiusMax, float angle,
                   float displayTime = UsualTime);

    void OnFrame() override;

    FIELDS(DebugDrawMesh, _center, _angleGap)

private:
    void Begin(SkillDebugDraw& owner, float displayTime);

    glm::vec3 _center{0};
    int _angleGap = 1;  // degrees between two points of an arc
    float _displayTime = 0;
    float _currentTime = 0;
    SkillDebugDraw* _skillDebugDraw = nullptr;
};

// Lends out those shapes.
class SkillDebugDraw {
public:
    void Init();
    DebugDrawMesh* Take() { return _drawCache.GetObject(); }
    void Dispose(DebugDrawMesh& mesh);

private:
    ObjectPool<DebugDrawMesh> _drawCache;
};
