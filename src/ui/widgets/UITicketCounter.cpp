/*
 * Shows the amount, the icon and, for some kinds, the maximum of the item in `_ticketType`, and
 * opens the screens that belong to it. `SetTicketType` or the layout has to name the item before
 * `Show`, which fills in everything; after that `UpdateTicket` changes only the number. The clicks
 * choose their way by the item: cash leads to the store, other items to a purchase popup, and a
 * few kinds open an info panel.
 */
#include "ui/widgets/UITicketCounter.h"

#include "core/text/TextHelpers.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "screens/items/UIPopupItemInfo.h"
#include "screens/store/UIStore.h"
#include "screens/store/popups/UIPopupPurchaseGoods.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "tables/PlainTables.h"
#include "tables/content/UserAccount_Level_Table.h"
#include "tables/items/CurrencyCodes.h"
#include "tables/items/Item_Table.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/screens/CounterPanels.h"
#include "ui/widgets/ExTMPUI.h"
#include "ui/widgets/NumberCounter.h"

using namespace shorthands;

namespace {

using Consts::TICKET_TYPE;

// Item ids are matched with the names of the enum. An id that is not among them becomes `none` and
// takes the default branches below.
TICKET_TYPE KindOfTicket(const std::string& tid) {
    return Parse<TICKET_TYPE>(tid).value_or(TICKET_TYPE::none);
}

}  // namespace

void UITicketCounter::Show(int value) {
    // A counter without an item stays as it is and is not switched on.
    if (_ticketType.empty()) return;
    SetActive(true);
    _maxValueText->SetText(MaxValueText());
    // Kinds without a maximum give an empty text, and its label is hidden.
    _maxValueText->SetActive(!_maxValueText->GetText().empty());
    SetPlusButton(_ticketType);
    UpdateUI();
    _numberCounter->Init(value, 0);
}

std::string UITicketCounter::MaxValueText() const {
    const GameInfoManager& player = Player();
    switch (const TICKET_TYPE kind = KindOfTicket(_ticketType)) {
        case TICKET_TYPE::i_action_point: {
            const auto* level = Tables().UserAccount_Level_Table().GetDataByLevel(player.AccountInfo.Level);
            // A level with a maximum of 120 gives " / 120", which stands behind the amount; a
            // level without a row gives nothing.
            return level ? " / " + ToText(level->max_action_point) : "";
        }
        case TICKET_TYPE::i_pvp_ticket:
        case TICKET_TYPE::i_boss_ticket:
        case TICKET_TYPE::i_resource_ticket: return player.TicketFillCountDict.Get(kind);
        default: return {};
    }
}

void UITicketCounter::UpdateUI() {
    const auto* item = Tables().Item_Table().TryGetData(_ticketType);
    // Without a row or an icon id the old picture stays.
    if (item && !item->icon_id.empty()) ExtensionMethod::SetSprite(*_icon, item->icon_id);
}

void UITicketCounter::SetPlusButton(const std::string& ticketType) {
    const auto& offers = Tables().Item_Charge_Table().DataArray();
    // The plus appears only where it leads somewhere: to an offer in the charge table or, for
    // cash, to the store. `IsUsePlusButton` can keep it off for both.
    const bool isSold =
        std::ranges::find(offers, ticketType, &Item_Charge_TableData::purchase_item) != offers.end();
    _plus->SetActive(IsUsePlusButton && (isSold || IsCash(ticketType)));
}

void UITicketCounter::UpdateTicket(int value) { _numberCounter->UpdateCount(value); }

void UITicketCounter::OnClickPlus() { IsCash(_ticketType) ? GoStore() : GoPurchasePopup(); }

void UITicketCounter::GoStore() {
    using namespace ExtensionMethod;
    UIManager& screens = *UIManager::Instance();
    const auto* item = Tables().Item_Table().TryGetData(_ticketType);
    // Does nothing when the store is already in sight, since the alert would only lead there
    // again.
    if (!item || screens.IsInSight("UIStore")) return;
    // The store opens only after the player has agreed. The lambda captures nothing, so it does
    // not depend on this counter still being there.
    screens.ShowAlert(
        {.title = ToTableText("str_ui_info_popup_title"),
         .message = ToTableArgs("str_ui_play_fill_popup_buy_ask_001", {ToTableText(item->item_name_text_id)}),
         .onClickOK = [] { UIManager::Instance()->Show<UIStore>({{UIOption::Index, "cash"}}); }});
}

void UITicketCounter::GoPurchasePopup() {
    UIManager::Instance()->Show<UIPopupPurchaseGoods>({{UIOption::Tid, _ticketType}});
}

void UITicketCounter::OnClickTicketIcon() {
    if (Tables().Item_Table().TryGetData(_ticketType))
        UIManager::Instance()->Show<UIPopupItemInfo>({{UIOption::Tid, _ticketType}});
}

void UITicketCounter::OnClickTicket() {
    // The info panels get this counter's object as their `Transform` option.
    const UIOptions here{{UIOption::Transform, &GetObject()}};
    switch (KindOfTicket(_ticketType)) {
        case TICKET_TYPE::i_cash: UIManager::Instance()->Show<UICashInfo>(here); break;
        case TICKET_TYPE::i_action_point: UIManager::Instance()->Show<UIActionPointRecovery>(here); break;
        case TICKET_TYPE::i_pickup_gacha_ticket_01:
        case TICKET_TYPE::i_character_gacha_ticket_01:
        case TICKET_TYPE::i_hope_gacha_ticket_01: OnClickTicketIcon(); break;
        default: break;
    }
}
