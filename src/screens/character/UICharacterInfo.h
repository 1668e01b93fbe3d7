#pragma once

#include "screens/character/UICharacterBase.h"

class ExTMPUI;
class Image;
class Slider;
class StatText;
class UICharacterLimitIcon;
class UICharacterName;
class UILayoutGroup;
class UIStatInfo;
class UIToggleButtonBase;

// What a hero can do next for its level.
ENUM(UI_CHARACTER_INFO_UPGRADE_STATE, level, awaken, end)

// A hero's name, grade, power and experience.
class UICharacterStatusInfo final : public Component {
public:
    // Of a hero that the player has.
    void Init(const std::string& tid);
    void UpdateExpSlider();

    FIELDS(UICharacterStatusInfo, _uiCharacterName, _combatPowerTmp, _expSlider)
    OPTIONAL_FIELDS(UICharacterStatusInfo, _gradeImages, _gradeBgImages, _levelTMP, _uiCombatPowerLayoutGroup)

private:
    Ref<UICharacterName> _uiCharacterName;
    std::vector<Ref<Image>> _gradeImages;
    std::vector<Ref<Image>> _gradeBgImages;
    Ref<ExTMPUI> _combatPowerTmp;
    Ref<ExTMPUI> _levelTMP;
    Ref<Slider> _expSlider;
    Ref<UILayoutGroup> _uiCombatPowerLayoutGroup;
    std::string _tid;
};

// The first page of a hero's screen: its level and stats, and the way to growth or awakening. A hero that the
// player doesn't have is shown as strong as it can become.
class UICharacterInfo final : public UICharacterBase {
public:
    void Show(const std::string& tid) override;
    void Close() override;

    void UpdateUI();
    void UpdateStatusUI();
    void UpdateStat(bool isOwned);
    // 0 is the hero's own level.
    void UpdateBasicStat(int level);
    void UpdateFavoriteUI();
    void UpdateButtonText(UI_CHARACTER_INFO_UPGRADE_STATE state);

    void OnClickFavorite();
    void OnClickDetailStat();
    void OnClickSubmitButton();

    FIELDS(UICharacterInfo, _charExistLayer, _charNameText, _awakeningIcon, _classIcon, _levelTMP,
           _statTextArr, _submitButton, _submitButtonText)
    OPTIONAL_FIELDS(UICharacterInfo, _favoriteImage, _statusInfo, _layoutGroup, _uiStatInfo)
    OPERATIONS(UICharacterInfo, OnClickFavorite, OnClickDetailStat, OnClickSubmitButton)

private:
    Ref<Object> _charExistLayer;  // what only an own hero has
    Ref<UIToggleButtonBase> _favoriteImage;
    Ref<UICharacterStatusInfo> _statusInfo;
    Ref<ExTMPUI> _charNameText;
    Ref<UICharacterLimitIcon> _awakeningIcon;
    Ref<Image> _classIcon;
    Ref<ExTMPUI> _levelTMP;
    std::vector<Ref<StatText>> _statTextArr;
    Ref<Object> _submitButton;
    Ref<ExTMPUI> _submitButtonText;
    Ref<UILayoutGroup> _layoutGroup;
    Ref<UIStatInfo> _uiStatInfo;
    UI_CHARACTER_INFO_UPGRADE_STATE _levelUpdateState{};
};
