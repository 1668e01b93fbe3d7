/*
 * Binds a piece to a hero, or frees it again, with one button whose meaning depends on whether the
 * piece has a Belonging. A hero goes through two stages: _pickedCharTid is the mark in the list,
 * and submitting the list makes it _selectCharTid, which the engraving uses. The button checks
 * Obstacle, asks the player, and then Engrave or Cancel sends the request. Both report through
 * PieceHasChanged, which draws this page again.
 */
#include "screens/equipment/UIEquipEngrave.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "net/RestApiManager.h"
#include "screens/equipment/UIEquip.h"
#include "screens/equipment/UIEquipEngraveInfoPopup.h"
#include "screens/equipment/UIEquipRebalance.h"
#include "screens/equipment/UIEquipReinforceResultUI.h"
#include "screens/team/UICharacterList.h"
#include "state/Shorthands.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/EquipInfo.h"
#include "tables/heroes/Character_PC_Table.h"
#include "tables/items/EquipmentRows.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExImage.h"
#include "ui/widgets/ExTMPUI.h"

using namespace shorthands;

// An empty or unknown id shows the plus sign in place of a portrait.
void UIEquipEngraveCharacterCell::UpdateCharacter(const std::string& heroTid) {
    const auto* hero = Tables().Character_PC_Table().TryGetData(heroTid);
    _plusImage->SetActive(!hero);
    _characterImage->SetActive(hero != nullptr);
    _characterNameText->SetText(hero ? ExtensionMethod::ToTableText(hero->str) : "");
    if (hero) ExtensionMethod::SetSprite(*_characterImage, hero->char_icon_square_01);
}

void UIEquipEngraveCharacterCell::OnClickCell() { Call(_clickCallback); }

UIEquipEngrave::Cost UIEquipEngrave::EngraveCost() {
    const Define_TableData& cost = Define("qn_equip_engrave_option");
    // Two of the numbers are kept as text, and one that cannot be parsed counts as 0. The price of
    // cancelling comes from a row of its own.
    return {cost.opt_01_str, Parse<int>(cost.opt_02_str).value_or(0), Parse<int>(cost.opt_03_str).value_or(0),
            Define("qn_equip_engrave_cancel_cost").opt_01_int};
}

void UIEquipEngrave::OnCreated() {
    _engraveCharacterCell->SetCellClickCallback([this] { ShowPicker(); });
    _characterList->SetCharacterClickCallback([this](const std::shared_ptr<SarnInfo>& hero) {
        if (hero) OnclickCharacterBtn(hero->Tid);
    });
}

bool UIEquipEngrave::IsEngrave() const { return !Piece()->Belonging.empty(); }

void UIEquipEngrave::ChangeTab(EquipMenuType type) {
    // The choices belong to the piece shown before and have to go before UpdateUI, which would
    // otherwise draw the old hero for the new piece.
    _pickedCharTid.clear();
    _selectCharTid.clear();
    _charListPopup->SetActive(false);
    _engraveInfoPopup->OnClickClose();
    _rebalance->StateReset();
    UpdateUI();
    // This last call is all that sets opening for Rebalance apart from opening for Engrave.
    if (type == EquipMenuType::Rebalance) _rebalance->ClickOption();
}

void UIEquipEngrave::UpdateUI() {
    const bool isEngraved = IsEngrave();
    const Cost cost = EngraveCost();
    _engraveCharacterCell->UpdateCharacter(isEngraved ? Piece()->Belonging : _selectCharTid);
    _materialLayer->SetActive(!isEngraved);
    _materialEngravedLayer->SetActive(isEngraved);
    _needItem->UpdateData(cost.Item, Consts::ITEM_TYPE::stuff, Consts::ItemCustomValueType::NeedAmount,
                          cost.Amount);
    ExtensionMethod::ToTableText(
        *_needCurrencyText, isEngraved ? "str_ui_play_fill_popup_actionpoint_003" : "str_ui_menu_need_item");
    ExtensionMethod::SetSprite(*_needCurrencyIcon, isEngraved ? "IC_i_free_cash" : "IC_i_gold");
    _needCurrencyValueText->SetText(ToText(isEngraved ? cost.Cash : cost.Gold));
    // This colours the price alone. The button is also dimmed for want of a hero or of the item,
    // which Obstacle tells.
    const bool isShort =
        isEngraved ? Player().GetAmount("i_cash") < cost.Cash : Player().GetCurrency("i_gold") < cost.Gold;
    ExtensionMethod::SetColor(*_needCurrencyValueText, isShort ? "#BE3D40" : "#FFFFFF");
    _buttonText->SetText(ExtensionMethod::ToTableText(isEngraved ? "str_ui_equip_engrave_cancel_01"
                                                                 : "str_ui_user_ability_button_001"));
    _buttonDimmedImage->SetActive(Obstacle() != nullptr);
    _rebalance->UpdateUI();
    if (_charListPopup->ActiveSelf()) ShowHeroes();
}

void UIEquipEngrave::ShowPicker() {
    // An engraved piece has to be freed before another hero can be chosen.
    if (!Piece() || IsEngrave()) return;
    _charListPopup->SetActive(true);
    _characterList->StartOver();
    ShowHeroes();
}

