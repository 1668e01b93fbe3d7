#include "core/audio/AudioPoolData.h"

#include "engine/base/Random.h"
#include "engine/object/Object.h"

#include <algorithm>

AudioPoolData::AudioPoolData(AudioPlayType type, Clips clips, AudioSource& source, bool ownsSource)
    : _type(type), _clips(std::move(clips)), _source(&source), _ownsSource(ownsSource) {}

AudioPoolData::~AudioPoolData() {
    if (_ownsSource && _source) Object::DestroyNow(*_source);
}

void AudioPoolData::SetVolume(float volume) {
    if (_source) _source->volume = volume;
}

bool AudioPoolData::Uses(std::string_view key) const {
    return std::ranges::any_of(_clips, [&](const auto& one) { return one->key == key; });
}

const AudioCashData* AudioPoolData::ChooseClip() {
    if (_clips.empty()) return nullptr;
    if (_type != AudioPlayType::Cycle) return _clips[Random::Range(0, static_cast<int>(_clips.size()))].get();
    return _clips[_next++ % _clips.size()].get();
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

void AudioPoolData::Stop() {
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
