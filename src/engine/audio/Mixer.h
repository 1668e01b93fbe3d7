#pragma once

#include "engine/audio/Limiter.h"
#include "engine/audio/Speakers.h"

#include <memory>
#include <span>
#include <vector>

// Adds up all sounds that play. The game starts them and says how loud each should be; the device takes the
// sum from a thread of its own. Neither waits for the other. A sound that is stopped, paused or made louder
// gets there within some hundredths of a second, as a leap would be heard as a click.
class Mixer : public Speakers {
public:
    Mixer();
    ~Mixer() override;

    std::unique_ptr<PlayingSound> Start(const std::shared_ptr<const AudioClip>& clip, float volume, bool loop,
                                        float time) override;
    // The next samples, left and right in turn: whole blocks of the limiter.
    void Mix(std::span<float> samples);

protected:
    void StopAll();
    bool IsSilent() const;

private:
    struct Track;
    class TrackSound;

    Track* FreeTrack();

    std::vector<Track> _tracks;
    Limiter _limiter;
};
