/*
 * Shows, times and hides keyed particle sets, and switches the numbered parts and lasting
 * particles of the same model. A display puts a set back in place if needed, frees or ties it,
 * activates it, may start its timer and notes its key in _activeParticles, which pausing, resuming
 * and LoadTrans walk through. DisableParticle undoes this, whether it is called directly, by the
 * timer or by LoadTrans. Init has to run before the first display, because it saves the places
 * that LoadTran returns the sets to.
 */
#include "combat/skills/AnimationKeyEventReciver.h"

#include "combat/battle/CombatControllerBase.h"
#include "combat/skills/CustomSkillCollider.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "core/YieldWaitCache.h"
#include "engine/animation/ParticleEffect.h"

#include <algorithm>
#include <span>

namespace {

// The one with the index, all for a negative index, or none.
template <class T>
std::span<T> ChosenExtras(std::vector<T>& extras, int index) {
    if (index < 0) return extras;
    // Of three extras, index 1 gives the second alone and index 3 an empty span, so the callers'
    // loops need no range check.
    return index < std::ssize(extras) ? std::span(extras).subspan(index, 1) : std::span<T>();
}

}  // namespace

void CustomCilpObject::Call() const {
    if (_customSkillCollider) _customSkillCollider->Init();
}

void AnimationKeyEventReciver::Init() {
    for (auto& [key, set] : _dataCollection) set.SaveFirstTranOptionValue();
}

void AnimationKeyEventReciver::DisplayParticle(const std::string& key) {
    // Idle counts as a state here, so a set with DetachWhenStateChange can be tied to it; the
    // overload with a time passes None and ties nothing.
    DisplayParticleTransform(key, CharacterState::Idle);
}

void AnimationKeyEventReciver::DisplayParticle(const std::string& key, float time) {
    DisplayParticleTransform(key, CharacterState::None, time);
}

Transform* AnimationKeyEventReciver::DisplayParticleTransform(const std::string& key, CharacterState state,
                                                              float time) {
    ParticlePlayData* set = _dataCollection.Find(key);
    if (!set || !set->Root) return nullptr;
    // Such a set is neither shown nor timed; the caller only gets its transform.
    if (set->ParticleType == ParticleType::DoNotUse) return &set->Root->GetTransform();

    // Off first, so that the activation below is a real change even for a set that already shows.
    set->Root->SetActive(false);
    const bool goesOutside = set->ParticleType == ParticleType::OutSide;
    // A set that is still on its timer, or that may have been left outside the model, returns to
    // its saved place before it shows again.
    if (IsActive(key) || goesOutside || set->DetachWhenStateChange) set->LoadTran();
    if (goesOutside)
        set->OutSide();
    else if (set->DetachWhenStateChange && state != CharacterState::None)
        Tie(*set, state);
    set->Root->SetActive(true);
    if (time != 0) set->ParticleTime(time);
    // A DestroyTime of 0 starts no timer: the set shows until something disables it, and this
    // display doesn't make IsActive true.
    if (set->DestroyTime != 0) DisableParticleLater(key);
    _activeParticles.Add(key);
    return &set->Root->GetTransform();
}

void AnimationKeyEventReciver::Tie(ParticlePlayData& set, CharacterState state) const {
    // The earlier tie goes first, since CacheState has room for one state only and the old
    // subscription couldn't be found again.
    Untie(set);
    if (!AIModule()) return;
    set.CacheState = state;
    AIModule()->AddOnCharacterStateChangePreEnumEvent(state, &set, &ParticlePlayData::StageChangeEvent);
}

void AnimationKeyEventReciver::Untie(ParticlePlayData& set) const {
    // The exchange empties CacheState in the same step, so a second call removes nothing.
    if (const auto state = std::exchange(set.CacheState, std::nullopt); state && AIModule())
        AIModule()->RemoveOnCharacterStateChangePreEnumEvent(*state, &set,
                                                             &ParticlePlayData::StageChangeEvent);
}

void AnimationKeyEventReciver::DisableParticle(const std::string& key) {
    ParticlePlayData* set = _dataCollection.Find(key);
    if (!set || !set->Root) return;
    // Ends a waiting timer, which could otherwise cut short a later display of the same key.
    _disableCoroutines[key].Stop();
    _activeParticles.Remove(key);
    Untie(*set);
    set->Root->SetActive(false);
    set->LoadTran();
}

