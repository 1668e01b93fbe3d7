/*
 * Runs a timed attack that switches between a ring and a core. Create starts it or toggles the
 * form, and OnLateFrame turns the current form, lets the core strike and counts the time. Both
 * forms share _localTime, so switching never prolongs the run. End hides both forms but keeps this
 * object active for a last second, because its own frames must count that second before the state
 * returns to Ready.
 */
#include "combat/heroes/daduvor/DaduvorActiveA.h"

#include "combat/heroes/daduvor/DaduvorUnit.h"
#include "combat/heroes/kit/HeroEffects.h"
#include "combat/units/UnitHelpers.h"
#include "core/audio/AudioManager.h"
#include "engine/base/Random.h"

namespace {

constexpr float CoreDistance = 3;
constexpr float LingerSeconds = 1;

// Leaves an effect at a place in the scene, and starts it over.
void ReplayAt(Object& effect, const Object& place) {
    // Without a parent the effect neither moves nor vanishes with the object whose place it marks.
    effect.SetParent(nullptr);
    effect.GetTransform().SetPosition(place.GetTransform().Position());
    HeroEffects::Replay(&effect);
}

void ReplayEach(const std::vector<Ref<Object>>& effects, const std::vector<Ref<Object>>& places) {
    // Effects and places are paired by index and the shorter list decides: four effects with three
    // places play three.
    for (std::size_t i = 0; i < std::min(effects.size(), places.size()); ++i)
        ReplayAt(*effects[i], *places[i]);
}

void SetFree(Object& part, glm::vec3 position) {
    // glm puts w first, so this is no rotation. The position is set only after the parent is gone,
    // and so is a place in the scene.
    part.GetTransform().SetLocalRotation({1, 0, 0, 0});
    part.SetParent(nullptr);
    part.GetTransform().SetPosition(position);
    part.SetActive(true);
}

}  // namespace

void DaduvorActiveA::Create(SkillData& skill, const Timing& timing) {
    if (_state == State::Normal) return ToFocus();
    // Ready and End both begin a new run, so a press during the last second does not have to wait.
    // From Focus only the form changes, and clock and timing stay as they are.
    if (_state != State::Focus) {
        _skillData = &skill;
        _timing = timing;
        _localTime = 0;
        skill.StartComboTimeCheckCoroutine(timing.maxTime);
        SetFree(GetObject(), _master->Position());
    }
    ToNormal();
}

void DaduvorActiveA::ToNormal() {
    PlaySounds(_normalClip);
    _state = State::Normal;
    SetFree(*_normalObject, _master->Position());
    ReplayNormalRecall();
    // On a fresh call the core is not out, so there is nothing to dissolve.
    if (_focusObject->ActiveSelf()) {
        ReplayFocusRecall();
        ShowCoreChange(false);
    }
    PutAway(*_focusObject);
}

void DaduvorActiveA::ToFocus() {
    PlaySounds(_focusClip);
    _state = State::Focus;
    const glm::vec3 aim = _master->FreeAim() * glm::vec3(0, 0, 1);
    // The aim is flattened and brought back to length 1, so looking up or down does not shorten
    // the distance. An aim of (0, 0.6, 0.8) puts the core 3 ahead; without normalizing it would be
    // 2.4.
    SetFree(*_focusObject, _master->Position() + SafeNormalize({aim.x, 0, aim.z}) * CoreDistance);
    ShowCoreChange(true);
    ReplayFocusRecall();
    // The flashes take the places of the orbs while the ring is still out, so this comes before it
    // is put away.
    ReplayNormalRecall();
    PutAway(*_normalObject);
}

void DaduvorActiveA::End() {
    if (_state == State::Ready) return;
    if (_state == State::Normal) {
        ReplayNormalRecall();
    } else {
        ShowCoreChange(false);
        ReplayFocusRecall();
    }
    PutAway(*_normalObject);
    PutAway(*_focusObject);
    _state = State::End;
    _endLocalTime = 0;
}

