/*
 * Declares the world's audio system, which holds the sources and listeners and owns the speakers
 * that sounds play on.
 */
#pragma once

#include "engine/audio/Speakers.h"
#include "engine/object/World.h"

#include <memory>
#include <vector>

class AudioListener;
class AudioSource;

// Moves all sounds on and hands them to the speakers.
class AudioSystem final : public FrameSystem {
public:
    static AudioSystem& Current() { return World::Current().System<AudioSystem>(); }

    void OnPhase(FramePhase phase) override;
    void OnApplicationPaused(bool paused) override;

    // A source with sounds that play.
    void Add(AudioSource& source);
    void Add(AudioListener& listener);
    void Remove(AudioListener& listener);

    float volume = 1;
    // Null when Speakers::Open finds no sound device. A PlayingSound points into the tracks of its
    // mixer, so the speakers have to outlive the sounds started on them.
    std::unique_ptr<Speakers> speakers;

private:
    void Advance(AudioSource& source);
    void LetHear(AudioSource& source);
    float Loudness(const AudioSource& source) const;

    std::vector<Ref<AudioSource>> _sources;
    std::vector<Ref<AudioListener>> _listeners;
    bool _paused = false;
};
