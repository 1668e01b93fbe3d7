/*
 * Collects the unit's renderers and particle systems and drives their visual state: shadows, hit
 * flash, super armour tint, dissolve and playback speed. EffectInit has to come first, because the
 * setters walk the lists it builds and do nothing while these are empty. The flash and the
 * dissolve are coroutines that write a material value once a frame, and restarting one replaces
 * the run in progress. A dissolve also carries an end callback in _endEvent, which is handed over
 * carefully when runs overlap.
 */
#include "combat/units/AISkillUser.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/figures/Figure.h"
#include "core/GameManager.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/object/Object.h"
#include "tables/heroes/CharacterRows.h"

void AISkillUser::EffectInit() {
    _renderers.clear();
    // The unit itself may still be hidden; what counts is whether a part shows with it.
    const auto gather = [&](const auto& self, const Object& object) -> void {
        // An inactive child is skipped with its whole subtree. The root's own components aren't
        // gathered, since the walk looks at children.
        for (Object* child : object.Children()) {
            if (!child->ActiveSelf()) continue;
            for (Figure* figure : child->GetAll<Figure>()) _renderers.emplace_back(figure);
            for (MeshRenderer* mesh : child->GetAll<MeshRenderer>()) _renderers.emplace_back(mesh);
            self(self, *child);
        }
    };
    gather(gather, GetObject());

    // Base speeds are read once. UpdateSimulationSpeed overwrites particles->speed, so a second
    // reading could store a scaled value as the base: 2 at time scale 0.5 would be kept as 1.
    if (_particleSystems.empty())
        for (ParticleEffect* particles : GetObject().GetAllInChildren<ParticleEffect>())
            _particleSystems.emplace_back(particles, particles->speed);
    OnTimeScaleChanged.Remove(this, &AISkillUser::UpdateSimulationSpeed);
    OnTimeScaleChanged.Add(this, &AISkillUser::UpdateSimulationSpeed);
    if (GameManager::IsInstance()) UseShadow(GameManager::Instance()->UseShadow());
}

void AISkillUser::UseShadow(bool use) {
    for (Renderer* renderer : _renderers)
        if (renderer) renderer->castsShadow = use;
}

void AISkillUser::UpdateSimulationSpeed(float timeScale) {
    // Scaling starts from the stored base, so successive changes don't compound. Null entries and
    // systems with a maximum of 0 are left alone.
    for (const auto& [particles, speed] : _particleSystems)
        if (particles && particles->maximum != 0) particles->speed = speed * timeScale;
}

void AISkillUser::SetOnRenderers(std::string_view name, float value) const {
    for (Renderer* renderer : _renderers)
        if (renderer) renderer->OwnMaterial().SetFloat(name, value);
}

void AISkillUser::ShowRenderers(bool shown) const {
    for (Renderer* renderer : _renderers)
        if (renderer) renderer->SetActive(shown);
}

void AISkillUser::AllMeshEnable() {
    ShowRenderers(true);
    SetDissolveValue(0);
}

void AISkillUser::EffectOff() { SetOnRenderers("_HitLerp", 0); }

void AISkillUser::HitFlash() { _hitEffect.Restart(*this, HitEffectIEnumerator()); }

Routine AISkillUser::HitEffectIEnumerator() {
    constexpr float speed = 2.5f;
    // At 2.5 shares a second the flash lasts about 0.4 seconds of unit time.
    for (float share = 0; share < 1; share += UnitDeltaTime() * speed) {
        SetHitLerpValue(share);
        co_await NextFrame();
    }
    // The loop ends before writing a share of 1, so the final value is set here.
    SetHitLerpValue(1);
}

void AISkillUser::SetHitLerpValue(float value) {
    // Without a battle there is no curve, and the flash fades in a straight line from 1 to 0.
    SetOnRenderers("_HitLerp", Battle() ? Battle()->HitEffectCurve(value) : 1 - value);
}

void AISkillUser::SetSuperArmourColor(float value) {
    if (_characterTableData && _characterTableData->superarmor_display)
        SetOnRenderers("_SuperArmourLerp", value);
}

void AISkillUser::SetDissolveValue(float value) { SetOnRenderers("_DissolveLerp", value); }

void AISkillUser::Dissolve(bool on, float speed, std::function<void()> endEvent) {
    IsEndDispose = false;
    const bool wasRunning = _dissolceCoroutine.Running();
    _dissolceCoroutine.Stop();
    // A run cut short still reports its end, so whoever waits on it isn't left hanging. The
    // callback is moved out of _endEvent before it is called, which keeps it from being called a
    // second time.
    if (const auto replaced = std::exchange(_endEvent, {}); replaced && wasRunning) replaced();
    _endEvent = std::move(endEvent);
    if (on && !Active()) SetActiveInBattle(true);
    _dissolceCoroutine.Restart(*this, DissolveIEnumerator(on, speed));
}

// A value of 0 is fully shown and 1 fully dissolved. The speed is in shares per second, so 2 takes
// half a second.
Routine AISkillUser::DissolveIEnumerator(bool on, float speed) {
    if (on) ShowRenderers(true);
    for (float share = 0; share < 1; share += UnitDeltaTime() * speed) {
        SetDissolveValue(on ? 1 - _dissolveOnCurve(share) : share);
        co_await NextFrame();
    }
    SetDissolveValue(on ? 0 : 1);
    if (!on) {
        ShowRenderers(false);
        SetFloatSpeed(0);
    }
    // The handle is let go and _endEvent emptied before the callback runs, so the callback can
    // start another dissolve and set its own end event without this run clearing it afterwards.
    _dissolceCoroutine.Forget();
    if (const auto ended = std::exchange(_endEvent, {})) ended();
}

// Jumps to the final value and drops the end callback without calling it, unlike Dissolve.
// Renderer visibility isn't touched.
void AISkillUser::ForceStopDissolve(bool on) {
    _dissolceCoroutine.Stop();
    _endEvent = {};
    SetDissolveValue(on ? 0 : 1);
}
