#include "core/audio/AudioManager.h"

#include "engine/base/Log.h"

void AudioManager::SetMute(bool) { NOT_BUILT(); }
void AudioManager::SetBgmVolume(float) { NOT_BUILT(); }
void AudioManager::SetBgmMute(bool) { NOT_BUILT(); }
void AudioManager::PoolPlayAudio(const std::string&, bool) { NOT_BUILT(); }
void AudioManager::PlayButtonSound(Consts::ButtonTouchSound type) { PoolPlayAudio(NameOf(type)); }
