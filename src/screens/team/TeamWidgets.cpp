/*
 * Fills the small parts of the team screens from hero and team data and passes their clicks on.
 * The Init and Update methods switch objects on or off by whether there is a hero, then write
 * icons and texts. Clicks go to a stored callback or, for a preset, to the formation screen in
 * sight, so most parts change no team themselves.
 */
#include "screens/team/TeamWidgets.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "engine/ui/Image.h"
#include "screens/team/UITeam.h"
#include "state/Shorthands.h"
#include "state/helpers/StatHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/heroes/CharacterRows.h"
#include "ui/UIManager.h"
#include "ui/helpers/AttributeHelpers.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void MiniTeamSlot::Init(const SarnInfo* hero) {
    const auto* row = hero ? hero->Row() : nullptr;
    characterImg->SetActive(row != nullptr);
    typeImg->SetActive(row != nullptr);
    if (!row) return;
    ExtensionMethod::SetSprite(*characterImg, row->char_icon_circle_01);
    ExtensionMethod::SarnCharacterPropertyIcon(*typeImg, row->character_style, 1);
}

void UITeamPreset::Init(int presetIndex, const SarnTeamData& team, bool isSelected) {
    index = presetIndex;
    _selected->SetActive(isSelected);
    pName->SetText(ToText(presetIndex + 1));
    // Stops at the shorter list: with five portraits and a team of four, the fifth portrait isn't
    // touched.
    for (std::size_t slot = 0; slot < std::min(miniTeamSlots.size(), team.SarnInfos.size()); ++slot)
        miniTeamSlots[slot]->Init(team.SarnInfos[slot].get());
}

void UITeamPreset::OnclickPreset() {
    if (auto* formation = UIManager::Instance()->GetUIInSight<UITeam>()) formation->SetPresetIndex(index);
}

// The active state set here doubles as the test on the next line, so a cell without a usable hero
// returns before anything is read from it. The hero is moved into the member last, after its icon
// and level have been used.
void UITeamStoryCharacterCell::Init(std::shared_ptr<SarnInfo> hero, Chosen callback) {
    SetActive(hero && hero->Row());
    if (!GetObject().ActiveSelf()) return;
    ExtensionMethod::SetSprite(*_icon, hero->Row()->char_icon_circle_01);
    _levelTMP->SetText(ExtensionMethod::ToTableText("str_ui_tile_level") + " " + ToText(hero->TotalLevel()));
    _sarnInfo = std::move(hero);
    _callback = std::move(callback);
}

void UITeamStoryCharacterCell::OnClickCell() { Call(_callback, _sarnInfo); }

void UITeamStoryCharacterSlot::SetStoryCharacterCell(const SharedList<SarnInfo>& heroes,
                                                     const UITeamStoryCharacterCell::Chosen& callback) {
    SetActive(true);
    // Cells past the end of the list get no hero and hide: two heroes in a row of three cells
    // leave the third hidden. Heroes beyond the last cell aren't shown.
    for (std::size_t at = 0; at < _cells.size(); ++at)
        _cells[at]->Init(at < heroes.size() ? heroes[at] : nullptr, callback);
}

// A click only calls back. The look stays as it is until the owner calls SetButtonState.
void UITeamStrikerToggleButton::Init(bool isStriker, std::function<void()> clickCallback) {
    _clickCallback = std::move(clickCallback);
    SetButtonState(isStriker);
}

void UITeamStrikerToggleButton::SetButtonState(bool isStriker) {
    _strikerObject->SetActive(isStriker);
    _squrdObject->SetActive(!isStriker);
}

void UITeamStrikerToggleButton::OnClickButton() { Call(_clickCallback); }

// The button keeps no flag of its own: whether the selected look is active is its state.
void UITeamSelectButton::OnClickTeam() {
    const bool wasSelected = _selectObj->ActiveSelf();
    _selectObj->SetActive(!wasSelected);
    _defaultObj->SetActive(wasSelected);
}

void TeamNewSlot::UpdateUI(const std::string& characterTid) {
    // The id is kept even if the player lacks the hero, so GetSarnTid returns the last one asked
    // for.
    _characterTid = characterTid;
    const auto hero = Player().CharacterInfo.GetSarn(characterTid);
    _characterInfo->SetActive(hero != nullptr);
    _empty->SetActive(!hero);
    if (!hero) return;
    _characterName->SetText(ExtensionMethod::ToTableText(hero->Row()->str));
    _level->SetText(ToText(hero->TotalLevel()));
    _power->SetText(ToText(hero->CombatPower));
}

void UITeamSlotStrikerOptionText::SetText(float currentValue, float nextValue) {
    const std::string name = ExtensionMethod::ToTableText(_statType);
    _optionTypeText->SetText(name);
    _optionValueText->SetText(ToText(currentValue, "N1"));
    // Layouts without the next value end here; the second name is optional by itself.
    if (!_nextOptionValueText) return;
    if (_nextOptionTypeText) _nextOptionTypeText->SetText(name);
    _nextOptionValueText->SetText(ToText(nextValue, "N1"));
}

void UITeamSlotStrikerOption::ShowStat(const std::string& tid) {
    if (Player().CharacterInfo.HasSarn(tid)) SetActive(true);
}
