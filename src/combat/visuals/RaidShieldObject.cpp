/*
 * Switches a group of looping effects on at full alpha, or lets them run out while a tween fades
 * them.
 */
#include "combat/visuals/RaidShieldObject.h"

#include "combat/visuals/EffectTint.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/animation/Tween.h"
#include "engine/base/Clock.h"

void RaidShieldObject::On() {
    // A fade still running would lower the alpha again after it is set to 1 below.
    _fade.Stop();
    for (const Ref<ParticleEffect>& effect : _particleSystems) {
        effect->loop = true;
        SetAlpha(*effect, 1);
        effect->Play();
    }
}

void RaidShieldObject::Off() {
    for (const Ref<ParticleEffect>& effect : _particleSystems) effect->loop = false;
    _fade.Restart(*this, Fade());
}

Routine RaidShieldObject::Fade() {
    constexpr float seconds = 1.75f;
    return Tween(seconds, Clock::DeltaTime, [this](float faded) {
        for (const Ref<ParticleEffect>& effect : _particleSystems) SetAlpha(*effect, 1 - faded);
    });
}
