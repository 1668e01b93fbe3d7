/*
 * Fills the lines of a hero's profile and runs the buttons that choose how the hero reacts to a
 * touch. Show stores the hero's id in _cTid, which the refreshes and clicks read, so it has to run
 * before them. A click is checked, saved through the hero and then drawn from the saved value, so
 * the buttons follow the stored choice.
 */
#include "screens/character/affection/UICharacterProfileCon.h"

#include "core/text/TextHelpers.h"
#include "state/Shorthands.h"
#include "state/helpers/HeroHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/LikeAbilityinfo.h"
#include "ui/helpers/Shown.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIToggleButtonBase.h"

using namespace shorthands;

void UICharacterLikeAbilityConText::SetText(const std::string& tid) {
    _descType->SetText(ExtensionMethod::toTableString(InfoType));
    _descValue->SetText(
        ExtensionMethod::ToTableText(Tables().Character_LikeAbility_Table().GetData(tid, InfoType)));
    SetShown(_lockImage, false);
}

void UICharacterProfileCon::OnCreated() {
    for (const auto& button : _specialTouchButtonList)
        button->InitButton([this](int index) { OnClickSpecialTouchButton(index); });
}

void UICharacterProfileCon::Show(const std::string& tid) {
    SetActive(true);
    _cTid = tid;
    UpdateUI();
    // The layout is rebuilt after the texts are set, as it has to fit the new ones.
    if (_layoutGroup) _layoutGroup->UpdateLayoutGroup();
}

void UICharacterProfileCon::UpdateUI() {
    for (const auto& line : _contentList) line->SetText(_cTid);
    UpdateSpecialTouchUI();
}

bool UICharacterProfileCon::CanTouchSpecially() const {
    constexpr int neededLevel = 10;
    const auto* affection = Player().LikeAbilityinfo.GetData(_cTid);
    // Level 9 fails and level 10 passes. A hero without affection data fails before Level is read.
    return Player().CharacterInfo.HasSarn(_cTid) && affection && affection->Level >= neededLevel;
}

void UICharacterProfileCon::UpdateSpecialTouchUI() {
    _specialTocuhLockIcon->SetActive(!CanTouchSpecially());
    const auto hero = Player().CharacterInfo.GetSarn(_cTid);
    for (const auto& button : _specialTouchButtonList)
        button->SetOnOffImage(hero ? hero->GetSpecialTouch() : 0);
}

void UICharacterProfileCon::OnClickSpecialTouchButton(int index) {
    // CanTouchSpecially fails for a hero that isn't owned too, so this test must come first to
    // give that case its own message.
    if (!Player().CharacterInfo.HasSarn(_cTid)) return Toast("str_ui_costume_errer_03");
    if (!CanTouchSpecially()) return Toast("str_ui_special_reacition_unlock_msg");
    Player().CharacterInfo.GetSarn(_cTid)->SaveSpecialTouch(index);
    UpdateSpecialTouchUI();
}
