/*
 * Keeps the neighbouring sound source at the loudness that AudioManager announces, for the types
 * bg and master; other types are left alone.
 */
#include "core/audio/ExtraSoundObject.h"

#include "core/audio/AudioManager.h"

void ExtraSoundObject::OnStarted() {
    AudioManager* audio = AudioManager::Instance();
    if (audio && Type == Consts::EXTRA_SOUND_TYPE::bg) {
        audio->OnExtraBgSound.Add(this, &ExtraSoundObject::SetVolume);
        // Takes over the present loudness at once, rather than waiting for the next change to be
        // announced.
        SetVolume(audio->BgmLoudness());
    } else if (audio && Type == Consts::EXTRA_SOUND_TYPE::master) {
        audio->OnExtraMasterSound.Add(this, &ExtraSoundObject::SetVolume);
        SetVolume(audio->Volume());
    }
}

void ExtraSoundObject::OnDestroyed() {
    AudioManager* audio = AudioManager::Instance();
    // The manager may already be gone.
    if (!audio) return;
    audio->OnExtraBgSound.RemoveAll(this);
    audio->OnExtraMasterSound.RemoveAll(this);
}

void ExtraSoundObject::SetVolume(float volume) {
    if (auto* source = Get<AudioSource>()) source->volume = volume;
}
