/*
 * Lists a hero's voice lines and plays them one at a time. A click on an open slot calls
 * OnPlaySound, through which the list stops whatever was playing, starts the new clip and shows
 * its speech; the slot then shows itself as playing until the clip's length has passed. The list
 * remembers the running clip in _beforePlaySoundFile, so it can stop it on the next click, on a
 * change of hero or on closing.
 */
#include "screens/character/affection/UICharacterLikeAbilityVoice.h"

#include "core/Call.h"
#include "core/audio/AudioManager.h"
#include "core/text/TextHelpers.h"
#include "engine/animation/Animator.h"
#include "engine/ui/ScrollView.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "tables/heroes/Character_Voice_Table.h"
#include "ui/helpers/Copies.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

namespace {

// Lines of the type `get` need only the hero himself. The others also need the level: a value of 5
// stays locked at level 4 and opens at 5.
bool IsVoiceOpen(const std::string& heroTid, const Character_Voice_TableData& voice) {
    if (!Player().CharacterInfo.HasSarn(heroTid)) return false;
    if (voice.open_condition_type == Consts::VOICE_OPEN_CONDITION_TYPE::get) return true;
    const auto* affection = Player().LikeAbilityinfo.GetData(heroTid);
    return affection && affection->Level >= voice.open_condition_value;
}

}  // namespace

void UICharacterLikeAbilityVoiceSlot::UpdateSlot(const std::string& heroTid,
                                                 const Character_Voice_TableData& voice) {
    // The slot keeps a pointer, not a copy, so the table row has to outlive it.
    _tableData = &voice;
    // This has to come before PlayStop, because ShowPlaying reads _isUnlock to decide whether the
    // stop layer may appear.
    _isUnlock = IsVoiceOpen(heroTid, voice);
    PlayStop();
    _lockLayer->SetActive(!_isUnlock);
    const int number = Tables().Character_Voice_Table().GetVoiceStringIndex(heroTid, voice.tid);
    for (const auto& text : _soundNameText)
        text->SetText(ExtensionMethod::ToTableArgs(voice.voice_str, {number}));
}

void UICharacterLikeAbilityVoiceSlot::OnClickSlot() {
    // A slot that was never filled has no line to play or explain.
    if (!_tableData) return;
    if (_isUnlock) return Play();
    const bool isOwned = Player().CharacterInfo.HasSarn(_tableData->voice_character);
    Toast(isOwned ? _tableData->unlock_msg : "str_ui_costume_errer_03");
}

void UICharacterLikeAbilityVoiceSlot::Play() {
    // The callback must run first: the list answers it by calling PlayStop on all its slots, this
    // one included. Called later, it would wipe out the playing look and stop the routine just
    // started.
    Call(OnPlaySound, *_tableData);
    ShowPlaying(true);
    _playCo.Restart(*this, WaitForEnd());
}

Routine UICharacterLikeAbilityVoiceSlot::WaitForEnd() {
    if (_playAnim) _playAnim->Play("On", 0, 0);
    // The look follows the clip's length rather than the audio itself. Without data for the clip
    // there is no wait, and the slot turns silent at once.
    const AudioPoolData* sound = AudioManager::Instance()->GetAudioPoolData(_tableData->voice);
    if (sound) co_await Seconds(sound->ClipRange());
    ShowPlaying(false);
}

void UICharacterLikeAbilityVoiceSlot::PlayStop() {
    // The waiting routine is stopped too, or a leftover one could end the playing look of a later
    // start too early.
    _playCo.Stop();
    ShowPlaying(false);
}

void UICharacterLikeAbilityVoiceSlot::ShowPlaying(bool isPlaying) {
    _playingLayer->SetActive(isPlaying);
    _stopLayer->SetActive(!isPlaying && _isUnlock);
}

// The clip is given back.
void UICharacterLikeAbilityVoiceSlot::OnDisabled() {
    // A slot can be disabled before it was given a line, so both the manager and the row are
    // checked.
    if (AudioManager* audio = AudioManager::Instance(); audio && _tableData)
        audio->DisposeAudio(_tableData->voice);
}

void UICharacterLikeAbilityVoice::Show(const std::string& heroTid) {
    SetActive(true);
    // The old hero's clip and speech box go before the slots are given new lines.
    StopCharacterVoice();
    const auto& voices = Tables().Character_Voice_Table().GetCharacterVoiceData(heroTid);
    // The loop below needs a slot for each line, so the copies are brought to that number first.
    ShowCopies(_voiceSlot, *_voiceSlotPrefab, voices.size());
    for (std::size_t place = 0; place < voices.size(); ++place) {
        _voiceSlot[place]->UpdateSlot(heroTid, *voices[place]);
        _voiceSlot[place]->OnPlaySound = [this](const Character_Voice_TableData& voice) {
            PlayCharacterVoice(voice);
        };
    }
    if (_scrollRect) _scrollRect->SetNormalisedPosition({0, 1});
}

void UICharacterLikeAbilityVoice::PlayCharacterVoice(const Character_Voice_TableData& voice) {
    StopCharacterVoice();
    // The name is stored only after the stop, which empties it.
    _beforePlaySoundFile = voice.voice;
    AudioManager::Instance()->PoolPlayAudio(voice.voice);
    // A line without speech plays with the box hidden. The layout is updated last, when the new
    // text is in place.
    _speechBoxObj->SetActive(!voice.speech_str.empty());
    _speechBoxText->SetText(ExtensionMethod::ToTableText(voice.speech_str));
    if (_layoutGroup) _layoutGroup->UpdateLayoutGroup();
}

void UICharacterLikeAbilityVoice::StopCharacterVoice() {
    for (const auto& slot : _voiceSlot) slot->PlayStop();
    _speechBoxObj->SetActive(false);
    // The name is taken out and emptied in one step, so a second call finds nothing left to stop.
    const std::string playing = std::exchange(_beforePlaySoundFile, {});
    if (AudioManager* audio = AudioManager::Instance(); audio && !playing.empty()) audio->StopAudio(playing);
}

void UICharacterLikeAbilityVoice::Close() {
    StopCharacterVoice();
    SetActive(false);
}
