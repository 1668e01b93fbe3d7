#pragma once

#include "core/SceneState.h"
#include "core/Singleton.h"
#include "core/audio/AudioPoolData.h"
#include "core/audio/BGMData.h"
#include "core/consts/Screen.h"
#include "engine/base/Event.h"
#include "engine/base/Ordered.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class AudioListener;
class LocalizeAudioManager;

// Plays the game's sounds and music.
//
// A sound that is simply played has a player of its own, under its name. Units, projectiles and others that
// play through their own sound sources make players under handles from NewGuid() and dispose them when they
// go. Clips are loaded when they are first needed, shared by all players, and given back when nobody uses
// them any more.
//
// Voices are played in the voice language that the player chose. A sound that does not exist is silence, and
// ends at once.
class AudioManager : public Singleton<AudioManager> {
public:
    void InitializeDirect() override;
    void OnFrame() override;

    // Sounds by name. One that repeats does so until it is stopped or played without repeating.
    void PoolPlayAudio(const std::string& key, bool loop = false);
    void PlayButtonSound(Consts::ButtonTouchSound type = Consts::ButtonTouchSound::sfx_button_01);
    void PlayButtonLockSound() { PlayButtonSound(Consts::ButtonTouchSound::sfx_button_02); }
    void PlayChangeCharacter() { PoolPlayAudio("sfx_change_character"); }
    void PlayEnterEventSount(const std::string& soundkey) { PoolPlayAudio(soundkey); }
    // Plays a sound and calls back once when its time is up, also when it was stopped before. Played again
    // meanwhile, it calls everybody back at its last end.
    void PlayAudioEndEvent(const std::string& key, std::function<void()> endCallBack);
    // Stops a sound without calling back.
    void StopAudioEndEvent(const std::string& key);
    // Makes a sound's player in advance. Says whether there is one now.
    bool CashAndPoolAudio(const std::string& key);
    // The same between frames; the callback gets the clip, or none.
    void CashAndPoolAudioAsync(const std::string& key,
                               std::function<void(std::shared_ptr<AudioClip>)> callBack = {});
    // Makes one player for the last sound of a label, and loads the others.
    bool CashAndPoolAudioPack(const std::string& label, const std::string& handle);
    // The name of a voice's recording in the player's voice language.
    std::string ConvertLanClip(const std::string& originkey) const;

    // Players with sources of their own. Making one fails when a clip does not exist; empty keys are passed
    // over.
    bool PoolAudioOutSide(const std::string& handle, AudioPlayType type, const std::vector<std::string>& keys,
                          AudioSource& source);
    void PlayAudio(const std::string& handle);
    // For a player that picks its clips by name.
    void PlayAudio(const std::string& handle, const std::string& localKey);
    void PlayAudio(const std::string& handle, const std::shared_ptr<AudioClip>& clip, float scale = 1);
    // Of a sound that many play at once, as blows and deaths are, each further play is quieter: the second
    // half as loud as it would be alone, the third a third. Only registered sounds are counted.
    void RegisterCheckPlayCount(const std::string& key);
    void PlayAudioCountCheck(const std::string& handle);
    void PlayAudioCountCheck(const std::string& handle, const std::string& key);
    void PlayAudioCountCheck(const std::string& handle, const std::shared_ptr<AudioClip>& clip);
    // Battles and stories begin and end with no sound counted and nobody waiting for an end.
    void AudioCheckStart() { AudioCheckStop(); }
    void AudioCheckStop();
    void DisposeInstancePool(const std::string& handle);

    // The player of a name or handle, or none.
    AudioPoolData* GetAudioPoolData(const std::string& key) const;
    // All players of a sound.
    void StopAudio(const std::string& key);
    void DisposeAudio(const std::string& key);
    void DisposeAll(const std::string& key) { DisposeAudio(key); }
    void PauseAudio(const std::string& key);
    void UnPauseAudio(const std::string& key);
    void PauseAllAudio();
    void UnPauseAllAudio();