void UIEquipEngrave::ShowHeroes() {
    _characterList->SetCellData(CharacterListContent::NONE);
    // The list has just been filled anew, so the mark is set again on the hero picked before, if
    // there is one.
    OnclickCharacterBtn(_pickedCharTid);
}

void UIEquipEngrave::OnclickCharacterBtn(const std::string& heroTid) {
    // heroTid may be _pickedCharTid itself, as in ShowHeroes, so the member must not be cleared
    // ahead of this line.
    _pickedCharTid = heroTid;
    _characterList->SetAllDeSelect();
    if (!heroTid.empty()) _characterList->UpdateSelectCell(heroTid);
}

void UIEquipEngrave::OnClickEngraveTargetSubmitButton() {
    // Submitting with nothing marked takes an earlier choice back, as the empty id is copied too.
    _selectCharTid = _pickedCharTid;
    OnClickCloseEngraveTargetButton();
    if (Piece()) UpdateUI();
}

void UIEquipEngrave::OnClickShowInfoPopup() {
    if (Piece()) _engraveInfoPopup->Show(Piece()->EquipmentData->retune_sub_group_id);
}

// An engraved piece needs only the cash for cancelling. Otherwise the hero, the item and the gold
// are looked at in this order, and the first lack is named, so a player without a hero is told to
// choose one even if he is short of gold as well.
const char* UIEquipEngrave::Obstacle() const {
    const Cost cost = EngraveCost();
    if (IsEngrave())
        return Player().GetAmount("i_cash") < cost.Cash ? "str_ui_shop_failed_enoughgoods" : nullptr;
    if (_selectCharTid.empty()) return "str_ui_equip_engrave_select_plz_01";
    if (Player().GetAmount(cost.Item) < cost.Amount) return "str_ui_stage_failed_enoughmaterials";
    return Player().GetCurrency("i_gold") < cost.Gold ? "str_ui_stage_failed_goldshortage" : nullptr;
}

void UIEquipEngrave::OnClickEngraveSubmitButton() {
    if (!Piece() || !_request.Ended()) return;
    // Tested before the question, so the player is not asked to confirm what he cannot pay.
    if (const char* obstacle = Obstacle()) return Toast(obstacle);
    const Cost cost = EngraveCost();
    const auto ask = [](const std::string& title, const std::string& question, std::function<void()> onOk) {
        UIManager::Instance()->ShowAlert({.buttonType = Consts::PopupButtonType::OK_CANCEL,
                                          .title = ExtensionMethod::ToTableText(title),
                                          .message = question,
                                          .onClickOK = std::move(onOk)});
    };
    if (IsEngrave())
        return ask("str_ui_equip_engrave_cancel_01",
                   ExtensionMethod::ToTableArgs("str_ui_equip_engrave_cancel_ask",
                                                {cost.Cash, Player().GetAmount("i_cash")}),
                   Guard(this, [this] { Cancel(); }));
    const auto* hero = Tables().Character_PC_Table().TryGetData(_selectCharTid);
    ask("str_ui_user_ability_button_001",
        ExtensionMethod::ToTableArgs("str_ui_equip_engrave_ask",
                                     {hero ? ExtensionMethod::ToTableText(hero->str) : "", cost.Gold}),
        Guard(this, [this] { Engrave(); }));
}

void UIEquipEngrave::Engrave() {
    // Tested again, since the piece or the request may have changed while the question was open.
    // Cancel does the same.
    if (!Piece() || !_request.Ended()) return;
    const auto done = Guard(this, [this] {
        // Goes before the result, which reads the hero and the first option from the piece as it
        // is now.
        UIEquip().PieceHasChanged();
        const OptionInfo* option = Piece()->GetSubStatToIndex(0);
        UIManager::Instance()->Show<UIEquipReinforceResultUI>(
            {{UIOption::EnumType, EquipUIType::Engrave},
             {UIOption::Tid, Piece()->Belonging},
             {UIOption::Value, option ? option->OptionName() + " " + option->ValueString : ""}});
    });
    // A piece out of a stack gets its id first, and _request covers both steps, so the button
    // stays blocked until the second has ended. The hero is copied here because ChangeTab may
    // clear _selectCharTid while the id is on its way.
    _request = UIEquip().CheckUUID([hero = _selectCharTid, done](const std::string& uid) {
        return Session().LinkEquipment(uid, hero, done);
    });
}

void UIEquipEngrave::Cancel() {
    if (!Piece() || !_request.Ended()) return;
    // Engrave went through CheckUUID, so an engraved piece has an id of its own and can be named
    // directly. The choices are cleared before PieceHasChanged redraws the page; the hero chosen
    // for the engraving would otherwise show up in the freed cell.
    _request = Session().UnLinkEquipment(Piece()->Uid, Guard(this, [this] {
                                             _pickedCharTid.clear();
                                             _selectCharTid.clear();
                                             _rebalance->StateReset();
                                             UIEquip().PieceHasChanged();
                                         }));
}
