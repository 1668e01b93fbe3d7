/*
 * Sells tickets in a number that the player picks on a counter. Each opening or refresh works out
 * the limits, fills in the texts and then sets the counter, whose callback updates the price and
 * the amount after the purchase. The OK button checks the price and the room once more before it
 * sends the request. The methods share the charge row that Show looks up and the limits that
 * SetData stores, so SetData has to run before the others.
 */
#include "screens/store/popups/UIPopupPurchaseGoods.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "state/Shorthands.h"
#include "state/items/TicketInfo.h"
#include "tables/PlainTables.h"
#include "tables/items/Item_Table.h"
#include "ui/UIManager.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/UICounter.h"

using namespace shorthands;

namespace {

// This caps the counter and the search for an affordable count, and is also the holding limit of
// tickets without one of their own.
constexpr int MostAtOnce = 999;

int MostToHold(const std::string& ticketType) {
    using enum Consts::TICKET_TYPE;
    // A name that doesn't parse counts as none and so falls to the default of 999.
    switch (Parse<Consts::TICKET_TYPE>(ticketType).value_or(none)) {
        case i_action_point: return Define("qn_play_energy_max").opt_01_int;
        case i_resource_ticket: return Define("qn_resource_ticket").opt_02_int;
        case i_boss_ticket: return Define("qn_boss_ticket").opt_02_int;
        case i_pvp_ticket: return Define("qn_pvp_ticket").opt_02_int;
        default: return MostAtOnce;
    }
}

}  // namespace

void UIPopupPurchaseGoods::Show(const UIOptions& options) {
    UIPopup::Show(options);
    const Value ticket = options.Get(UIOption::Tid);
    _currentTicketType = ticket.IsAbsent() ? "" : ticket.Get<std::string>();
    // The row's key is the ticket with a prefix: "i_action_point" is looked up as
    // "buy_i_action_point". Without a row there is nothing to sell, and the pop-up closes.
    _currentChargeTableData = Tables().Item_Charge_Table().TryGetData("buy_" + _currentTicketType);
    if (!_currentChargeTableData) return Close(true);
    ShowAmounts(1);
}

// Keeps the number that the player has chosen, while the limits around it are worked out anew.
void UIPopupPurchaseGoods::Refresh() { ShowAmounts(_uiCounter->Count()); }

void UIPopupPurchaseGoods::ShowAmounts(int chosen) {
    // This comes first, because the texts and the counter need the purchases and limits that it
    // stores. It has already told the player why when it returns false.
    if (!SetData()) return Close(true);
    ShowTicket();
    _uiCounter->Init(1, _buyMaxCount, chosen, nullptr, [this](int count) { UpdateUI(count); });
}

// How many the player may buy; false when the day's purchases are used up.
bool UIPopupPurchaseGoods::SetData() {
    const Item_Charge_TableData& offer = *_currentChargeTableData;
    _purchased = Player().TicketInfo.TryGetPurchaseCount(offer.purchase_item).value_or(0);
    _maxAmount = MostToHold(_currentTicketType);
    _buyMaxCount = MostAtOnce;
    if (offer.count_max > 0) {
        // With a limit of 5 and 2 purchases made, 3 are left. With none left the pop-up doesn't
        // open at all.
        const int left = offer.count_max - _purchased;
        if (left < 1) {
            Toast("str_ui_play_fill_popup_error_002");
            return false;
        }
        // What the player can afford narrows the counter only for goods with a purchase limit; for
        // others the price is checked at the OK button.
        _buyMaxCount = std::min({left, AffordableCount(), MostAtOnce});
    }
    // The division rounds down, so that a purchase never overfills: with 70 of 100 held and 20 to
    // a purchase, there is room for 30 / 20 = 1. A quantity below 1 counts as 1, which avoids
    // dividing by zero.
    const int room = (_maxAmount - Player().GetAmount(_currentTicketType)) / std::max(offer.item_quantity, 1);
    // The counter starts at 1, so its maximum may not fall below that, even with no room or money.
    // The OK button then turns the purchase down.
    _buyMaxCount = std::max(std::min(_buyMaxCount, room), 1);
    return true;
}

int UIPopupPurchaseGoods::AffordableCount() const {
    const Item_Charge_TableData& offer = *_currentChargeTableData;
    const int held = Player().GetAmount(offer.cost_type);
    // The price depends on the purchases already made, so a plain division won't do. The count
    // grows until the next total is too high: if 1, 2 and 3 cost 50, 100 and 200 in all, 150 buys
    // 2.
    int count = 0;
    while (count < MostAtOnce && offer.PriceOf(_purchased, count + 1) <= held) ++count;
    return count;
}

void UIPopupPurchaseGoods::ShowTicket() {
    using namespace ExtensionMethod;
    const Item_Charge_TableData& offer = *_currentChargeTableData;
    // Without a row for the ticket the name stays empty and the icon is left alone.
    const auto* ticket = Tables().Item_Table().TryGetData(offer.purchase_item);
    _ticketName = ticket ? ToTableText(ticket->item_name_text_id) : "";
    ToTableArgs(*_titleTmp, {_ticketName});
    ToTableArgs(*_askTmp, {_ticketName});
    if (ticket) SetSprite(*_targetIconImage, ticket->icon_id);
    if (const auto* currency = Tables().Item_Table().TryGetData(offer.cost_type))
        for (const auto& image : _costTypeImageArray) SetSprite(*image, currency->icon_id);

    // Goods without a limit hide this line, though its text is still filled in below.
    _totayBuyRemainTmp->SetActive(offer.count_max > 0);
    ToTableText(*_totayBuyRemainTmp, "str_ui_play_fill_popup_count_001", {offer.count_max - _purchased});
    _currentAmountTmp->SetText(ToText(Player().GetAmount(_currentTicketType)));
    _currencyTmp->SetText(ToText(Player().GetAmount(offer.cost_type)));
}

void UIPopupPurchaseGoods::UpdateUI(int buyCount) {
    const Item_Charge_TableData& offer = *_currentChargeTableData;
    // The total is kept, since OnClickOkButton compares it with what the player holds.
    _totalCost = offer.PriceOf(_purchased, buyCount);
    const bool isTooDear = Player().GetAmount(offer.cost_type) < _totalCost;
    // With 20 held and 10 to a purchase, a count of 3 shows 50.
    _afterAmountTmp->SetText(ToText(Player().GetAmount(_currentTicketType) + buyCount * offer.item_quantity));
    _totalCostTmp->SetText(ToText(_totalCost));
    ExtensionMethod::SetColor(*_totalCostTmp, isTooDear ? "#FF6B5E" : "#F0F3FC");
}

void UIPopupPurchaseGoods::OnClickOkButton() {
    const Item_Charge_TableData& offer = *_currentChargeTableData;
    const int count = _uiCounter->Count();
    if (Player().GetAmount(offer.cost_type) < _totalCost) return Toast("str_ui_shop_failed_enoughgoods");
    // Needed although the counter is limited, because its maximum is at least 1: with 95 of 100
    // held and 10 to a purchase, one would make 105.
    if (_maxAmount < Player().GetAmount(_currentTicketType) + offer.item_quantity * count)
        return Toast(ExtensionMethod::ToTableArgs("str_ui_play_fill_popup_error_001", {_ticketName}));
    Session().RequestUserPurchaseTicket(offer.tid, count, Guard(this, [this](JToken) {
                                            // The mark on the tickets is set anew before the
                                            // pop-up closes, as the reply may have changed what
                                            // the player holds.
                                            Player().SetContentsTIcketsRedDot();
                                            Close(true);
                                        }));
}
