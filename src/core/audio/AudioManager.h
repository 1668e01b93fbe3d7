#pragma once

#include "core/Singleton.h"

// Plays the game's sounds and music.
class AudioManager : public Singleton<AudioManager> {
public:
    void SetMute(bool mute);
    void SetBgmVolume(float volume);
    void SetBgmMute(bool mute);
};
