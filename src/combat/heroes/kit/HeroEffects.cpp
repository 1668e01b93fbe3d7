/*
 * Small helpers that change materials, effects, objects and sounds for heroes. Null renderers,
 * effects and objects are skipped, as is a unit without a figure, so callers needn't check what a
 * template has. Shares are clamped to the range from 0 to 1 before they reach a material. Fade is
 * the only one that takes time; the others act within the call.
 */
#include "combat/heroes/kit/HeroEffects.h"

#include "combat/figures/Figure.h"
#include "combat/units/AIModule.h"
#include "core/audio/AudioManager.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/base/Numbers.h"
#include "engine/object/Object.h"
#include "engine/render/Renderer.h"

Routine HeroEffects::Fade(AIModule& unit, std::function<void(float)> show, float rate) {
    for (float share = 0; share < 1;) {
        // The wait comes first, so `show` isn't called in the frame that starts the fade. At a
        // rate of 3 and 0.1 seconds a frame it gets 0.3, 0.6, 0.9 and 1. While the unit's time
        // stands still, the share does too.
        co_await NextFrame();
        share = Clamp01(share + rate * unit.UnitDeltaTime());
        show(share);
    }
}

void HeroEffects::SetShare(std::span<const Ref<Renderer>> renderers, std::string_view name, float share) {
    for (Renderer* renderer : renderers) SetShare(renderer, name, share);
}

void HeroEffects::SetShare(Renderer* renderer, std::string_view name, float share) {
    // The clamp lets callers pass a share that has run past either end.
    if (renderer) renderer->OwnMaterial().SetFloat(name, Clamp01(share));
}

void HeroEffects::SetFigureShare(const AIModule& unit, std::string_view name, float share) {
    if (Figure* figure = unit.GetInChildren<Figure>()) figure->OwnMaterial().SetFloat(name, Clamp01(share));
}

void HeroEffects::SetGlowColour(const AIModule& unit, glm::vec4 colour) {
    if (Figure* figure = unit.GetInChildren<Figure>())
        figure->OwnMaterial().SetColour("_EmissionColor", colour);
}

void HeroEffects::Switch(ParticleEffect* effect, bool on) {
    if (!effect) return;
    // The effect is made active before it is played. Switching off only hides it.
    effect->SetActive(on);
    if (on) effect->Play();
}

void HeroEffects::Switch(std::span<const Ref<ParticleEffect>> effects, bool on) {
    for (ParticleEffect* effect : effects) Switch(effect, on);
}

void HeroEffects::Show(Object* part, bool shown) {
    if (part) part->SetActive(shown);
}

void HeroEffects::Show(Renderer* part, bool shown) {
    if (part) part->SetActive(shown);
}

// Hiding it first makes the second call a real change, even for a part that is already shown.
void HeroEffects::Replay(Object* part) {
    Show(part, false);
    Show(part, true);
}

void HeroEffects::Replay(ParticleEffect* effect) {
    Switch(effect, false);
    Switch(effect, true);
}

void HeroEffects::PlaySound(const std::string& key, bool loop) {
    // Without an audio manager the sound is left out.
    if (AudioManager* audio = AudioManager::Instance()) audio->PoolPlayAudio(key, loop);
}

void HeroEffects::StopSound(const std::string& key) {
    if (AudioManager* audio = AudioManager::Instance()) audio->StopAudio(key);
}
