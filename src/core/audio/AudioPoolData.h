#pragma once

#include "engine/audio/AudioSource.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// A loaded clip under the name by which the game asks for it.
struct AudioCashData {
    std::string key;
    std::shared_ptr<AudioClip> clip;
};

// How a player chooses its next clip.
enum class AudioPlayType {
    Instance,  // it has none of its own: clips are handed to it
    One,       // always its first
    Cycle,
    Random,
    Pick,   // the one that is asked for by name
    Direct  // at random, cutting off what it says still: voices
};

// Plays sounds on a sound source, several at once if need be.
class AudioPoolData {
public:
    using Clips = std::vector<std::shared_ptr<const AudioCashData>>;

    AudioPoolData(AudioPlayType type, Clips clips, AudioSource& source, bool ownsSource);
    ~AudioPoolData();
    AudioPoolData(const AudioPoolData&) = delete;
    AudioPoolData& operator=(const AudioPoolData&) = delete;

    // Its own loudness, from 0 to 1. The source plays at that times the master factor.
    float Volume() const { return _volume; }
    void SetVolume(float volume);
    void SetMasterVolume(float factor);
    // The length of its first clip in seconds.
    float ClipRange() const { return _clips.empty() ? 0 : _clips.front()->clip->Length(); }

    const Clips& GetClips() const { return _clips; }
    bool Uses(std::string_view key) const;
    // None when it has no clips, or picks by name and has none of this name.
    const AudioCashData* ChooseClip(std::string_view name = {});
    void Play(const std::shared_ptr<AudioClip>& clip, float scale = 1);
    // Plays its first clip again and again.
    void PlayLoop();
    void EndLoop();
    void Stop();
    void Pause();
    void UnPause();
    bool IsPaused() const { return _paused; }
    bool HasEnded() const { return !_source || (!_paused && !_source->IsPlaying()); }

private:
    AudioPlayType _type;
    Clips _clips;
    Ref<AudioSource> _source;
    bool _ownsSource;
    float _volume = 1;
    float _masterVolume = 1;
    bool _paused = false;
    std::size_t _next = 0;
};
