#pragma once

#include "engine/object/Routine.h"

#include <glm/vec4.hpp>

#include <functional>
#include <span>
#include <string>
#include <string_view>

class AIModule;
class Object;
class ParticleEffect;
class Renderer;

// Fades and switches for the effects that heroes own.
namespace HeroEffects {

constexpr float FadeRate = 3;

// Calls `show` once a frame with a share that grows by `rate` each second of the unit's time, the last time
// with 1. It ends with the unit, whoever runs it.
//
//     co_await HeroEffects::Fade(*this, [this](float share) { SetActiveAAlpha(1 - share); });
Routine Fade(AIModule& unit, std::function<void(float share)> show, float rate = FadeRate);

// Writes a share into the renderers' own copies of their materials, so that no other unit changes with them.
void SetShare(std::span<const Ref<Renderer>> renderers, std::string_view name, float share);
// The same for one of them, and for the figure of a unit.
void SetShare(Renderer* renderer, std::string_view name, float share);
void SetFigureShare(const AIModule& unit, std::string_view name, float share);
// The colour that a share of "_EmissionLerp" makes the figure glow in.
void SetGlowColour(const AIModule& unit, glm::vec4 colour);

// Shows and starts effects, or hides them. What the template does without is skipped.
void Switch(ParticleEffect* effect, bool on);
void Switch(std::span<const Ref<ParticleEffect>> effects, bool on);
void Show(Object* part, bool shown);
void Show(Renderer* part, bool shown);
// Starts one over, also if it still shows.
void Replay(Object* part);
void Replay(ParticleEffect* effect);

// A sound that has no place in the world. One that loops plays until it is stopped.
void PlaySound(const std::string& key, bool loop = false);
void StopSound(const std::string& key);

}  // namespace HeroEffects
