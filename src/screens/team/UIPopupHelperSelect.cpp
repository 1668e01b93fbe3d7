/*
 * Runs the choice of a hero to lend in one slot, on top of a list and its frame. A click moves a
 * mark, `SettingHelper`, from one hero to another and remembers the id; confirming passes that id
 * to the caller and then closes. The marks sit on the player's own heroes, which outlive the
 * popup, so they are rebuilt from the lent slots on opening and again on closing, which takes back
 * clicks that were not confirmed.
 */
#include "screens/team/UIPopupHelperSelect.h"

#include "core/Call.h"
#include "screens/team/UICharacterList.h"
#include "state/Shorthands.h"
#include "state/clan/HelperInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "ui/screens/AlertInfo.h"

using namespace shorthands;

void UIPopupHelperSelect::Show(const UIOptions& options) {
    UIPopup::Show(options);
    if (const auto* given = options.Find(UIOption::Index)) _title = given->Get<std::string>();
    if (const auto* given = options.Find(UIOption::Int)) _slotIndex = given->Get<int>();
    if (const auto* given = options.Find(UIOption::Action)) _onChosen = given->Get<Chosen>();

    const auto close = [this] { Close(); };
    _characterListPopup->Show(
        Consts::PopupButtonType::OK_CANCEL, "", true, _title, [this] { OnClickOk(); }, close, close, close);
    MarkLentHeroes();
    _charList->SetCharacterClickCallback([this](const auto& hero) { OnclickCharacterBtn(*hero); });
    _charList->StartOver();
    _charList->SetCellData(CharacterListContent::HelperSetting);

    // The slot's present hero starts as the chosen one, so confirming without a click passes his
    // id again. An unused slot starts with an empty id.
    const auto lent = Player().HelperInfo.Helpers.Get(HelperInfo::SlotKey(_slotIndex));
    _selectCharacter = lent ? lent->PcTid : "";
    _charList->UpdateSelectCell(_selectCharacter);
}

void UIPopupHelperSelect::Close(bool needCached) {
    MarkLentHeroes();
    UIPopup::Close(needCached);
}

void UIPopupHelperSelect::MarkLentHeroes() {
    Player().CharacterInfo.For([](SarnInfo& hero) { hero.SettingHelper = !SlotOf(hero.Tid).empty(); });
}

std::string UIPopupHelperSelect::SlotOf(const std::string& tid) {
    for (const auto& [slot, helper] : Player().HelperInfo.Helpers)
        if (helper && helper->PcTid == tid) return slot;
    return "";
}

void UIPopupHelperSelect::OnclickCharacterBtn(SarnInfo& hero) {
    const std::string lentIn = SlotOf(hero.Tid);
    // A hero lent in another slot is refused. One lent in this slot passes, so that a click can
    // take him back.
    if (!lentIn.empty() && lentIn != HelperInfo::SlotKey(_slotIndex)) return Toast("str_ui_formation_ban_01");
    // Has to be read before Deselect, which empties the id. With A chosen, a click on A leaves
    // nobody chosen, while a click on B unmarks A and then marks B.
    const bool wasChosen = _selectCharacter == hero.Tid;
    Deselect();
    if (wasChosen) return _charList->UpdateAlreadySelectCell(hero.Tid, false);
    _selectCharacter = hero.Tid;
    hero.SettingHelper = true;
    _charList->UpdateSelectCell(hero.Tid);
}

void UIPopupHelperSelect::Deselect() {
    if (const auto hero = Player().CharacterInfo.GetSarn(_selectCharacter)) hero->SettingHelper = false;
    _charList->UpdateDeSelectCell(_selectCharacter);
    _selectCharacter.clear();
}

void UIPopupHelperSelect::OnClickOk() {
    Call(_onChosen, _selectCharacter);
    Close();
}

void UIPopupHelperSelect::RefreshCharacterList() { _charList->Refresh(); }