void DaduvorActiveA::OnLateFrame() {
    if (!_master) return;
    const float seconds = _master->UnitDeltaTime();
    if (_state == State::End) {
        _endLocalTime += seconds;
        if (_endLocalTime < LingerSeconds) return;
        _state = State::Ready;
        // Switching this object off also stops its frames until Create makes it active again.
        return PutAway(GetObject());
    }
    Turn(seconds);
    _localTime += seconds;
    if (_localTime < _timing.maxTime && _master->ActiveInHierarchy()) return;
    // This is reached when the time is over or she has left the field. An End that comes from her
    // death skips it, since the state is then no longer Normal or Focus.
    if (_skillData && _master->Breakthrough < 3) _skillData->CoolTimeOnly();
    End();
}

void DaduvorActiveA::Turn(float seconds) {
    if (_state == State::Normal) {
        // Turns a second become degrees for this frame: 2 turns over 0.02 seconds are 14.4
        // degrees.
        _normalObject->GetTransform().Rotate({0, seconds * _timing.normalLoopCount * 360, 0});
        return _normalObject->GetTransform().SetPosition(_master->Position());
    }
    _focusObject->GetTransform().Rotate({0, seconds * _timing.focusLoopCount * 360, 0});
    // The frame's time is added after the loop, so it counts from the next frame on. With a delay
    // of 0.2, a frame of 0.5 seconds brings two strikes in the next one and leaves 0.1. The delay
    // must be above 0.
    for (; _damageTime >= _timing.focusDamageDelay; _damageTime -= _timing.focusDamageDelay)
        _master->ActiveAFocusDamage(_focusObject->GetTransform().Position());
    _damageTime += seconds;
}

void DaduvorActiveA::ShowCoreChange(bool gathers) const {
    (gathers ? _coreOut : _coreIn)->SetActive(false);
    ReplayAt(gathers ? *_coreIn : *_coreOut, *_core);
}

void DaduvorActiveA::ReplayNormalRecall() const { ReplayEach(_normalRecall, _normalRecallTargets); }
void DaduvorActiveA::ReplayFocusRecall() const { ReplayEach(_focusRecall, _focusRecallTargets); }

void DaduvorActiveA::PutAway(Object& part) const {
    part.SetActive(false);
    part.SetParent(&_master->GetObject());
}

void DaduvorActiveA::PlaySounds(const AssetRef<AudioClip>& modeClip) const {
    // Without clips there is no index to draw, and only the sound of the mode plays.
    if (!_changeClip.empty()) {
        _changeAudioSource->clip = _changeClip[Random::Range(0, static_cast<int>(_changeClip.size()))];
        _changeAudioSource->Play();
    }
    _activeAudioSource->clip = modeClip;
    _activeAudioSource->Play();
}

void DaduvorActiveA::OnStarted() {
    AudioManager* audio = AudioManager::Instance();
    if (!audio) return;
    audio->OnExtraBgSound.Add(this, &DaduvorActiveA::SetVolume);
    // The event tells only of later changes, so the present loudness is set by hand.
    SetVolume(audio->BgmLoudness());
}

void DaduvorActiveA::OnDestroyed() {
    if (AudioManager* audio = AudioManager::Instance()) audio->OnExtraBgSound.RemoveAll(this);
}

void DaduvorActiveA::SetVolume(float volume) {
    _changeAudioSource->volume = _activeAudioSource->volume = volume;
}

void DaduvorActiveANormalPart::OnTriggerEntered(Collider& other) {
    AIModule* unit = nullptr;
    const AIFindType findType = Utils::GetAiModule(other, unit);
    // Colliders that belong to no unit leave it null. The place of the orb, not that of the ring's
    // center, becomes the origin of the hit.
    if (unit && _mastar && _mastar->AttackTribeCheck(*unit, true))
        _mastar->ActiveANormalDamage(*unit, findType, GetTransform().Position());
}
