/*
 * Turns a list of loaded clips and one sound source into a player. The caller asks ChooseClip for
 * a clip, which the play type decides, and hands the result to Play; looping instead goes straight
 * to the first clip. The source may be gone while the player still exists, so every use of it is
 * guarded.
 */
#include "core/audio/AudioPoolData.h"

#include "engine/base/Random.h"
#include "engine/object/Object.h"

#include <algorithm>

AudioPoolData::AudioPoolData(AudioPlayType type, Clips clips, AudioSource& source, bool ownsSource)
    : _type(type), _clips(std::move(clips)), _source(&source), _ownsSource(ownsSource) {}

AudioPoolData::~AudioPoolData() {
    // A borrowed source belongs to the object that lent it and must outlive this player.
    if (_ownsSource && _source) Object::DestroyNow(*_source);
}

void AudioPoolData::SetVolume(float volume) {
    _volume = volume;
    if (_source) _source->volume = _volume * _masterVolume;
}

void AudioPoolData::SetMasterVolume(float factor) {
    _masterVolume = factor;
    // Computed again from the stored loudness, so factors don't pile up: 0.5 under a master of 0.8
    // gives 0.4, however often this is called.
    SetVolume(_volume);
}

bool AudioPoolData::Uses(std::string_view key) const {
    return std::ranges::any_of(_clips, [&](const auto& one) { return one->key == key; });
}

const AudioCashData* AudioPoolData::ChooseClip(std::string_view name) {
    if (_clips.empty()) return nullptr;
    switch (_type) {
        case AudioPlayType::Instance: return nullptr;
        case AudioPlayType::One: return _clips.front().get();
        // With three clips the indexes run 0, 1, 2, 0.
        case AudioPlayType::Cycle: return _clips[_next++ % _clips.size()].get();
        case AudioPlayType::Pick: {
            const auto named =
                std::ranges::find(_clips, name, [](const auto& one) { return std::string_view(one->key); });
            return named == _clips.end() ? nullptr : named->get();
        }
        // Random and Direct both end here; they differ only in Play.
        default: return _clips[Random::Range(0, static_cast<int>(_clips.size()))].get();
    }
}

void AudioPoolData::Play(const std::shared_ptr<AudioClip>& clip, float scale) {
    if (!_source) return;
    if (_type != AudioPlayType::Direct) return _source->PlayOneShot(clip, scale);
    _source->Stop();
    _source->clip = clip;
    _source->Play();
}

void AudioPoolData::PlayLoop() {
    if (!_source || _clips.empty()) return;
    _source->clip = _clips.front()->clip;
    _source->loop = true;
    _source->Play();
}

void AudioPoolData::EndLoop() {
    // The source is not stopped here, only told not to repeat.
    if (_source) _source->loop = false;
}

void AudioPoolData::Stop() {
    // HasEnded is false as long as this flag is set, so a player stopped while paused must lose it
    // to count as ended.
    _paused = false;
    if (_source) _source->Stop();
}

void AudioPoolData::Pause() {
    _paused = true;
    if (_source) _source->Pause();
}

void AudioPoolData::UnPause() {
    _paused = false;
    if (_source) _source->Resume();
}
