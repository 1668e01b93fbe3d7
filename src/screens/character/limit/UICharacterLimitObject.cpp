/*
 * Shows a level and a selection on a set of meshes, and moves their pivot between stored views.
 * The look rests on _level and _selected alone: a change to either ends in UpdateLook, which
 * rewrites both material values on every renderer. Movement is apart from that: one routine slot
 * holds the running glide, and a new glide or a fresh showing stops it first.
 */
#include "screens/character/limit/UICharacterLimitObject.h"

#include "engine/base/Clock.h"
#include "engine/render/Renderer.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

void UICharacterLimitObject::Show(int level) {
    Hang();
    _selected = None;
    UpdateUI(level);
    // Stopped before the pivot is placed, or a glide still under way would pull it off the whole
    // view again.
    _pivotMoveCo.Stop();
    const View whole = _vectorDict.Get(None);
    _pivot->GetTransform().SetLocalPosition(whole.Pos);
    _pivot->GetTransform().SetLocalScale(whole.Scale);
}

void UICharacterLimitObject::UpdateUI(int level) {
    _level = level;
    UpdateLook();
}

void UICharacterLimitObject::UpdateSelectUI(int slotIndex) {
    _selected = slotIndex;
    UpdateLook();
}

void UICharacterLimitObject::UpdateLook() const {
    for (const auto& [slot, renderers] : _meshDict)
        for (const auto& renderer : renderers) {
            // Starts from the overrides already there, so that values other than the two below are
            // kept.
            MaterialValues values = renderer->Overrides();
            // Slots count from 0: level 2 lights slots 0 and 1, and slot 2 is the next to reach.
            values.SetFloat("_EmissionLerp", slot < _level ? 1.0f : 0.0f);
            values.SetFloat("_RimForce", slot == _selected ? 1.0f : 0.0f);
            renderer->SetOverrides(std::move(values));
        }
}

void UICharacterLimitObject::PivotMove(int slotIndex) {
    _pivotMoveCo.Stop();
    // A slot without a stored view leaves the pivot where the stopped glide had brought it.
    if (const View* target = _vectorDict.Find(slotIndex)) _pivotMoveCo.Restart(*this, Move(*target));
}

// Each frame covers a growing share of the way that is left.
Routine UICharacterLimitObject::Move(View target) {
    constexpr float LongestSeconds = 0.99f, Near = 0.05f;
    Transform& pivot = _pivot->GetTransform();
    for (float time = 0; time < LongestSeconds; time += Clock::DeltaTime()) {
        // The clamp keeps the mix between here and the target. Two frames with a share of 0.5
        // cover half the way, then three quarters.
        const float share = std::clamp(_animCurve(time), 0.0f, 1.0f);
        pivot.SetLocalPosition(glm::mix(pivot.LocalPosition(), target.Pos, share));
        pivot.SetLocalScale(glm::mix(pivot.LocalScale(), target.Scale, share));
        if (glm::distance(pivot.LocalPosition(), target.Pos) < Near &&
            glm::distance(pivot.LocalScale(), target.Scale) < Near)
            co_return;
        co_await NextFrame();
    }
}
