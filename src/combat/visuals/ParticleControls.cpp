/*
 * Holds separate components that change particle effects and trails, mostly by walking all effects
 * below their object. Only the rewinder works on a single effect, and runs a routine that its Stop
 * ends.
 */
#include "combat/visuals/ParticleControls.h"

#include "combat/visuals/EffectTint.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/animation/Tween.h"
#include "engine/base/Clock.h"
#include "engine/render/Renderer.h"

void ParticleMaterialBlockController::SetAlpha(float alpha) {
    _alpha = alpha;
    // The leading colons are needed, as the method's own name hides the free function.
    for (ParticleEffect* effect : GetObject().GetAllInChildren<ParticleEffect>()) ::SetAlpha(*effect, alpha);
}

ParticleEffect* ParticleRewinder::Particle() const {
    return _particle ? _particle.Get() : Get<ParticleEffect>();
}

void ParticleRewinder::Play() {
    if (!Particle()) return;
    // A rewind still running would go on setting the effect's time while it plays.
    Stop();
    Particle()->Play();
}

void ParticleRewinder::Rewind(std::function<void()> endCallback) {
    if (!Particle()) return;
    const float duration = Particle()->duration;
    // Time runs down from the end: with a duration of 2, a share of 0.25 shows second 1.5.
    const auto show = [this, duration](float share) { Particle()->Simulate(duration * (1 - share)); };
    _rewindRoutine.Restart(*this, Tween(duration, Clock::DeltaTime, show, std::move(endCallback)));
}

void ParticleRewinder::Stop() {
    _rewindRoutine.Stop();
    if (Particle()) Particle()->Stop();
}

void ParticleSystemScaleController::Active() {
    // Calls add up: with a factor of 2, the second one leaves four times the first size.
    for (ParticleEffect* effect : GetObject().GetAllInChildren<ParticleEffect>()) effect->startSize *= _mul;
}

void ParticlePlaybackTime::OnLateFrame() {
    if (!std::exchange(_pending, false)) return;
    for (ParticleEffect* effect : GetObject().GetAllInChildren<ParticleEffect>()) {
        effect->Simulate(_playBackTime);
        effect->Play();
    }
}

void TrailRendererSwitch::OnDisabled() {
    for (const Ref<TrailRenderer>& trail : _trailRenderers)
        if (trail) trail->Clear();
}
