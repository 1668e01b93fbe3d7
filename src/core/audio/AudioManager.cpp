/*
 * Plays the game's sounds and music. The key of a sound leads to a recording in the chosen voice
 * language, which is cached as a shared record; players, kept by handle, hold such records and
 * play them through an audio source, and a record can be given back once no player holds it. Music
 * runs beside this on two pairs of sources, one of them for sequences. OnFrame advances the music
 * and the waits for the end of a sound. InitializeDirect must come first, since pooling a sound by
 * its key needs the listener.
 */
#include "core/audio/AudioManager.h"

#include "core/audio/LocalizeAudioManager.h"
#include "engine/audio/AudioListener.h"
#include "engine/base/Clock.h"
#include "engine/content/Assets.h"
#include "state/GameInfoManager.h"
#include "ui/SceneManager.h"

void AudioManager::InitializeDirect() {
    RegisterInstance();
    // A second call registers the manager again but adds no second listener or sources.
    if (_listener) return;
    Object& sources = Object::Create("AudioListener", &GetObject());
    _listener = &sources.Add<AudioListener>();
    _bgmData.SetSource(sources.Add<AudioSource>(), sources.Add<AudioSource>());
    _localizeAudioManager =
        Assets::Current().LoadBuiltIn<LocalizeAudioManager>("Setting/LocalizeAudioManager");
    World::Current().SceneUnloaded.Add(this, &AudioManager::EndPausedAudio);
}

void AudioManager::OnFrame() {
    // Real time is used, so music and waits do not follow the speed of the game.
    _bgmData.Advance(Clock::UnscaledDeltaTime());
    _sequenceBGMData.Advance(Clock::UnscaledDeltaTime());

    // Ended keys are gathered first, because a callback may start or stop waits and so change the
    // map during the loop.
    std::vector<std::string> ended;
    for (auto& [key, wait] : _playTimeDic) {
        const AudioPoolData* player = GetAudioPoolData(key);
        // The wait for a paused sound stands still with it; a key without a player counts on.
        if (!player || !player->IsPaused()) wait.Time -= Clock::UnscaledDeltaTime();
        if (wait.Time <= 0) ended.push_back(key);
    }
    for (const std::string& key : ended) {
        const AudioTimeData wait = _playTimeDic.Get(key);
        // The wait is copied and removed before its callbacks run, so a callback can play the same
        // key and wait for it anew.
        _playTimeDic.Remove(key);
        for (const auto& callBack : wait.CallBacks) callBack();
    }
}

// Pending callbacks are dropped without being called, and play counts must be registered again.
// The sounds themselves play on.
void AudioManager::AudioCheckStop() {
    _playCounts.clear();
    _playTimeDic.clear();
}

// The key stays as it is while the language table or the player's settings are not there yet.
std::string AudioManager::ConvertLanClip(const std::string& originkey) const {
    const GameInfoManager* player = GameInfoManager::Instance();
    if (!_localizeAudioManager || !player) return originkey;
    return _localizeAudioManager->GetCachedData(originkey, player->GetSavedSoundLan());
}

// Finds or loads the record of a sound. It is cached under the original key but holds only while
// its clip is the recording for the present language; after a change of language the next call
// replaces it. Players that hold the old record keep it until they are replaced themselves.
std::shared_ptr<const AudioCashData> AudioManager::Cash(const std::string& key) {
    if (key.empty()) return nullptr;
    const std::string recording = ConvertLanClip(key);
    if (const auto* known = _audioCash.Find(key); known && (*known)->clip->Key() == recording) return *known;
    // A missing recording is told once in the log and gives none, without trying to load it.
    if (!Assets::Current().Exists(recording)) {
        Log::WriteOnce(LogLevel::Info, "there is no recording of the sound " + recording);
        return nullptr;
    }
    auto clip = Assets::Current().Load<AudioClip>(recording);
    if (!clip) return nullptr;
    return _audioCash.Set(key, std::make_shared<const AudioCashData>(key, std::move(clip)));
}

std::shared_ptr<AudioClip> AudioManager::GetAudioCashData(const std::string& key) {
    const auto sound = Cash(key);
    return sound ? sound->clip : nullptr;
}

