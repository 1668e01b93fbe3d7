#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Object.h"

#include <functional>
#include <string>
#include <vector>

class Animator;
class ExTMPUI;
class ScrollView;
class UILayoutGroup;
struct Character_Voice_TableData;

// One line that a hero says. Some open with affection.
class UICharacterLikeAbilityVoiceSlot final : public Component {
public:
    std::function<void(const Character_Voice_TableData& voice)> OnPlaySound;

    void UpdateSlot(const std::string& heroTid, const Character_Voice_TableData& voice);
    void OnClickSlot();
    void Play();
    // Back to the look of a silent line.
    void PlayStop();
    void OnDisabled() override;

    FIELDS(UICharacterLikeAbilityVoiceSlot, _soundNameText, _stopLayer, _playingLayer, _lockLayer)
    OPTIONAL_FIELDS(UICharacterLikeAbilityVoiceSlot, _playAnim)
    OPERATIONS(UICharacterLikeAbilityVoiceSlot, OnClickSlot)

private:
    void ShowPlaying(bool isPlaying);
    Routine WaitForEnd();

    std::vector<Ref<ExTMPUI>> _soundNameText;
    Ref<Animator> _playAnim;
    Ref<Object> _stopLayer;
    Ref<Object> _playingLayer;
    Ref<Object> _lockLayer;
    const Character_Voice_TableData* _tableData = nullptr;
    bool _isUnlock = false;
    RoutineSlot _playCo;
};

// What a hero says, to be listened to one line at a time.
class UICharacterLikeAbilityVoice final : public Component {
public:
    void Show(const std::string& heroTid);
    void Close();
    void PlayCharacterVoice(const Character_Voice_TableData& voice);
    void StopCharacterVoice();

    FIELDS(UICharacterLikeAbilityVoice, _voiceSlotPrefab, _speechBoxObj, _speechBoxText)
    OPTIONAL_FIELDS(UICharacterLikeAbilityVoice, _scrollRect, _layoutGroup)

private:
    Ref<UICharacterLikeAbilityVoiceSlot> _voiceSlotPrefab;  // the first one, which the others are copied from
    Ref<Object> _speechBoxObj;
    Ref<ExTMPUI> _speechBoxText;
    Ref<ScrollView> _scrollRect;
    Ref<UILayoutGroup> _layoutGroup;
    std::vector<Ref<UICharacterLikeAbilityVoiceSlot>> _voiceSlot;
    std::string _beforePlaySoundFile;
};
