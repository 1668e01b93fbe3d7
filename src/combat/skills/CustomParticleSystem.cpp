/*
 * Switches a group of particles on, and ends it with a delay. On cancels a pending hide and plays
 * the effects; Off starts a routine on the battle that hides the parent after WaitDisable. With
 * AlphaDisable that routine lowers the alpha meanwhile, otherwise Off clears keepParticles on the
 * effects.
 */
#include "combat/skills/CustomParticleSystem.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/base/Clock.h"
#include "engine/object/Object.h"

void CustomParticleSystem::On() {
    if (!ParticleParent) return;
    // Has to come before Stop, after which Running would no longer tell that a fade was under way.
    if (AlphaDisable && _waitDisableCoroutine.Running()) ParticleParent->SetActive(false);
    _waitDisableCoroutine.Stop();
    ParticleParent->SetActive(true);
    // An earlier fade left its low alpha on the renderers.
    if (AlphaDisable) SetAlpha(1);
    for (ParticleEffect* particles : ParticleParent->GetAllInChildren<ParticleEffect>()) {
        particles->keepParticles = true;
        particles->Play();
    }
}

void CustomParticleSystem::Off(AIModule* unit) {
    if (!ParticleParent) return;
    if (CombatControllerBase* battle = GameManager::CurrentBattle(); battle && WaitDisable > 0)
        _waitDisableCoroutine.Restart(*battle, WaitDisableIEnumerator(unit));
    if (AlphaDisable) return;
    for (ParticleEffect* particles : ParticleParent->GetAllInChildren<ParticleEffect>())
        particles->keepParticles = false;
}

Routine CustomParticleSystem::WaitDisableIEnumerator(Ref<AIModule> unit) {
    for (float time = 0; time < WaitDisable;) {
        co_await PhysicsStep();
        // Once the unit is gone, the plain physics step keeps the count going.
        time += unit ? unit->UnitFixedDeltaTime() : Clock::PhysicsStep();
        // With a WaitDisable of 2 and 0.5 gone by, the alpha is 1 - 0.5 / 2 = 0.75.
        if (AlphaDisable) SetAlpha(1 - time / WaitDisable);
    }
    if (ParticleParent) ParticleParent->SetActive(false);
}

void CustomParticleSystem::SetAlpha(float alpha) const {
    if (!ParticleParent) return;
    MaterialValues values;
    values.SetFloat("_Alpha", alpha);
    for (Renderer* renderer : ParticleParent->GetAllInChildren<Renderer>()) renderer->SetOverrides(values);
}
