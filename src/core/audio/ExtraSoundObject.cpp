#include "core/audio/ExtraSoundObject.h"

#include "core/audio/AudioManager.h"

void ExtraSoundObject::OnStarted() {
    AudioManager* audio = AudioManager::Instance();
    if (!audio || Type != Consts::EXTRA_SOUND_TYPE::bg) return;
    audio->OnExtraBgSound.Add(this, &ExtraSoundObject::SetVolume);
    SetVolume(audio->BgmLoudness());
}

void ExtraSoundObject::OnDestroyed() {
    if (AudioManager* audio = AudioManager::Instance()) audio->OnExtraBgSound.RemoveAll(this);
}

void ExtraSoundObject::SetVolume(float volume) {
    if (auto* source = Get<AudioSource>()) source->volume = volume;
}
