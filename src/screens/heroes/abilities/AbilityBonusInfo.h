#pragma once

#include "core/consts/Character.h"
#include "net/RestRequest.h"
#include "screens/heroes/abilities/AbilityCells.h"

#include <functional>

class Image;
class RecycleScroll;
class UICounter;

// The button of one attribute's ability, with its level.
class AbilityButton final : public Component {
public:
    std::function<void(Consts::ATTRIBUTE)> OnClickedButton;

    Consts::ATTRIBUTE Style() const { return _style; }
    void UpdateUI();
    void Select(bool isSelected) { _selectedObject->SetActive(isSelected); }
    void OnClickAbilityButton();

    FIELDS(AbilityButton, _style, _selectedObject, _styleImage, _levelTmp)
    OPERATIONS(AbilityButton, OnClickAbilityButton)

private:
    Consts::ATTRIBUTE _style = Consts::ATTRIBUTE::red;
    Ref<Object> _selectedObject;
    Ref<Image> _styleImage;
    Ref<ExTMPUI> _levelTmp;
};

// The ability of one attribute: the player chooses how many levels to add, and sees what they cost and give.
class AbilityBonusInfo final : public Component {
public:
    std::function<void()> OnAbilityLevelUpdated;

    void Initialize();
    void Show(Consts::ATTRIBUTE style);
    // Begins anew with what the player has now.
    void UpdateData();
    // The same, but what is chosen stays chosen.
    void Refresh();
    void OnLevelChanged(int addedLevels);
    void OnClickUsePoint();

    FIELDS(AbilityBonusInfo, _styleTmp, _styleImage, _levelTmp, _decoObject, _afterLevelTmp, _uiCounter,
           _recycleScroll, _nextLevels, _statNotExistObject, _needPointObject, _needPointTmp, _okDimmedObject)
    OPERATIONS(AbilityBonusInfo, OnClickUsePoint)

private:
    int Level() const;

    Ref<ExTMPUI> _styleTmp;
    Ref<Image> _styleImage;
    Ref<ExTMPUI> _levelTmp;
    Ref<Object> _decoObject;  // the arrow between the two levels
    Ref<ExTMPUI> _afterLevelTmp;
    Ref<UICounter> _uiCounter;
    Ref<RecycleScroll> _recycleScroll;
    Ref<RecycleScroll> _nextLevels;
    Ref<Object> _statNotExistObject;
    Ref<Object> _needPointObject;
    Ref<ExTMPUI> _needPointTmp;
    Ref<Object> _okDimmedObject;

    Consts::ATTRIBUTE _style = Consts::ATTRIBUTE::red;
    SharedList<AbilityBonusStatCellData> _dataList;
    SharedList<AbilityBonusPopupCellData> _levelsToCome;
    RestRequest _purchase;
};
