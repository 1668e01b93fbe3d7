/*
 * Starts the looping intro music at creation and keeps a second audio source for effects, so a
 * click leaves the music running. Buttons reach the component through its static instance and do
 * nothing when there is none. The saved volumes are read once, at creation.
 */
#include "scenes/intro/IntroSoundManager.h"

#include "core/UISettingAudioListData.h"
#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "engine/content/Assets.h"

void IntroSoundManager::OnCreated() {
    _instance = this;
    using enum Consts::UISETTING_VOLUME_TYPE;
    // Without a saved master value the global volume stays as it is.
    if (const auto all = UISettingAudioListData::Saved(master)) Audio::SetVolume(all->Value);

    auto& music = GetObject().Add<AudioSource>();
    music.volume = UISettingAudioListData::SavedLoudness(bgm);
    music.loop = true;
    music.clip = Assets::Current().LoadBuiltIn<AudioClip>("Sounds/bgm_IntroScene");
    music.Play();
    _effectSource = &GetObject().Add<AudioSource>();
    _effectSource->volume = UISettingAudioListData::SavedLoudness(effect);
}

void IntroSoundManager::Play(const std::string& key) {
    _effectSource->clip = Assets::Current().LoadBuiltIn<AudioClip>("Sounds/" + key);
    _effectSource->Play();
}

void IntroExButton::OnStarted() {
    OnClick.Add(this, [] {
        if (IntroSoundManager* sounds = IntroSoundManager::Instance()) sounds->Play("sfx_intro_button_01");
    });
}
