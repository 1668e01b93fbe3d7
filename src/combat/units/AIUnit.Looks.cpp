/*
 * Feeds a unit's animator and sets off its visual cues for buffs, hits and death, with a speed
 * value that can fade out by its own count instead of following the caller's.
 */
#include "combat/units/AIUnit.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/visuals/HorizontalShake.h"
#include "combat/visuals/RendererSwitch.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/PathFollower.h"

void AIUnit::SetInterpolation(bool on) {
    // The new setting is stored in either case, but only a change from off to on takes a fresh
    // starting speed, so repeated calls don't restart a fade.
    if (std::exchange(_interpolation, on) == on || !on) return;
    _interpolationValue = _aiPath ? glm::length(_aiPath->DesiredVelocity() * glm::vec3(1, 0, 1)) : 0;
}

void AIUnit::SetFloatSpeed(float value) {
    if (Focurs() && Battle() && Battle()->ActiveTimeScaleEvent()) return;
    const bool slowsDown = _interpolation;
    if (slowsDown) {
        // From 5 the value falls to zero in 0.1 seconds; the step that takes it below zero ends
        // the fade.
        _interpolationValue -= 50 * UnitFixedDeltaTime();
        _interpolation = _interpolationValue >= 0;
        value = std::max(_interpolationValue, 0.0f);
    }
    SetFloat("Speed", value, slowsDown);
}

void AIUnit::PlayBuffToIdle() {
    if (_animator) _animator->SetTrigger("CCEnd");
    _lastPlayAnimation = "Idle";
}

void AIUnit::DeathAnimation() { CrossFadeFixedTime("Death", 0.15f); }

void AIUnit::DeathAerialEnd() { CrossFade("DeathAerialEnd", 0.2f); }

void AIUnit::HitEffect() {
    if (auto* shake = GetInChildren<HorizontalShake>(false)) shake->ShakeStart();
    HitFlash();
}

void AIUnit::RendererSwitch(bool on) {
    if (auto* rendererSwitch = GetInChildren<::RendererSwitch>()) rendererSwitch->Switch(on);
}