    // Loads a clip in advance, and says whether it exists.
    bool CashAudio(const std::string& key) { return GetAudioCashData(key) != nullptr; }
    // Every clip is loaded in the voice language, so this is the same.
    bool CashAudioLocalizeCombat(const std::string& key) { return CashAudio(key); }
    // Loads the sounds of a label, and says whether it has any.
    bool CashAudioPack(const std::string& label);
    std::shared_ptr<AudioClip> GetAudioCashData(const std::string& key);
    // Gives a clip back unless a player uses it.
    void UnuseDipose(const std::string& key);

    // Music: that of a scene, or any other by its name, which fades over from what plays.
    void PlayBGM(SceneState scene);
    void PlayBGM(const std::string& bgmName, float volume = 1, float crossFade = 0.2f);
    // For a screen that had music of its own. One that goes because the player leaves the lobby leaves
    // silence.
    void ReturnToLobbyBGM();
    void SetCurrentBGMVolume(float volume) { _bgmData.SetCurrentVolume(volume); }
    void StopBGM() { _bgmData.Stop(); }
    void PauseBGM() { _bgmData.Pause(); }
    void ResumeBGM() { _bgmData.Resume(); }
    // Stories have music of their own, on sources of their own.
    void SetSequenceSource(AudioSource& source1, AudioSource& source2);
    void PlaySequenceBGM(const std::string& bgmName, float volume = 1, float crossFade = 0.5f);
    void StopSequenceBGM() { _sequenceBGMData.Stop(); }
    void PauseSequenceBGM() { _sequenceBGMData.Pause(); }
    void ResumeSequenceBGM() { _sequenceBGMData.Resume(); }

    // The master factor, which every player and the music are multiplied with.
    float Volume() const { return _volume; }
    void SetVolume(float volume);
    Event<float> OnExtraMasterSound;

    // What the player chose in the options. How loud everything is together is `Audio::Volume`; here is only
    // whether he has muted it.
    bool Mute() const { return _mute; }
    void SetMute(bool mute);
    float GetBgmVolume() const { return _bgmVolume; }
    void SetBgmVolume(float volume);
    bool GetBgmMute() const { return _bgmMute; }
    void SetBgmMute(bool mute);
    // Of all that is no music. A voice is a sound with "_v_" in its key.
    void SetEffectLoudness(float loudness);
    void SetVoiceLoudness(float loudness);
    // Others that play music follow its loudness.
    float BgmLoudness() const { return _bgmMute ? 0 : _bgmVolume * _volume; }
    Event<float> OnExtraBgSound;

    // Battles have a listener of their own.
    void AudioListenerSwitch(bool on);

private:
    std::shared_ptr<const AudioCashData> Cash(const std::string& key);
    float CountPlay(const std::string& key, const AudioClip& clip);
    void TellLoudness(AudioPoolData& player) const;
    void AddPlayer(const std::string& handle, std::unique_ptr<AudioPoolData> player);
    void EndPausedAudio();
    void TellBgmLoudness();

    Ref<AudioListener> _listener;
    std::shared_ptr<const LocalizeAudioManager> _localizeAudioManager;
    OrderedMap<std::string, std::shared_ptr<const AudioCashData>> _audioCash;
    OrderedMap<std::string, std::unique_ptr<AudioPoolData>> _players;
    OrderedMap<std::string, std::vector<double>> _playCounts;  // when each play of a counted sound ends
    struct AudioTimeData {
        float Time = 0;  // seconds left
        std::vector<std::function<void()>> CallBacks;
    };
    OrderedMap<std::string, AudioTimeData> _playTimeDic;

    BGMData _bgmData;
    BGMData _sequenceBGMData;
    float _volume = 1;
    bool _mute = false;
    float _effectLoudness = 1;
    float _voiceLoudness = 1;
    float _bgmVolume = 1;
    bool _bgmMute = false;
};
