/*
 * Shows one breakthrough of a hero and lets the player buy it if it is the next one. Show stores
 * the hero and the slot, turns the totem to that slot and picks a payment; the drawing and the
 * checks then work from these fields. A purchase goes to the server, and its success callback
 * opens the result window, tells the page, refreshes the screen and redraws the popup. Prices are
 * worked out afresh from the hero's present level each time, so none is kept that could grow
 * stale.
 */
#include "screens/character/limit/UICharacterLimitbreakDetailPopup.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Format.h"
#include "net/RestApiManager.h"
#include "screens/character/UICharacter.h"
#include "screens/character/growth/UIReinforceResultUI.h"
#include "screens/character/limit/UICharacterLimitObject.h"
#include "screens/character/limit/UICharacterLimitbreak.h"
#include "state/Shorthands.h"
#include "state/heroes/SarnInfo.h"
#include "tables/heroes/Breakthrough_Skill_Table.h"
#include "tables/heroes/Character_Breakthrough_Table.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/Item_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

namespace {

// What a breakthrough does to the hero, as a text id; empty where the tables say nothing.
std::string EffectOfBreakthrough(const std::string& heroTid, int slotIndex) {
    return ItemAt(Tables().Breakthrough_Skill_Table().GetBreakthroughStringList(heroTid), slotIndex);
}

}  // namespace

UICharacterLimitObject* UICharacterLimitbreakDetailPopup::LimitObject() const {
    // The page makes the totem on demand, so it is asked only while it is active. Otherwise
    // closing the popup of a hidden page could bring up a totem; callers must therefore expect
    // null.
    auto* page = GetInParent<UICharacterLimitbreak>();
    return page && page->ActiveInHierarchy() ? page->LimitObject() : nullptr;
}

void UICharacterLimitbreakDetailPopup::Show(std::shared_ptr<SarnInfo> hero, int slotIndex) {
    SetActive(true);
    _selectCharInfo = std::move(hero);
    _selectSlotIndex = slotIndex;
    _limitValueText->SetText(
        Format("{0} {1}", slotIndex + 1, ExtensionMethod::ToTableText("str_ui_status_button_awakening")));
    // Reads the hero from the field, since the parameter was moved from above.
    _limitDescText->SetText(
        ExtensionMethod::ToTableText(EffectOfBreakthrough(_selectCharInfo->Tid, slotIndex)));
    if (auto* totem = LimitObject()) {
        totem->PivotMove(slotIndex);
        totem->UpdateSelectUI(slotIndex);
    }
    // Stones are the default. Pieces are chosen only if they suffice and stones don't; if both or
    // neither suffice, it stays with stones. This must be settled before UpdateUI, which marks the
    // chosen cell.
    _selectItemIndex = CanPayIn(Pieces) && !CanPayIn(Stones) ? Pieces : Stones;
    UpdateUI();
}

void UICharacterLimitbreakDetailPopup::UpdateUI() {
    if (!_selectCharInfo) return;
    // Slot index and level meet at the next step: at breakthrough 2, only index 2 is for sale.
    // Slots already reached, and those further on, show just their text.
    const bool isNext = _selectSlotIndex == _selectCharInfo->Breakthrough();
    UpdateLimitAbleLayer(isNext);
    if (isNext) UpdateLimitNeedItem();
}

UICharacterLimitbreakDetailPopup::Price UICharacterLimitbreakDetailPopup::PriceIn(Payment payment) const {
    // The price is that of the level after the present one, whichever slot is open. Where the
    // table has no such row, the price stays empty, with no item and a count of 0.
    const auto* step = Tables().Character_Breakthrough_Table().GetData(_selectCharInfo->Breakthrough() + 1);
    if (!step) return {};
    if (payment == Stones) return {"i_char_breakthrough_01", step->stone_cost};
    return {_selectCharInfo->Row()->str_item_piece_tid, step->piece_cost};
}