// Gives a sound back when only the cache holds its record. With two players on it the use count is
// 3, and it stays until both are gone. Whoever holds just the clip is not counted.
void AudioManager::UnuseDipose(const std::string& key) {
    const auto* sound = _audioCash.Find(key);
    if (!sound || sound->use_count() > 1) return;
    Assets::Current().Release((*sound)->clip.get());
    _audioCash.Remove(key);
}

AudioPoolData* AudioManager::GetAudioPoolData(const std::string& key) const {
    const auto* player = _players.Find(key);
    return player ? player->get() : nullptr;
}

// Makes sure that there is a player with the sound's key as its handle. False means that there is
// no recording or no listener yet.
bool AudioManager::CashAndPoolAudio(const std::string& key) {
    auto sound = Cash(key);
    if (!sound || !_listener) return false;
    const AudioPoolData* player = GetAudioPoolData(key);
    // After a change of the voice language it has the wrong recording.
    if (player && player->GetClips().front() == sound) return true;
    // Each player made here gets a source of its own, so different sounds can play at the same
    // time.
    auto& source = _listener->GetObject().Add<AudioSource>();
    AddPlayer(key, std::make_unique<AudioPoolData>(AudioPlayType::Cycle,
                                                   AudioPoolData::Clips{std::move(sound)}, source, true));
    return true;
}

void AudioManager::CashAndPoolAudioAsync(const std::string& key,
                                         std::function<void(std::shared_ptr<AudioClip>)> callBack) {
    // The callback comes even when the sound is missing, and then gets none.
    World::Current().Post(Guard(this, [this, key, callBack = std::move(callBack)] {
        CashAndPoolAudio(key);
        if (callBack) callBack(GetAudioCashData(key));
    }));
}

bool AudioManager::CashAudioPack(const std::string& label) {
    bool any = false;
    // With `|=` every clip of the label is loaded; a short-circuiting `||` would stop at the first
    // success.
    for (const auto& clip : Assets::Current().LoadLabel<AudioClip>(label)) any |= CashAudio(clip->Key());
    return any;
}

// Caches all sounds of a label but gives the player only the last one. A handle in use is left
// alone and gives false before anything is loaded. CashAudioPack is true only when the label has a
// clip, so the list below has a last element.
bool AudioManager::CashAndPoolAudioPack(const std::string& label, const std::string& handle) {
    if (!_listener || GetAudioPoolData(handle) || !CashAudioPack(label)) return false;
    auto last = Cash(Assets::Current().LoadLabel<AudioClip>(label).back()->Key());
    AddPlayer(handle,
              std::make_unique<AudioPoolData>(AudioPlayType::Cycle, AudioPoolData::Clips{std::move(last)},
                                              _listener->GetObject().Add<AudioSource>(), true));
    return true;
}

// A new player is told the present loudness at once, as it would otherwise hear of it only at the
// next change.
void AudioManager::AddPlayer(const std::string& handle, std::unique_ptr<AudioPoolData> player) {
    TellLoudness(*_players.Set(handle, std::move(player)));
}

void AudioManager::TellLoudness(AudioPoolData& player) const {
    const AudioPoolData::Clips& clips = player.GetClips();
    const bool isVoice = !clips.empty() && clips.front()->key.find("_v_") != std::string::npos;
    player.SetMasterVolume(_volume * (isVoice ? _voiceLoudness : _effectLoudness));
}

// Builds a player on a source that the caller brings, with all the sounds or not at all. An
// earlier player of the handle is gone even when this fails.
bool AudioManager::PoolAudioOutSide(const std::string& handle, AudioPlayType type,
                                    const std::vector<std::string>& keys, AudioSource& source) {
    DisposeInstancePool(handle);
    AudioPoolData::Clips clips;
    for (const std::string& key : keys)
        if (auto sound = Cash(key)) clips.push_back(std::move(sound));
    // Empty keys are allowed and do not count as missing: three keys with one empty need two
    // clips.
    if (std::ssize(clips) < std::ssize(keys) - std::ranges::count(keys, "")) {
        // The records must be let go first, or UnuseDipose would find them still in use and keep
        // them.
        clips.clear();
        for (const std::string& key : keys) UnuseDipose(key);
        return false;
    }
    AddPlayer(handle, std::make_unique<AudioPoolData>(type, std::move(clips), source, false));
    return true;
}

