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
    Cycle,
    Random,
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

    // The loudness of its source, from 0 to 1.
    float Volume() const { return _source ? _source->volume : 0; }
    void SetVolume(float volume);
    // The length of its first clip in seconds.
    float ClipRange() const { return _clips.empty() ? 0 : _clips.front()->clip->Length(); }

    const Clips& GetClips() const { return _clips; }
    bool Uses(std::string_view key) const;
    // None when it has no clips.
    const AudioCashData* ChooseClip();
    void Play(const std::shared_ptr<AudioClip>& clip, float scale = 1);
    // Plays its first clip again and again.
    void PlayLoop();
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
    bool _paused = false;
    std::size_t _next = 0;
};
