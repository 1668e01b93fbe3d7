#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/base/Fields.h"
#include "engine/content/AssetRef.h"
#include "engine/object/Component.h"

#include <memory>
#include <vector>

class PlayingSound;

// Plays sounds: a clip of its own, and any number of others over it. Sounds go on in real time, whatever the
// time scale is, and end when their length has passed, with speakers or without. Hiding or switching off the
// source ends them.
class AudioSource : public Component {
public:
    AudioSource();
    ~AudioSource() override;

    // All of these may change while sounds play. Another clip, or none, ends the one that plays.
    AssetRef<AudioClip> clip;
    float volume = 1;
    bool mute = false;
    bool loop = false;         // the source's own clip only
    bool playOnStart = false;  // whenever the source is switched on
    // How much of the loudness depends on the way to the listener: from 0, none, to 1.
    float spatialBlend = 0;
    float nearDistance = 10;  // up to here a sound is as loud as it can be
    FIELDS(AudioSource, clip, volume, mute, loop, playOnStart, spatialBlend, nearDistance)
    OPERATIONS(AudioSource, Play, Stop, Pause, Resume)

    // Starts the clip at its beginning, or at the time that was set since.
    void Play();
    // Plays another clip over what is there already, at a share of the source's volume.
    void PlayOneShot(std::shared_ptr<AudioClip> other, float scale = 1);
    void Stop();
    void Pause();
    void Resume();

    // Whether anything is to be heard from it; a paused sound is not.
    bool IsPlaying() const;
    // Where the clip is, in seconds.
    float Time() const;
    void SetTime(float seconds);

    void OnEnabled() override;
    void OnDisabled() override { Stop(); }

private:
    friend class AudioSystem;

    struct Voice {
        std::shared_ptr<AudioClip> clip;
        float scale = 1;
        bool isOwn = false;
        bool paused = false;
        float time = 0;
        float startTime = 0;
        std::unique_ptr<PlayingSound> sound;
        bool soundLoops = false;
    };

    const Voice* Own() const;
    void Start(std::shared_ptr<AudioClip> other, float scale, bool isOwn, float time);

    std::vector<Voice> _voices;
    float _startTime = 0;
};