void AudioManager::DisposeInstancePool(const std::string& handle) {
    const AudioPoolData* player = GetAudioPoolData(handle);
    if (!player) return;
    // The keys are copied because the list of clips goes with the player, and the player has to go
    // before its sounds can count as unused.
    std::vector<std::string> keys;
    for (const auto& sound : player->GetClips()) keys.push_back(sound->key);
    _players.Remove(handle);
    for (const std::string& key : keys) UnuseDipose(key);
}

void AudioManager::DisposeAudio(const std::string& key) {
    // The handles are gathered first, since DisposeInstancePool removes from the map that is being
    // walked.
    std::vector<std::string> users;
    for (const auto& [handle, player] : _players)
        if (player->Uses(key)) users.push_back(handle);
    for (const std::string& handle : users) DisposeInstancePool(handle);
    // This covers a sound that was cached without any player.
    UnuseDipose(key);
}

// Stops every player that has the sound among its clips, whatever its handle; pausing and going on
// below choose their players in the same way.
void AudioManager::StopAudio(const std::string& key) {
    for (const auto& [handle, player] : _players)
        if (player->Uses(key)) player->Stop();
}

void AudioManager::PauseAudio(const std::string& key) {
    for (const auto& [handle, player] : _players)
        if (player->Uses(key)) player->Pause();
}

void AudioManager::UnPauseAudio(const std::string& key) {
    for (const auto& [handle, player] : _players)
        if (player->Uses(key)) player->UnPause();
}

void AudioManager::PauseAllAudio() {
    for (const auto& [handle, player] : _players) player->Pause();
}

void AudioManager::UnPauseAllAudio() {
    for (const auto& [handle, player] : _players) player->UnPause();
}

// What was paused with a battle must not go on in the next one.
void AudioManager::EndPausedAudio() {
    for (const auto& [handle, player] : _players)
        if (player->IsPaused()) player->Stop();
}

// Pooling comes first, so the player surely exists afterwards. A single play goes through
// PlayAudio, which ends a loop that the player may still be in.
void AudioManager::PoolPlayAudio(const std::string& key, bool loop) {
    if (!CashAndPoolAudio(key)) return;
    if (loop)
        GetAudioPoolData(key)->PlayLoop();
    else
        PlayAudio(key);
}

void AudioManager::PlayButtonSound(Consts::ButtonTouchSound type) { PoolPlayAudio(NameOf(type)); }

// All waits for one key share one clock, which each new play sets back to the full length. If a
// sound of 2 seconds is played again after 1.5, both callbacks run 3.5 seconds after the first
// play.
void AudioManager::PlayAudioEndEvent(const std::string& key, std::function<void()> endCallBack) {
    PoolPlayAudio(key);
    if (!endCallBack) return;
    const AudioPoolData* player = GetAudioPoolData(key);
    AudioTimeData& wait = _playTimeDic[key];
    // A sound that could not be played waits 0 seconds, so its callback still comes, with the next
    // frame.
    wait.Time = player ? player->ClipRange() : 0;
    wait.CallBacks.push_back(std::move(endCallBack));
}

// The wait is removed along with its callbacks, which then never run.
void AudioManager::StopAudioEndEvent(const std::string& key) {
    _playTimeDic.Remove(key);
    StopAudio(key);
}

void AudioManager::PlayAudio(const std::string& handle) { PlayAudio(handle, std::string()); }

void AudioManager::PlayAudio(const std::string& handle, const std::string& localKey) {
    AudioPoolData* player = GetAudioPoolData(handle);
    if (!player) return;
    player->EndLoop();
    if (const AudioCashData* sound = player->ChooseClip(localKey)) player->Play(sound->clip);
}

void AudioManager::PlayAudio(const std::string& handle, const std::shared_ptr<AudioClip>& clip, float scale) {
    AudioPoolData* player = GetAudioPoolData(handle);
    if (player && clip) player->Play(clip, scale);
}

// Only registered sounds are made quieter when they overlap; the others keep their full loudness.
void AudioManager::RegisterCheckPlayCount(const std::string& key) { _playCounts.Add(key, {}); }

