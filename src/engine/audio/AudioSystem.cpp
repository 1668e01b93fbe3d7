/*
 * Drives the voices of all sources twice a frame: in the Input phase Advance moves their time on
 * and drops those that have ended, and in the Draw phase LetHear starts missing sounds and updates
 * loudness and pause. Time is counted here and not asked of the speakers, so sounds end alike
 * without them. A source joins the list when it starts a voice and leaves once it has none.
 */
#include "engine/audio/AudioSystem.h"

#include "engine/audio/Audio.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"

#include <glm/geometric.hpp>

#include <cmath>

void AudioSystem::OnPhase(FramePhase phase) {
    if (phase != FramePhase::Input && phase != FramePhase::Draw) return;
    // Sounds of the last frame move on before anybody asks for them; new ones are heard when all have had
    // their turn.
    for (const Ref<AudioSource>& source : std::vector(_sources))
        if (source) phase == FramePhase::Input ? Advance(*source) : LetHear(*source);
    std::erase_if(_sources,
                  [](const Ref<AudioSource>& source) { return !source || source->_voices.empty(); });
}

void AudioSystem::OnApplicationPaused(bool paused) {
    _paused = paused;
    for (const Ref<AudioSource>& source : _sources)
        if (source) LetHear(*source);
}

void AudioSystem::Add(AudioSource& source) {
    // A source listed twice would have its time moved on twice a frame.
    if (std::ranges::none_of(_sources, [&](const auto& one) { return one.Get() == &source; }))
        _sources.emplace_back(&source);
}

void AudioSystem::Add(AudioListener& listener) { _listeners.emplace_back(&listener); }
void AudioSystem::Remove(AudioListener& listener) {
    std::erase_if(_listeners, [&](const auto& one) { return !one || one.Get() == &listener; });
}

void AudioSystem::Advance(AudioSource& source) {
    // What began between two frames may be shorter than the last one was.
    if (std::ranges::any_of(source._voices, [](const auto& voice) { return !voice.sound; })) LetHear(source);
    const auto goesOn = [&](AudioSource::Voice& voice) {
        const float length = voice.clip->Length();
        // A voice whose clip has been replaced or taken away ends here, whatever time it had left.
        if (voice.isOwn && voice.clip != source.clip.Get()) return false;
        if (!voice.paused && !_paused) voice.time += Clock::UnscaledDeltaTime();
        if (voice.time < length) return true;
        // The speakers are a little behind.
        if (voice.sound && !voice.soundLoops) std::exchange(voice.sound, nullptr)->LeaveToItsEnd();
        if (!voice.isOwn || !source.loop || length <= 0) return false;
        // The overshoot is kept: with a length of 2, a time of 4.5 becomes 0.5.
        voice.time = std::fmod(voice.time, length);
        return true;
    };
    std::vector<AudioSource::Voice> voices;
    for (AudioSource::Voice& voice : source._voices)
        if (goesOn(voice)) voices.push_back(std::move(voice));
    source._voices = std::move(voices);
}

void AudioSystem::LetHear(AudioSource& source) {
    if (!speakers) return;
    const float loudness = Loudness(source);
    for (AudioSource::Voice& voice : source._voices) {
        // A replaced clip falls silent at once, though its voice stays until the next Advance.
        const bool isReplaced = voice.isOwn && voice.clip != source.clip.Get();
        const float loud = isReplaced ? 0 : loudness * voice.scale;
        const bool isPaused = voice.paused || _paused;
        // A voice paused before it was ever heard gets its sound only when it is resumed.
        if (!voice.sound && !isPaused) {
            voice.soundLoops = voice.isOwn && source.loop;
            voice.sound = speakers->Start(voice.clip, loud, voice.soundLoops, voice.startTime);
        }
        if (voice.sound) voice.sound->Update(loud, isPaused);
    }
}

float AudioSystem::Loudness(const AudioSource& source) const {
    if (source.mute) return 0;
    float loudness = Clamp01(source.volume) * Clamp01(volume);
    // The listener switched on last is at the back; if it is gone, distance doesn't count.
    if (source.spatialBlend > 0 && !_listeners.empty() && _listeners.back()) {
        const float distance =
            glm::distance(source.GetTransform().Position(), _listeners.back()->GetTransform().Position());
        // Beyond nearDistance loudness falls with the inverse of the distance: 10 near, 40 away
        // and a blend of 0.5 give Lerp(1, 0.25, 0.5), or 0.625.
        if (distance > source.nearDistance)
            loudness *= Lerp(1, source.nearDistance / distance, source.spatialBlend);
    }
    return loudness;
}

float Audio::Volume() { return AudioSystem::Current().volume; }
void Audio::SetVolume(float volume) { AudioSystem::Current().volume = volume; }
bool Audio::ConnectToSpeakers() {
    auto& speakers = AudioSystem::Current().speakers;
    // Speakers that are already open are kept; after a failure the next call tries again.
    if (!speakers) speakers = Speakers::Open();
    return speakers != nullptr;
}

void AudioListener::OnEnabled() { AudioSystem::Current().Add(*this); }
void AudioListener::OnDisabled() { AudioSystem::Current().Remove(*this); }
