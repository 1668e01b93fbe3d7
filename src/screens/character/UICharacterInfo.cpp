/*
 * Fills the hero's information page and decides what its main button leads to. Show lets the base
 * look up the player's hero, and UpdateUI then either draws everything or, without an own hero,
 * just level and stats from the table. The next step is worked out there and kept until the button
 * is pressed, which sends the player to growth or awakening through the screen.
 */
#include "screens/character/UICharacterInfo.h"

#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "engine/ui/Image.h"
#include "screens/character/UICharacter.h"
#include "screens/character/UICharacterWidgets.h"
#include "screens/team/UICharacterLimitIcon.h"
#include "state/Shorthands.h"
#include "state/helpers/HeroHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/heroes/Character_Awakening_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/Gauge.h"
#include "ui/helpers/Shown.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/layout/UILayoutGroup.h"
#include "ui/panels/StatText.h"
#include "ui/panels/UIStatInfo.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UIToggleButtonBase.h"

using namespace shorthands;

using UpgradeState = UI_CHARACTER_INFO_UPGRADE_STATE;

// An unowned hero changes nothing here: the texts and the remembered id stay those of the last
// one.
void UICharacterStatusInfo::Init(const std::string& tid) {
    const auto hero = Player().CharacterInfo.GetSarn(tid);
    if (!hero) return;
    _tid = tid;
    const auto images = [](const auto& refs) {
        std::vector<Image*> found;
        for (const auto& image : refs) found.push_back(image);
        return found;
    };
    Utils::UpdateGrade(images(_gradeBgImages), images(_gradeImages), hero->Grade);
    UpdateExpSlider();
    _uiCharacterName->UpdateUI(tid);
    if (_levelTMP)
        _levelTMP->SetText(Format(ExtensionMethod::ToTableText("str_ui_char_level_001"), hero->Level));
    _combatPowerTmp->SetText(ToText(hero->CombatPower));
    if (_uiCombatPowerLayoutGroup) _uiCombatPowerLayoutGroup->UpdateLayoutGroup();
}

// The goal is the experience so far plus what is still needed: 300 with 200 to go is shown as 300
// of 500. At the highest level the goal is 0.
void UICharacterStatusInfo::UpdateExpSlider() {
    if (const auto hero = Player().CharacterInfo.GetSarn(_tid))
        ShowProgress(*_expSlider, hero->Exp,
                     hero->GetIsMaxLevel() ? 0 : hero->Exp + hero->GetNeedLevelUpExp());
}

void UICharacterInfo::Show(const std::string& tid) {
    UICharacterBase::Show(tid);
    // The base has just switched the page on, so without a hero it is switched off again.
    if (tid.empty()) {
        SetActive(false);
        return UpdateStatusUI();
    }
    UpdateUI();
    _charExistLayer->SetActive(_charInfo != nullptr);
}

void UICharacterInfo::Close() {
    UICharacterBase::Close();
    SetShown(_uiStatInfo, false);
}

void UICharacterInfo::UpdateUI() {
    // An unowned hero has no record to read name, awakening or favourite from, so it gets no more
    // than level and stats.
    if (!_charInfo || !_charInfo->Row()) return UpdateStatusUI();
    const Character_PC_TableData& row = *_charInfo->Row();
    _charNameText->SetText(ExtensionMethod::ToTableText(row.str));
    _awakeningIcon->UpdateAwakenIcon(_charInfo->Awakening);
    ExtensionMethod::SetSprite(*_classIcon, ExtensionMethod::GetIconString(row.class_type));
    if (_statusInfo) _statusInfo->Init(_characterTid);
    UpdateStatusUI();
    UpdateFavoriteUI();
    const bool isAtCap = _charInfo->GetIsMaxLevel();
    // Below the level cap the next step is a level. At the cap it is awakening, and when that is
    // used up too, there is none.
    _levelUpdateState = !isAtCap                      ? UpgradeState::level
                        : _charInfo->GetIsMaxAwaken() ? UpgradeState::end
                                                      : UpgradeState::awaken;
    UpdateButtonText(_levelUpdateState);
}

void UICharacterInfo::UpdateStatusUI() {
    // The detail panel may still show the hero before, so each redraw closes it.
    SetShown(_uiStatInfo, false);
    UpdateStat(_charInfo != nullptr);
}

void UICharacterInfo::UpdateStat(bool isOwned) {
    const auto* row = Tables().Character_PC_Table().TryGetData(_characterTid);
    // A hero missing from the table gives 0, which reads "0 / 0".
    const int highest = row ? Utils::HighestLevel(*row) : 0;
    _levelTMP->SetText(isOwned ? Format("{0} / {1}", _charInfo->Level, _charInfo->GetMaxLevel())
                               : Format("{0} / {1}", highest, highest));
    UpdateBasicStat(isOwned ? 0 : highest);
    if (_layoutGroup) _layoutGroup->UpdateLayoutGroup();
}

void UICharacterInfo::UpdateBasicStat(int level) {
    // The lines are given a level of at least 1: 0 becomes 1, while 60 stays 60.
    for (const auto& line : _statTextArr) line->UpdateUI(_characterTid, true, std::max(level, 1));
}

void UICharacterInfo::UpdateFavoriteUI() {
    if (_favoriteImage && _charInfo) _favoriteImage->InitButton(_charInfo->IsFavorites, {});
}

void UICharacterInfo::UpdateButtonText(UpgradeState state) {
    _submitButton->SetActive(state != UpgradeState::end);
    _submitButtonText->SetText(ExtensionMethod::ToTableText(
        state == UpgradeState::awaken ? "str_ui_char_rankup_01" : "str_ui_char_levelup_01"));
}

// The hero is changed first, since the note to the screen carries his new state and also redraws
// the list.
void UICharacterInfo::OnClickFavorite() {
    if (!_favoriteImage || !_charInfo) return;
    _charInfo->UpdateFavorite();
    Screen().ChangeFavoriteCharacterInfo(
        {{"key", _characterTid}, {"favorite", _charInfo->IsFavorites ? "1" : "0"}}, _characterTid);
    UpdateUI();
}

void UICharacterInfo::OnClickDetailStat() {
    if (_uiStatInfo) _uiStatInfo->Show(_characterTid);
}

void UICharacterInfo::OnClickSubmitButton() {
    // The kept step may belong to the hero before, because UpdateUI returns early for an unowned
    // one. That is why the record is checked as well.
    if (!_charInfo || _levelUpdateState == UpgradeState::end) return;
    Screen().OnClickTabMenu(_levelUpdateState == UpgradeState::level ? CharacterMainMenuType::Growth
                                                                     : CharacterMainMenuType::Awaken,
                            false);
}
