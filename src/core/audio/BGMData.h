#pragma once

#include "engine/audio/AudioSource.h"

#include <array>
#include <string>

// Plays looping music on two sound sources, so that one piece can fade into the next.
class BGMData {
public:
    void SetSource(AudioSource& source1, AudioSource& source2);
    // The loudness of all its music.
    void SetVolume(float volume);

    // Fades over when music plays, and begins at once when none does. Unknown music is silence.
    void PlayBGM(const std::string& key, float volume, float crossFade);
    // How loud the music is that plays now, until the next piece.
    void SetCurrentVolume(float volume);
    void Stop();
    void Pause();
    void Resume();
    // Takes a fade on by some real seconds: music goes on while the game's time stands still.
    void Advance(float seconds);

private:
    struct Channel {
        Ref<AudioSource> source;
        float volume = 1;
        float share = 0;  // of a fade

        void Silence();
    };

    void Apply();

    std::array<Channel, 2> _channels;
    std::size_t _current = 0;
    bool _isPlay = false;
    float _volume = 1;
    float _fadeSpeed = 0;  // shares a second; 0: nothing fades
};
