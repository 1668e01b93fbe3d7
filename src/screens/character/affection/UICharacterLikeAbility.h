#pragma once

#include "screens/character/UICharacterBase.h"

#include <functional>
#include <vector>

class ExTMPUI;
class Image;
class Slider;
class UICharacterLikeAbilityVoice;
class UICharacterProfileCon;
class UICharacterRecordPopup;
class UIToggleButtonBase;

// A record of a hero, which opens with affection. Heroes have different numbers of them.
class UICharacterLikeAbilityRecordSlot final : public Component {
public:
    int Index = 0;  // from 0
    std::function<void(int index)> OnClickSlotCallback;

    void UpdateUI(const std::string& heroTid);
    void OnClickSlot();

    FIELDS(UICharacterLikeAbilityRecordSlot, Index, _recordText, _lockLayer, _needLikeAbiltyLevel,
           _characterIcon)
    OPERATIONS(UICharacterLikeAbilityRecordSlot, OnClickSlot)

private:
    Ref<ExTMPUI> _recordText;
    Ref<Object> _lockLayer;
    Ref<ExTMPUI> _needLikeAbiltyLevel;
    Ref<Image> _characterIcon;
};

// The page of a hero's affection for the player: how far it has grown, and what it has opened. It has two
// tabs, the profile and the voices; the records open over it.
class UICharacterLikeAbility final : public UICharacterBase {
public:
    void OnCreated() override;
    void Show(const std::string& tid) override;
    void Close() override;
    void PutAway() override { VoiceStop(); }

    void UpdateUI();
    void VoiceStop();
    void OnClickTab(int index);
    void OnClickRecord(int index);

    FIELDS(UICharacterLikeAbility, _name, _likeAbilityLevelText, _likeAbilitySlider, _likeAbilitySliderText,
           _tabs, _profileLayer, _voiceLayer, _recordSlotList, _recordPopup)

private:
    void StartOver() override { _tabIndex = 0; }

    Ref<ExTMPUI> _name;
    Ref<ExTMPUI> _likeAbilityLevelText;
    Ref<Slider> _likeAbilitySlider;
    Ref<ExTMPUI> _likeAbilitySliderText;
    std::vector<Ref<UIToggleButtonBase>> _tabs;
    Ref<UICharacterProfileCon> _profileLayer;
    Ref<UICharacterLikeAbilityVoice> _voiceLayer;
    std::vector<Ref<UICharacterLikeAbilityRecordSlot>> _recordSlotList;
    Ref<UICharacterRecordPopup> _recordPopup;
    int _tabIndex = 0;
};