void AnimationKeyEventReciver::DisableParticleLater(const std::string& key) {
    const ParticlePlayData* set = _dataCollection.Find(key);
    if (!set) return;
    // The battle keeps the time, since a set that was left in the world outlasts a hidden unit.
    Component* battle = GameManager::CurrentBattle();
    _disableCoroutines[key].Restart(battle ? *battle : *this, DisableIEnumerator(key, set->DestroyTime));
}

// The key comes by value because the routine outlives the call that started it.
Routine AnimationKeyEventReciver::DisableIEnumerator(std::string key, float time) {
    // Its effects play in the unit's time as well.
    co_await YieldWaitCache::WaitForSecondsAIModuleIEnumerator(AIModule(), time);
    DisableParticle(key);
}

bool AnimationKeyEventReciver::IsActive(const std::string& key) const {
    const RoutineSlot* timer = _disableCoroutines.Find(key);
    return timer && timer->Running();
}

std::vector<std::string> AnimationKeyEventReciver::GetDataCollectionkeys() const {
    std::vector<std::string> keys;
    for (const auto& [key, set] : _dataCollection) keys.push_back(key);
    std::ranges::sort(keys);
    return keys;
}

bool AnimationKeyEventReciver::UpdateTranOptionValue(const std::string& key, glm::vec3 position,
                                                     glm::quat rotation, glm::vec3 scale) {
    ParticlePlayData* set = _dataCollection.Find(key);
    if (!set || !set->Root) return false;
    Transform& place = set->Root->GetTransform();
    place.SetLocalPosition(position);
    place.SetLocalRotation(rotation);
    place.SetLocalScale(scale);
    // Saved as the new home; otherwise the next LoadTran would undo the change.
    set->SaveFirstTranOptionValue();
    return true;
}

// Pausing picks only effects that play and resuming only those that are paused, so an effect that
// has already finished isn't started again.
void AnimationKeyEventReciver::ParticlePause() {
    for (const std::string& key : _activeParticles)
        for (ParticleEffect* particles : _dataCollection[key].ParticleSystems())
            if (particles->IsPlaying()) particles->SetPaused(true);
}

void AnimationKeyEventReciver::ParticlePlay() {
    for (const std::string& key : _activeParticles)
        for (ParticleEffect* particles : _dataCollection[key].ParticleSystems())
            if (particles->IsPaused()) particles->SetPaused(false);
}

// The active keys are moved out before the walk, because DisableParticle removes each one from
// _activeParticles, which must not change under its own loop.
void AnimationKeyEventReciver::LoadTrans() {
    // What still shows would start over when the unit comes back.
    for (const std::string& key : std::exchange(_activeParticles, {})) DisableParticle(key);
    for (const auto& [key, set] : _dataCollection) set.LoadTran();
}

// Sets that were left in the world don't go with the model by themselves.
void AnimationKeyEventReciver::OnDestroyed() {
    for (const auto& [key, set] : _dataCollection)
        if (set.Root && !set.Root->Parent()) set.Root->Destroy();
}

void AnimationKeyEventReciver::CustomClipObjectOn(int index) {
    for (const Ref<CustomCilpObject>& part : ChosenExtras(_customClipObjects, index)) {
        if (!part) continue;
        part->Clip->SetActive(true);
        part->Call();
    }
}

// An explicit index turns a part off whatever its IsWhenExitOff says; a negative one spares the
// parts where that is false.
void AnimationKeyEventReciver::CustomClipObjectOff(int index) {
    for (const Ref<CustomCilpObject>& part : ChosenExtras(_customClipObjects, index))
        if (part && (index >= 0 || part->IsWhenExitOff)) part->Clip->SetActive(false);
}

void AnimationKeyEventReciver::CustomParticleObjectOn(int index) {
    for (CustomParticleSystem& particles : ChosenExtras(_customParticles, index)) particles.On();
}

// Here an explicit index doesn't overrule IsWhenExitOff, only force does: where it is false, index
// 2 without force changes nothing.
void AnimationKeyEventReciver::CustomParticleObjectOff(int index, bool force) {
    for (CustomParticleSystem& particles : ChosenExtras(_customParticles, index))
        if (force || particles.IsWhenExitOff) particles.Off(AIModule());
}
