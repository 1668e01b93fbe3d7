#pragma once

#include <memory>

class AudioClip;

// One sound on the speakers. It falls silent when it is destroyed, unless it was left to its end.
class PlayingSound {
public:
    virtual ~PlayingSound() = default;
    virtual void Update(float volume, bool paused) = 0;
    virtual void LeaveToItsEnd() = 0;
};

// The device's sound output.
class Speakers {
public:
    // None when there is no sound device.
    static std::unique_ptr<Speakers> Open();
    virtual ~Speakers() = default;
    // None when the sound can't begin yet: ask again in the next frame.
    virtual std::unique_ptr<PlayingSound> Start(const std::shared_ptr<const AudioClip>& clip, float volume,
                                                bool loop, float time) = 0;
};
