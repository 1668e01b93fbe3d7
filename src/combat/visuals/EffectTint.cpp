/*
 * Colours renderers through their own colour and sets their alpha through their override values. A
 * tint paints when it is created, and again when it takes a unit's attribute, so a renderer added
 * in between keeps its colour until the next painting.
 */
#include "combat/visuals/EffectTint.h"

#include "combat/units/AIModule.h"
#include "engine/render/Renderer.h"
#include "state/stats/RuntimeStat.h"

#include <array>

namespace {

// By Consts::ATTRIBUTE: none, red, purple, blue, green. They are fuller than those of the screens, since
// light is added to them.
constexpr std::array<glm::vec4, 5> EffectColours{{{1, 0.72f, 0.25f, 1},
                                                  {1, 0.3f, 0.12f, 1},
                                                  {0.66f, 0.3f, 1, 1},
                                                  {0.15f, 0.55f, 1, 1},
                                                  {0.2f, 0.9f, 0.35f, 1}}};

}  // namespace

void EffectTint::TakeAttributeOf(const AIModule& unit) {
    if (!_byAttribute || !unit.GetRuntimeStat()) return;
    const auto attribute = static_cast<std::size_t>(unit.Stats().Currnet_ATTRIBUTE());
    // The cast turns a negative attribute into a huge number, so one check sends everything
    // outside the table to entry 0.
    _colour = EffectColours[attribute < EffectColours.size() ? attribute : 0];
    Paint();
}

void EffectTint::Paint() const {
    // A renderer below a nested EffectTint belongs to that one and is passed over here.
    for (Renderer* renderer : GetObject().GetAllInChildren<Renderer>())
        if (renderer->GetMaterial().Has("_Tinted") && renderer->GetInParent<EffectTint>() == this)
            renderer->colour = _colour;
}

void SetAlpha(Renderer& renderer, float alpha) {
    MaterialValues values = renderer.Overrides();
    values.SetFloat("_Alpha", alpha);
    renderer.SetOverrides(std::move(values));
}
