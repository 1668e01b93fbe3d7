/*
 * Ties the attribute buttons, the level panel and the reset of points to one chosen attribute,
 * _style. Opening the screen, choosing another button, a purchase and a finished reset all lead to
 * OnAbilityLevelUpdated, which shows the panel anew and then redraws buttons and points. A reset
 * passes through an alert and a request before its result is shown.
 */
#include "screens/heroes/abilities/UIAbilityBonus.h"

#include "core/text/TextHelpers.h"
#include "net/RestApiManager.h"
#include "screens/heroes/abilities/AbilityBonusInfo.h"
#include "screens/heroes/abilities/UIAbilityResult.h"
#include "screens/heroes/abilities/UIPopupAbilityBonus.h"
#include "state/Shorthands.h"
#include "state/account/AbilityInfo.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UIAbilityBonus::Init() {
    UIBase::Init();
    for (const auto& button : _styleButtons)
        button->OnClickedButton = [this](Consts::ATTRIBUTE style) { OnClickedStyleButton(style); };
    _abilityBonusInfo->Initialize();
    // A purchase happens inside the panel; this is how the points and the levels on the buttons
    // here learn of it.
    _abilityBonusInfo->OnAbilityLevelUpdated = [this] { OnAbilityLevelUpdated(); };
}

void UIAbilityBonus::Show(const UIOptions& options) {
    _style = options.Get(UIOption::EnumType).Get(Consts::ATTRIBUTE::red);
    OnAbilityLevelUpdated();
}

void UIAbilityBonus::Refresh() {
    UIBase::Refresh();
    // Not Show, which would put the count of chosen levels back to 0.
    _abilityBonusInfo->Refresh();
    UpdateUI();
}

void UIAbilityBonus::UpdateUI() {
    const AbilityInfo& abilities = Player().AbilityInfo;
    _resetDimmedObject->SetActive(!abilities.CanReset());
    for (const auto& button : _styleButtons) {
        button->UpdateUI();
        button->Select(button->Style() == _style);
    }
    _pointTmp->SetText(Format("{0}/{1}", abilities.AbilityPoint, abilities.TotalAbilityPoint()));
    // Comes last, so that the layout is worked out with the new texts.
    for (const auto& group : _layoutGroups) group->UpdateLayoutGroup();
}

void UIAbilityBonus::OnClickedStyleButton(Consts::ATTRIBUTE style) {
    // Without this, a tap on the button already selected would throw away the levels chosen in the
    // counter.
    if (style == _style) return;
    _style = style;
    OnAbilityLevelUpdated();
}

void UIAbilityBonus::OnAbilityLevelUpdated() {
    _abilityBonusInfo->Show(_style);
    UpdateUI();
}

void UIAbilityBonus::OnClickResetPopupButton() {
    const AbilityInfo& abilities = Player().AbilityInfo;
    // As many free points as there are in total means that none are spent: 10 of 10 stops here, 7
    // of 10 goes on to the question.
    if (abilities.AbilityPoint >= abilities.TotalAbilityPoint()) return;
    UIManager::Instance()->ShowAlert(
        {.buttonType = Consts::PopupButtonType::OK_CANCEL,
         .title = ExtensionMethod::ToTableText("str_ui_info_popup_title"),
         .message = ExtensionMethod::ToTableText("str_ui_user_ability_rest_msg_001"),
         .isUseDimdClose = true,
         .onClickOK = Guard(this, [this] { AbilityReset(); })});
}

void UIAbilityBonus::AbilityReset() {
    // One reset at a time: a second confirmation is ignored while the request runs.
    if (!_reset.Ended()) return;
    // Must be read before the request, because the result screen subtracts it from the points held
    // after the answer.
    const int before = Player().AbilityInfo.AbilityPoint;
    _reset = Session().AbilityReset(Guard(this, [this, before](JToken) {
        OnAbilityLevelUpdated();
        UIManager::Instance()->Show<UIAbilityResult>({{UIOption::Int, before}});
    }));
}

void UIAbilityBonus::OnClickAbilityBonusPopupButton() {
    UIManager::Instance()->Show<UIPopupAbilityBonus>({{UIOption::EnumType, _style}});
}
