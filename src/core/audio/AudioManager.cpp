#include "core/audio/AudioManager.h"

#include "engine/base/Log.h"

void AudioManager::SetMute(bool) { NOT_BUILT(); }
void AudioManager::SetBgmVolume(float) { NOT_BUILT(); }
void AudioManager::SetBgmMute(bool) { NOT_BUILT(); }
void AudioManager::PoolPlayAudio(const std::string&, bool) { NOT_BUILT(); }
void AudioManager::PlayButtonSound(Consts::ButtonTouchSound type) { PoolPlayAudio(NameOf(type)); }
void AudioManager::PlayBGM(SceneState) { NOT_BUILT(); }
void AudioManager::PlayBGM(const std::string&, float, float) { NOT_BUILT(); }
void AudioManager::StopBGM() { NOT_BUILT(); }
void AudioManager::AudioListenerSwitch(bool) { NOT_BUILT(); }
void AudioManager::AudioCheckStop() { NOT_BUILT(); }
