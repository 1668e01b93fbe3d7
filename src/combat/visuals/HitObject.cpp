/*
 * Plays a hit effect at its shooter's time scale by listening to that unit until the wait is over.
 */
#include "combat/visuals/HitObject.h"

#include "combat/units/AIModule.h"
#include "core/YieldWaitCache.h"
#include "engine/animation/ParticleEffect.h"

void HitObject::Initialize(const std::string& key, Object* target, AIModule& shooter) {
    // This has to come before _shooter changes, or the former shooter would keep its listener.
    Unsubscribe();
    _key = key;
    _target = target;
    _shooter = &shooter;
    shooter.OnTimeScaleChanged.Add(this, &HitObject::UpdateSimulationSpeed);
    // The event reports only changes, so the present scale is taken here.
    UpdateSimulationSpeed(shooter.UnitTimeScale());
    _particleSystem->Play();
    _wait.Restart(*this, Wait());
}

void HitObject::UpdateSimulationSpeed(float timeScale) { _particleSystem->speed = timeScale; }

Routine HitObject::Wait() {
    co_await YieldWaitCache::WaitForSecondsAIModuleIEnumerator(_shooter, _waitTime);
    // From here on the effect keeps the last speed it was given.
    Unsubscribe();
}

void HitObject::Unsubscribe() {
    if (_shooter) _shooter->OnTimeScaleChanged.RemoveAll(this);
}

void HitFollowObject::OnLateFrame() {
    if (_target) GetTransform().SetPosition(_target->GetTransform().Position() + glm::vec3(0, 0.5f, 0));
}
