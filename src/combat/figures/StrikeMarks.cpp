/*
 * Turns a direct hit into a short-lived band of triangles that grows over the hit's shape and
 * fades. Show adds a mark, EndAt may cut it short, OnFrame ages it and drops it when its time is
 * up, and Draw builds the mesh anew from the marks that are left. They share one list, and EndAt
 * looks only at its last entry, so it has to come after Show and before the next mark.
 */
#include "combat/figures/StrikeMarks.h"

#include "combat/skills/HitShape.h"
#include "combat/units/AIModule.h"
#include "engine/base/Clock.h"
#include "engine/object/Object.h"
#include "engine/render/RenderQueue.h"
#include "tables/battle/SkillHitRows.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

namespace {

constexpr float MarkSeconds = 0.35f;
constexpr std::uint32_t MarkPieces = 48;

// One cut through a mark, which is a band from a faint inner edge to a bright outer one.
struct MarkCut {
    glm::vec3 inner;
    glm::vec3 outer;
    float strength;
};

// Across the band, the unit's colour thickens and ends in a white edge, which shows on any ground.
constexpr struct MarkStripe {
    float across;
    float brightness;
    float opacity;
} MarkStripes[] = {{0, 0.8f, 0}, {0.45f, 0.9f, 0.5f}, {0.78f, 1.1f, 0.9f}, {0.86f, 4, 1}, {1, 4, 1}};

// `along` goes from 0 to 1 over the band, and `grown` from 0 to 1 over the mark's life.
MarkCut CutOfMark(const Skill_Hit_TableData& hit, glm::vec3 size, float along, float grown, float side) {
    const float bulge = std::sin(along * glm::pi<float>());
    if (hit.collider_type == Consts::COLLIDER_TYPE::box) {
        const float x = (along - 0.5f) * size.x;
        // For a length of 10, a full-grown streak starts at -5 and reaches 5 in the middle but 2.5
        // at the sides.
        const float tip = size.z * (grown * (0.75f + 0.25f * bulge) - 0.5f);
        return {{x * 0.5f, 0, -size.z / 2}, {x, 0, tip}, 0.3f + 0.7f * bulge};
    }
    const float radius = size.x;
    if (hit.collider_angle <= 0) {
        const glm::vec3 out = Euler({0, along * 360, 0}) * glm::vec3(0, 0, 1);
        // The ring is 1.2 thick, or half its radius if that is less: 2.8 to 4 for a radius of 4,
        // but 1 to 2 for a radius of 2.
        return {out * std::max(radius * grown - 1.2f, radius * grown / 2), out * radius * grown, 0.8f};
    }
    // The row's angle counts to either side. With 60 and a side of 1, the swing runs from -60 to
    // 60 when full-grown, but only to -12 at 0.4.
    const float angle = side * hit.collider_angle * (2 * along * grown - 1);
    const glm::vec3 out = Euler({0, 0, side * 10}) * Euler({0, angle, 0}) * glm::vec3(0, 0, radius);
    return {out * (0.85f - 0.6f * bulge * along), out * 0.85f, std::min(2 * along, 1.0f)};
}

}  // namespace

void StrikeMarks::Show(const Skill_Hit_TableData& hit, const HitShape& shape, glm::vec3 position,
                       glm::quat rotation) {
    if (hit.apply_target == Consts::APPLY_TARGET::tg_me || hit.apply_target == Consts::APPLY_TARGET::tg_none)
        return;
    const glm::quat turn = rotation * Euler({0, hit.collider_rotate, 0});
    const bool isWave = hit.collider_type == Consts::COLLIDER_TYPE::sphere && hit.collider_angle <= 0;
    const glm::vec3 center(shape.offset.x, isWave ? 0.15f : 0.7f, shape.offset.z);
    _side = -_side;
    // The pivot angle turns the mark itself, not the way to its centre. The mark keeps the row's
    // address, so the row has to outlive it.
    _marks.push_back(
        {&hit, shape.size, position + turn * center, turn * Euler({0, hit.collider_angle_pivot, 0}), _side});
}

void StrikeMarks::EndAt(const Skill_Hit_TableData& hit, glm::vec3 place) {
    if (hit.collider_type != Consts::COLLIDER_TYPE::box || _marks.empty() || _marks.back().hit != &hit)
        return;
    Mark& mark = _marks.back();
    const glm::vec3 ahead = mark.rotation * glm::vec3(0, 0, 1);
    // With a length of 10 and a place 2 ahead of the centre, the rest is 3: the length becomes 7
    // and the centre moves back by 1.5, so the near end stays put.
    const float rest = mark.size.z / 2 - glm::dot(place - mark.center, ahead);
    if (rest <= 0 || rest >= mark.size.z) return;
    mark.size.z -= rest;
    mark.center -= ahead * (rest / 2);
}

void StrikeMarks::OnFrame() {
    if (_marks.empty()) return;
    const AIModule* unit = GetInParent<AIModule>();
    for (Mark& mark : _marks) mark.age += (unit ? unit->UnitDeltaTime() : Clock::DeltaTime()) / MarkSeconds;
    // Draw relies on ages below 1, or its fade would reach zero and then turn negative.
    std::erase_if(_marks, [](const Mark& mark) { return mark.age >= 1; });
}

void StrikeMarks::Draw(RenderQueue& queue) {
    Mesh mesh;
    for (const Mark& mark : _marks) {
        // Growth starts at 0.4 and is at 0.98 by half the mark's life.
        const float grown = 1 - std::pow(1 - mark.age, 5.0f) * 0.6f;
        const float fade = 1 - mark.age * mark.age;
        for (std::uint32_t i = 0; i <= MarkPieces; ++i) {
            const MarkCut cut =
                CutOfMark(*mark.hit, mark.size, static_cast<float>(i) / MarkPieces, grown, mark.side);
            for (const MarkStripe& stripe : MarkStripes) {
                const auto corner = static_cast<std::uint32_t>(mesh.vertices.size());
                const glm::vec3 place =
                    mark.center + mark.rotation * glm::mix(cut.inner, cut.outer, stripe.across);
                mesh.vertices.push_back(
                    {place, {}, {}, {glm::vec3(stripe.brightness), stripe.opacity * cut.strength * fade}});
                if (i == 0 || &stripe == MarkStripes) continue;
                // Five stripes make a cut, so corner 6 closes a quad with corners 0, 1 and 5.
                const auto before = static_cast<std::uint32_t>(corner - std::size(MarkStripes));
                mesh.AddTriangle(before - 1, before, corner - 1);
                mesh.AddTriangle(corner - 1, before, corner);
            }
        }
    }
    queue.AddTriangles(*this, mesh.vertices, mesh.indices);
}