// The share of its loudness that a new play gets.
float AudioManager::CountPlay(const std::string& key, const AudioClip& clip) {
    // Holds the times at which the counted plays end. Plays of a 2-second clip at 0 and 0.5 get 1
    // and 1/2; at 2.1 the first has ended, so a third gets 1/2 again. Plays under way keep the
    // share they began with.
    std::vector<double>* ends = _playCounts.Find(key);
    if (!ends) return 1;
    const double now = Clock::UnscaledTime();
    std::erase_if(*ends, [&](double end) { return end <= now; });
    ends->push_back(now + clip.Length());
    return 1 / static_cast<float>(ends->size());
}

void AudioManager::PlayAudioCountCheck(const std::string& handle) {
    AudioPoolData* player = GetAudioPoolData(handle);
    if (const AudioCashData* sound = player ? player->ChooseClip() : nullptr)
        player->Play(sound->clip, CountPlay(sound->key, *sound->clip));
}

void AudioManager::PlayAudioCountCheck(const std::string& handle, const std::string& key) {
    const auto clip = GetAudioCashData(key);
    // The player is checked before CountPlay, so that a play that cannot happen does not make
    // later ones quieter.
    if (clip && GetAudioPoolData(handle)) PlayAudio(handle, clip, CountPlay(key, *clip));
}

void AudioManager::PlayAudioCountCheck(const std::string& handle, const std::shared_ptr<AudioClip>& clip) {
    // The count is kept under the clip's own key, so it is that name that must have been
    // registered.
    if (clip && GetAudioPoolData(handle)) PlayAudio(handle, clip, CountPlay(clip->Key(), *clip));
}

void AudioManager::PlayBGM(SceneState scene) {
    // The lobby and NoneScene share "bgm_lobby"; other scenes use their own name, such as
    // "bgm_MapScene".
    PlayBGM("bgm_" +
            (scene == SceneState::LobbyScene || scene == SceneState::NoneScene ? "lobby" : NameOf(scene)));
}

void AudioManager::PlayBGM(const std::string& bgmName, float volume, float crossFade) {
    _bgmData.PlayBGM(bgmName, volume, crossFade);
}

void AudioManager::ReturnToLobbyBGM() {
    // In other scenes the call does nothing, so their music is not replaced.
    if (SceneManager::Current() == SceneState::LobbyScene) PlayBGM(SceneState::LobbyScene);
}

// The pair for sequences comes from the caller, unlike the pair for scenes, which InitializeDirect
// makes.
void AudioManager::SetSequenceSource(AudioSource& source1, AudioSource& source2) {
    _sequenceBGMData.SetSource(source1, source2);
}

void AudioManager::PlaySequenceBGM(const std::string& bgmName, float volume, float crossFade) {
    _sequenceBGMData.PlayBGM(bgmName, volume, crossFade);
}

// Players keep the loudness they were last told, so a change has to be pushed to each of them, to
// the music and to outside listeners.
void AudioManager::SetVolume(float volume) {
    _volume = volume;
    for (const auto& [handle, player] : _players) TellLoudness(*player);
    TellBgmLoudness();
    OnExtraMasterSound.Raise(_volume);
}

void AudioManager::SetMute(bool mute) {
    _mute = mute;
    SetVolume(_volume);
}

void AudioManager::SetEffectLoudness(float loudness) {
    _effectLoudness = loudness;
    // The volume is the same as before; setting it again passes the new share on to all players.
    SetVolume(_volume);
}

void AudioManager::SetVoiceLoudness(float loudness) {
    _voiceLoudness = loudness;
    SetVolume(_volume);
}

// Changes the music alone; the players of sounds are not told.
void AudioManager::SetBgmVolume(float volume) {
    _bgmVolume = volume;
    TellBgmLoudness();
}

void AudioManager::SetBgmMute(bool mute) {
    _bgmMute = mute;
    TellBgmLoudness();
}

// Both pairs of sources get the same loudness, so a sequence is as loud as the music of the scene.
void AudioManager::TellBgmLoudness() {
    _bgmData.SetVolume(BgmLoudness());
    _sequenceBGMData.SetVolume(BgmLoudness());
    OnExtraBgSound.Raise(BgmLoudness());
}

void AudioManager::AudioListenerSwitch(bool on) {
    // Before initialisation there is no listener, and the switch is not remembered for later.
    if (_listener) _listener->SetEnabled(on);
}
