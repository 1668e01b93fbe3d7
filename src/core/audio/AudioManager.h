#pragma once

#include "core/Singleton.h"
#include "core/consts/Screen.h"
#include "ui/SceneState.h"

#include <string>

// Plays the game's sounds and music.
class AudioManager : public Singleton<AudioManager> {
public:
    void SetMute(bool mute);
    void SetBgmVolume(float volume);
    void SetBgmMute(bool mute);
    // Plays a sound once, in the player's voice language where there is one.
    void PoolPlayAudio(const std::string& key, bool loop = false);
    void PlayButtonSound(Consts::ButtonTouchSound type = Consts::ButtonTouchSound::sfx_button_01);
    // The music of a scene, or one of its own.
    void PlayBGM(SceneState scene);
    void PlayBGM(const std::string& key, float volume, float crossFade);
    void StopBGM();
    // Battles have a listener of their own.
    void AudioListenerSwitch(bool on);
    void AudioCheckStop();
};
