/*
 * Moves one material value of several renderers towards 0 or 1. _isOn is the goal and _share the
 * present place; Fading closes the gap frame by frame, while Switch stops it and jumps there. Init
 * must come first, since Fading uses the hero.
 */
#include "combat/heroes/kit/HeroGlow.h"

#include "combat/units/AIModule.h"
#include "engine/base/Numbers.h"
#include "engine/render/Renderer.h"

void HeroGlow::Init(AIModule& hero, std::vector<Ref<Renderer>> renderers, std::string name, float rate) {
    _hero = &hero;
    _renderers = std::move(renderers);
    _name = std::move(name);
    _rate = rate;
    Switch(false);
}

void HeroGlow::Fade(bool on) {
    if (!_hero || !_hero->ActiveInHierarchy()) return Switch(on);
    // Asking again for the same goal leaves a running fade alone.
    if (std::exchange(_isOn, on) != on) _fade.Restart(*_hero, Fading());
}

void HeroGlow::Switch(bool on) {
    _fade.Stop();
    _isOn = on;
    SetShare(on ? 1 : 0);
}

Routine HeroGlow::Fading() {
    // The exact comparison ends because SetShare clamps, so the last step lands on 0 or 1 itself.
    while (_share != (_isOn ? 1.0f : 0.0f)) {
        co_await NextFrame();
        SetShare(_share + (_isOn ? _rate : -_rate) * _hero->UnitDeltaTime());
    }
}

void HeroGlow::SetShare(float share) {
    _share = Clamp01(share);
    HeroEffects::SetShare(_renderers, _name, _share);
}
