#pragma once

#include "combat/heroes/kit/HeroEffects.h"

#include <string>
#include <vector>

// A share in the materials of some parts of a hero, which fades in and out in the hero's time. A fade takes
// over from the last one wherever that has got to, and a hero that is hidden meanwhile is left at its goal.
//
//     _glow.Init(*this, Renderers(), "_RimForce");
//     _glow.Fade(true);
class HeroGlow {
public:
    // It begins at 0.
    void Init(AIModule& hero, std::vector<Ref<Renderer>> renderers, std::string name,
              float rate = HeroEffects::FadeRate);
    void Fade(bool on);
    // At once.
    void Switch(bool on);
    // For the hero's OnDisabled.
    void Finish() { Switch(_isOn); }
    bool IsOn() const { return _isOn; }

private:
    Routine Fading();
    void SetShare(float share);

    Ref<AIModule> _hero;
    std::vector<Ref<Renderer>> _renderers;
    std::string _name;
    float _rate = 0;
    bool _isOn = false;
    float _share = 0;
    RoutineSlot _fade;
};
