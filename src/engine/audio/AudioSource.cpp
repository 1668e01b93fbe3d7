/*
 * Keeps the list of voices that a source plays; AudioSystem moves their time on, makes them
 * audible and removes them when they end. Start adds a voice and reports the source there, but
 * does nothing while the source is off or hidden.
 */
#include "engine/audio/AudioSource.h"

#include "engine/audio/AudioSystem.h"

#include <algorithm>

// Defined here because the header only declares PlayingSound, which the voices' unique_ptr must
// know in full to destroy it.
AudioSource::AudioSource() = default;
AudioSource::~AudioSource() = default;

const AudioSource::Voice* AudioSource::Own() const {
    for (const Voice& voice : _voices)
        if (voice.isOwn && voice.clip == clip.Get()) return &voice;
    return nullptr;
}

void AudioSource::Start(std::shared_ptr<AudioClip> other, float scale, bool isOwn, float time) {
    if (!other || !Enabled() || !ActiveInHierarchy()) return;
    _voices.push_back(
        {.clip = std::move(other), .scale = scale, .isOwn = isOwn, .time = time, .startTime = time});
    AudioSystem::Current().Add(*this);
}

void AudioSource::Play() {
    // Only the source's own voice starts over; one-shots play on.
    std::erase_if(_voices, [](const Voice& voice) { return voice.isOwn; });
    Start(clip.Get(), 1, true, std::exchange(_startTime, 0.0f));
}

void AudioSource::PlayOneShot(std::shared_ptr<AudioClip> other, float scale) {
    Start(std::move(other), scale, false, 0);
}

void AudioSource::Stop() {
    _voices.clear();
    _startTime = 0;
}

void AudioSource::Pause() {
    for (Voice& voice : _voices) voice.paused = true;
}

void AudioSource::Resume() {
    for (Voice& voice : _voices) voice.paused = false;
}

bool AudioSource::IsPlaying() const {
    return std::ranges::any_of(_voices, [&](const Voice& voice) {
        return !voice.paused && (!voice.isOwn || voice.clip == clip.Get());
    });
}

float AudioSource::Time() const {
    const Voice* own = Own();
    return own ? own->time : _startTime;
}

void AudioSource::SetTime(float seconds) {
    _startTime = std::max(seconds, 0.0f);
    for (Voice& voice : _voices) {
        if (!voice.isOwn) continue;
        voice.time = voice.startTime = _startTime;
        // Without its sound the voice is started afresh by AudioSystem, at the new startTime.
        voice.sound.reset();
    }
}

void AudioSource::OnEnabled() {
    if (playOnStart) Play();
}