void UICharacterLimitbreakDetailPopup::UpdateLimitNeedItem() {
    for (const auto& [payment, cell] : {std::pair{Pieces, _matPieceCell}, {Stones, _matStoneCell}}) {
        const Price price = PriceIn(payment);
        if (const auto* item = Tables().Item_Table().TryGetData(price.Tid))
            cell->UpdateData(price.Tid, item->item_type, Consts::ItemCustomValueType::NeedAmount,
                             price.Count);
        // Set anew at each redraw, with the payment captured by value, so each cell reports its
        // own kind.
        cell->SetOnClickCallback([this, payment](const std::string&) { OnClickSelectItem(payment); });
        cell->SetSelectUIToUICharacterLimitbreak(payment == _selectItemIndex);
    }
    _buttonDimmedImage->SetActive(!CheckLimitBreakAble(false));
}

void UICharacterLimitbreakDetailPopup::OnClickSelectItem(int index) {
    // Anything other than Pieces counts as Stones, so the field holds one of the two whatever
    // index comes in.
    _selectItemIndex = index == Pieces ? Pieces : Stones;
    UpdateLimitNeedItem();
}

bool UICharacterLimitbreakDetailPopup::CanPayIn(Payment payment) const {
    const Price price = PriceIn(payment);
    // An empty price has a count of 0, which an amount of 0 would already meet. The check for the
    // item keeps that from passing as affordable.
    return !price.Tid.empty() && Player().GetAmount(price.Tid) >= price.Count;
}

bool UICharacterLimitbreakDetailPopup::CheckLimitBreakAble(bool showAlert) const {
    const bool isAble = CanPayIn(_selectItemIndex);
    if (!isAble && showAlert) Toast("str_ui_stage_failed_enoughmaterials");
    return isAble;
}

void UICharacterLimitbreakDetailPopup::OnClickLimitBreak() {
    // One request at a time: a second click before the answer does nothing. The check for the
    // price comes last, so that its message appears only when a purchase could otherwise start.
    if (!_request.Ended() || !_selectCharInfo || !CheckLimitBreakAble(true)) return;
    _request = Session().BreakthroughCharacter(_selectCharInfo->Tid, _selectCharInfo->Breakthrough() + 1,
                                               _selectItemIndex == Stones ? "stone" : "",
                                               Guard(this, [this, hero = _selectCharInfo] {
                                                   // The popup may have been opened for another hero
                                                   // while the request ran. The answer then belongs to
                                                   // the earlier one and must not be shown as a success
                                                   // of this one.
                                                   if (hero == _selectCharInfo) SuccessLimitBreak();
                                               }));
}

void UICharacterLimitbreakDetailPopup::SuccessLimitBreak() {
    // Taken as the level just reached, so the slot is one less: after a step from 2 to 3, index 2
    // names the effect.
    const int level = _selectCharInfo->Breakthrough();
    UIManager::Instance()->Show<UIReinforceResultUI>(
        {{UIOption::EnumType, ReinforceUIType::Limit},
         {UIOption::Value, EffectOfBreakthrough(_selectCharInfo->Tid, level - 1)}});
    Call(OnLimitSuccessCallback);
    if (auto* screen = GetInParent<UICharacter>())
        ActiveInHierarchy() ? screen->UpdateUI() : screen->Redraw();
    // The level has now moved past the open slot, so this hides the price: index 2 no longer
    // equals level 3.
    UpdateUI();
}

void UICharacterLimitbreakDetailPopup::Close() {
    // The hero is kept in the field, so an answer that arrives after closing still matches and is
    // handled.
    SetActive(false);
    if (auto* totem = LimitObject()) {
        totem->UpdateSelectUI(UICharacterLimitObject::None);
        totem->PivotMove(UICharacterLimitObject::None);
    }
}

void UICharacterLimitbreakDetailPopup::OnClickClose() {
    // Only the player's own closing calls the callback. The page calls Close directly when it is
    // shown, and redraws itself afterwards.
    Close();
    Call(OnCloseCallback);
}
