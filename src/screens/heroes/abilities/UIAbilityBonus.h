#pragma once

#include "core/consts/Character.h"
#include "net/RestRequest.h"
#include "ui/UIBase.h"

class AbilityBonusInfo;
class AbilityButton;
class ExTMPUI;
class UILayoutGroup;

// The abilities of the account: a ladder for each attribute, whose levels make all heroes of that attribute
// stronger. They cost points, which come with the account's levels and can be taken back at any time.
//
// Options: EnumType (the `ATTRIBUTE` that is shown first).
class UIAbilityBonus final : public UIBase {
public:
    UIAbilityBonus() { _uiType = UIType::Full; }
    void Init() override;
    void Show(const UIOptions& options) override;
    void Refresh() override;
    void UpdateUI();

    void OnClickedStyleButton(Consts::ATTRIBUTE style);
    void OnAbilityLevelUpdated();
    void OnClickResetPopupButton();
    void AbilityReset();
    void OnClickAbilityBonusPopupButton();

    FIELDS(UIAbilityBonus, _styleButtons, _abilityBonusInfo, _resetDimmedObject, _pointTmp)
    OPTIONAL_FIELDS(UIAbilityBonus, _layoutGroups)
    OPERATIONS(UIAbilityBonus, OnClickResetPopupButton, OnClickAbilityBonusPopupButton)

private:
    std::vector<Ref<AbilityButton>> _styleButtons;
    Ref<AbilityBonusInfo> _abilityBonusInfo;
    Ref<Object> _resetDimmedObject;
    Ref<ExTMPUI> _pointTmp;
    std::vector<Ref<UILayoutGroup>> _layoutGroups;
    Consts::ATTRIBUTE _style = Consts::ATTRIBUTE::red;
    RestRequest _reset;
};
