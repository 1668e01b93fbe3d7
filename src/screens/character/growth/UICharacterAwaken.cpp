/*
 * Draws the step from a hero's present awakening to the next and sends the request for it. Show
 * turns away heroes who cannot awaken, and UpdateUI fills in the icons, level caps, materials and
 * gold from the awakening table. Costs and materials are looked up afresh from the hero's present
 * step each time, so the display and the check before sending use the same figures. When the
 * answer arrives, AwakenSucess opens the result popup and leaves the page.
 */
#include "screens/character/growth/UICharacterAwaken.h"

#include "engine/base/Format.h"
#include "net/RestApiManager.h"
#include "screens/character/UICharacter.h"
#include "screens/character/growth/UIReinforceResultUI.h"
#include "screens/team/UICharacterLimitIcon.h"
#include "state/Shorthands.h"
#include "state/heroes/SarnInfo.h"
#include "tables/heroes/Character_Awakening_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

void UICharacterAwaken::Show(const std::string& tid) {
    UICharacterBase::Show(tid);
    // The hero is looked at only after the base class has handled the id. A missing hero, one
    // below its highest level and one fully awakened are all sent back before anything is drawn.
    if (!_charInfo || !_charInfo->GetIsMaxLevel() || _charInfo->GetIsMaxAwaken()) return OnClickBackButton();
    UpdateUI();
}

void UICharacterAwaken::UpdateUI() {
    if (!_charInfo) return;
    _currentAwakenIcon->UpdateAwakenIcon(_charInfo->Awakening);
    _nextAwakenIcon->UpdateAwakenIcon(_charInfo->Awakening + 1);
    const int next = Tables().Character_Awakening_Table().GetMaxLevel(
        _charInfo->GetCharacterClassType(), _charInfo->GetAttribute(), _charInfo->Awakening);
    _currentMaxLevelText->SetText(Format("LV. {0} / {1}", _charInfo->Level, CapAt(_charInfo->Awakening)));
    _nextMaxLevelText->SetText(Format("LV. {0} / <color=#4affd7>{1}</color>", _charInfo->Level, next));
    // Asks without an alert, since this runs on drawing and not on a tap.
    _buttonDimmedImage->SetActive(!CheckAwakenAble(false));
    UpdateMaterial();
}

int UICharacterAwaken::CapAt(int step) const {
    return Tables().Character_Awakening_Table().GetAwakenAbleLevel(_charInfo->GetCharacterClassType(),
                                                                   _charInfo->GetAttribute(), step);
}

OrderedMap<std::string, int> UICharacterAwaken::Materials() const {
    return Tables().Character_Awakening_Table().GetMaterialData(
        _charInfo->GetCharacterClassType(), _charInfo->GetAttribute(), _charInfo->Awakening);
}

// All kinds of heroes pay the gold of the table's first group.
int UICharacterAwaken::CostGold() const {
    const auto* row = Tables().Character_Awakening_Table().GetDataByIndex(_charInfo->Awakening);
    // A step without a row costs nothing.
    return row ? row->cost_gold : 0;
}

bool UICharacterAwaken::CheckAwakenAble(bool showAlert) const {
    const char* objection = nullptr;
    if (Player().GetCurrency("i_gold") < CostGold()) objection = "str_ui_stage_failed_goldshortage";
    // Runs after the gold check and overwrites its message, so a player short of both is told
    // about the materials.
    for (const auto& [tid, count] : Materials())
        if (Player().GetAmount(tid) < count) objection = "str_ui_stage_failed_enoughmaterials";
    if (objection && showAlert) Toast(objection);
    return !objection;
}

void UICharacterAwaken::UpdateMaterial() {
    // Hides all cells first, so that a step with fewer materials leaves none from the step before.
    // An unknown item uses up no cell, and the filled ones stay next to each other.
    for (const auto& cell : _materialItemCell) cell->SetActive(false);
    std::size_t place = 0;
    for (const auto& [tid, count] : Materials())
        if (const auto* item = Tables().Item_Table().TryGetData(tid);
            item && place < _materialItemCell.size())
            _materialItemCell[place++]->UpdateData(tid, item->item_type,
                                                   Consts::ItemCustomValueType::NeedAmount, count);
    _needGoldText->SetText(ToText(CostGold()));
    ExtensionMethod::SetColor(*_needGoldText,
                              Player().GetCurrency("i_gold") < CostGold() ? "#BE3D40" : "#FFFFFF");
}

void UICharacterAwaken::OnClickAwaken() {
    if (!_request.Ended() || !_charInfo || !CheckAwakenAble(true)) return;
    _request = Session().AwakeningCharacter(_characterTid, _charInfo->Awakening + 1,
                                            Guard(this, [this, hero = _charInfo] {
                                                // The page may have turned to another hero while the
                                                // request was under way; the result is then not
                                                // shown.
                                                if (hero == _charInfo) AwakenSucess();
                                            }));
}

void UICharacterAwaken::AwakenSucess() {
    // The hero already carries the new step here. Going from 2 to 3, step is 3, and the popup gets
    // the caps of steps 2 and 3.
    const int step = _charInfo->Awakening;
    UIManager::Instance()->Show<UIReinforceResultUI>({{UIOption::EnumType, ReinforceUIType::Awaken},
                                                      {UIOption::Int, CapAt(step - 1)},
                                                      {UIOption::Int2, CapAt(step)},
                                                      {UIOption::Value, step}});
    // Leaves for the information tab only if the page is still on view; otherwise the player stays
    // where they are and the screen is just redrawn.
    ActiveInHierarchy() ? OnClickBackButton() : Screen().Redraw();
}

void UICharacterAwaken::OnClickBackButton() { Screen().OnClickTabMenu(CharacterMainMenuType::Info, true); }
