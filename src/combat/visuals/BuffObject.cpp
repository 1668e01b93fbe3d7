/*
 * Attaches a pooled effect to a unit, moves it along each late frame, and hands it back when it is
 * disposed of, its time is over or the unit is gone. Wear starts a use and ReturnToPool ends it,
 * with _isOut marking the time between. The fading variant runs a routine on top that lowers the
 * alpha of its renderers.
 */
#include "combat/visuals/BuffObject.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/units/AIModule.h"
#include "combat/units/Buff.h"
#include "combat/visuals/EffectTint.h"
#include "core/GameManager.h"
#include "engine/animation/Tween.h"
#include "engine/base/Clock.h"
#include "engine/render/Renderer.h"

namespace {

constexpr float BuffEffectLift = 0.06f;

// A model without a root bone carries the effect as a whole.
Object* RootBoneOf(const AIModule& unit) {
    // The names are tried in this order, and the first bone found is taken.
    for (const char* name : {"root", "Root", "Armature"})
        if (Object* bone = unit.GetObject().Find(name)) return bone;
    return &unit.GetObject();
}

}  // namespace

void BuffObject::Init(const Buff& buff, const std::string& effectKey, AIModule& target, bool useLifeTime) {
    Init(
        {.effectKey = effectKey, .target = &target, .buffTime = buff.BuffTime(), .useLifeTime = useLifeTime});
}

void BuffObject::Init(const Wearing& wearing) {
    Wear(wearing);
    _targetTran = RootBoneOf(*_target);
    Follow();
    SetActive(true);
}

void BuffObject::Wear(const Wearing& wearing) {
    // The object may be worn again, so it first lets go of the unit it had before. The new target
    // must not be null.
    if (_target) _target->OnActiveChangeEvent.RemoveAll(this);
    _effectKey = wearing.effectKey;
    _target = wearing.target;
    _useLifeTime = wearing.useLifeTime;
    _currentTime = 0;
    _isOut = true;
    _target->OnActiveChangeEvent.Add(this, &BuffObject::ActiveEvent);
    // The event tells only of changes, so the state that the unit is in now is applied by hand.
    ActiveEvent(_target->ActiveSelf());
}

void BuffObject::ActiveEvent(bool active) {
    if (_main) _main->SetActive(active);
}

void BuffObject::Renewal() {
    if (!_isOut) return;
    _currentTime = 0;
    // Switching off and on is what plays the effect anew; the unit and the subscription stay as
    // they are.
    SetActive(false);
    SetActive(true);
}

void BuffObject::Dispose() { ReturnToPool(); }

void BuffObject::ReturnToPool() {
    // Clearing the flag first lets only one call through, so the object can't enter the pool twice
    // for one use.
    if (!std::exchange(_isOut, false)) return;
    if (_target) _target->OnActiveChangeEvent.RemoveAll(this);
    SetActive(false);
    if (CombatControllerBase* battle = GameManager::CurrentBattle())
        battle->DisposeOneTimeParticleCache(_effectKey, *this);
}

void BuffObject::Follow() {
    if (_targetTran)
        GetTransform().SetPosition(_targetTran->GetTransform().Position() + glm::vec3(0, BuffEffectLift, 0));
    if (_useRotationSort) GetTransform().SetRotation(Euler(_rotationSortEuler));
}

void BuffObject::OnLateFrame() {
    Follow();
    if (_useLifeTime) _currentTime += Clock::DeltaTime();
    // Without _useLifeTime, only the loss of the unit ends the effect from here.
    if (!_target || (_useLifeTime && _currentTime >= _lifeTime)) Dispose();
}

void BuffAlphaObject::Init(const Wearing& wearing) {
    BuffObject::Init(wearing);
    // Has to be set before the fade starts, which reckons both its parts from it.
    _buffTime = wearing.buffTime;
    _fade.Restart(*this, Fade());
}

void BuffAlphaObject::Renewal() {
    BuffObject::Renewal();
    _fade.Restart(*this, Fade());
}

Routine BuffAlphaObject::Fade() {
    const auto show = [this](float faded) {
        for (const Ref<Renderer>& renderer : _renderers) SetAlpha(*renderer, 1 - faded);
    };
    // An earlier use may have left the renderers faded out, so they start at full alpha.
    show(0);
    // With a buff of 10 seconds and a _triggerValue of 0.7, it stays full for 7 seconds and fades
    // over the last 3.
    co_await Seconds(_buffTime * _triggerValue);
    co_await Tween(_buffTime * (1 - _triggerValue), Clock::DeltaTime, show);
}
