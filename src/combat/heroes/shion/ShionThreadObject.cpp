/*
 * Keeps a thread on its marked unit, shows the look for its stacks, and gives it back to ShionUnit
 * for another use. Init has to come first; each UpdateThreadStack then starts the time limit anew.
 * Following the unit and waiting for the cut's effect share one routine slot, so the thread does
 * only one of them at a time.
 */
#include "combat/heroes/shion/ShionThreadObject.h"

#include "combat/heroes/kit/HeroEffects.h"
#include "combat/heroes/shion/ShionUnit.h"
#include "engine/animation/ParticleEffect.h"
#include "engine/base/Clock.h"

namespace {

void PutAtHeight(Object* part, float height) {
    if (!part) return;
    const glm::vec3 place = part->GetTransform().Position();
    part->GetTransform().SetPosition({place.x, height, place.z});
}

}  // namespace

void ShionTreadObjectData::ShowTied(bool on) const {
    HeroEffects::Switch(StartEffect, on);
    HeroEffects::Switch(LoopEffect, on);
}

void ShionTreadObjectData::ShowCut(bool on) const {
    HeroEffects::Switch(EndEffect, on);
    HeroEffects::Switch(ThreadEndParticle, on);
}

void ShionThreadObject::Init(ShionUnit& owner) {
    _shionUnit = &owner;
    _stack = 0;
    CloseEffects();
}

void ShionThreadObject::CloseEffects() const {
    for (const auto& [stacks, look] : _effectDict) {
        look.ShowTied(false);
        look.ShowCut(false);
    }
}

int ShionThreadObject::Stack() const {
    // Ten stacks count as 11 while Canna is there, so the looks need an entry for 11 too; nine
    // stay nine.
    return _stack == MostStacks && _shionUnit && _shionUnit->ActiveCanna() ? MostStacks + 1 : _stack;
}

void ShionThreadObject::UpdateThreadStack(AIModule& unit, int stack) {
    _unit = &unit;
    // Kept as a number, so that the entry in the owner's dictionary can still be removed when the
    // unit itself is gone.
    _tagetInstanceID = unit.GetObject().Id();
    _stack = stack;
    GetTransform().SetPosition(unit.Position());
    if (_threadParticle && !_threadParticle->ActiveSelf()) HeroEffects::Switch(_threadParticle, true);
    PutAtHeight(_particlePos,
                unit.CustomDebuffPivot ? unit.CustomDebuffPivot->GetTransform().Position().y : 1.3f);
    PutAtHeight(_threadObjectParent, unit.Position().y + 0.7f);
    // The look of the former count would otherwise stay on. A count without a look shows none.
    CloseEffects();
    if (const ShionTreadObjectData* look = _effectDict.Find(Stack())) look->ShowTied(true);
    _duringCo.Restart(*this, DuringCo());
}

Routine ShionThreadObject::DuringCo() {
    for (float elapsed = 0; elapsed < _duringTime; elapsed += Clock::DeltaTime()) {
        co_await NextFrame();
        if (!_unit || _unit->IsDead()) break;
        GetTransform().SetPosition(_unit->Position());
    }
    // Without its owner there is nobody to take the thread back, so it destroys itself.
    if (!_shionUnit) co_return GetObject().Destroy();
    _shionUnit->ReturnThreadObjectOnlyDictionary(_tagetInstanceID);
    _shionUnit->ReturnThreadObjectOnlyObj(*this);
}

void ShionThreadObject::UseEnd() {
    // Stopped first, or DuringCo could give the thread back a second time.
    StopCo();
    HeroEffects::Switch(_threadParticle, false);
    _shionUnit->ReturnThreadObjectOnlyDictionary(_tagetInstanceID);
    const ShionTreadObjectData* look = _effectDict.Find(Stack());
    // Without an effect there is no end to wait for, so the thread goes back at once.
    if (!look || look->EndEffect.empty()) return _shionUnit->ReturnThreadObjectOnlyObj(*this);
    look->ShowTied(false);
    look->ShowCut(true);
    _duringCo.Restart(*this, EndParticleCloseCo(look->EndEffect.front()));
}

Routine ShionThreadObject::EndParticleCloseCo(Ref<ParticleEffect> effect) {
    co_await Until([&] { return !effect || !effect->IsAlive(); });
    if (_shionUnit) _shionUnit->ReturnThreadObjectOnlyObj(*this);
}
