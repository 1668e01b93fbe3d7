/*
 * Sells goods from the store for items, for nothing or for watching a video, in a number picked on
 * a counter. Show needs both the goods and their first reward, and closes without them.
 * ShowAmounts then works out what the player holds and the most he may buy, and sets the counter,
 * whose callback keeps the total cost up to date. The buy button checks that total and the room,
 * and then sends the request or starts the video.
 */
#include "screens/store/popups/UIPopupStoreItemBuy.h"

#include "core/Call.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Numbers.h"
#include "engine/ui/Image.h"
#include "net/RestApiManager.h"
#include "screens/store/StoreRules.h"
#include "state/Shorthands.h"
#include "state/helpers/ItemHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Item_Use_Table.h"
#include "tables/items/Reward_Table.h"
#include "tables/items/Store_Table.h"
#include "ui/cells/ItemCell.h"
#include "ui/helpers/WidgetHelpers.h"
#include "ui/widgets/UICounter.h"

using namespace shorthands;
using namespace ExtensionMethod;
using Consts::ITEM_TYPE;

namespace {

constexpr int MostPiecesAtOnce = 40;  // of equipment without a limit

}  // namespace

void UIPopupStoreItemBuy::Show(const UIOptions& options) {
    UIPopup::Show(options);
    const Value goods = options.Get(UIOption::Data), bought = options.Get(UIOption::OnClickOk),
                adFree = options.Get(UIOption::Bool), video = options.Get(UIOption::Action);
    _data = goods.IsAbsent() ? nullptr : goods.Get<const Store_TableData*>();
    // The reward tells what kind of thing is sold. The limits, the name and the description all
    // read it unchecked, so the pop-up can't stay open without it.
    _rewardTableData = _data ? Tables().Reward_Table().GetRewardDataByGroupId(_data->product) : nullptr;
    if (!_rewardTableData) return Close(true);
    _onClickOk = bought.IsAbsent() ? nullptr : bought.Get<std::function<void()>>();
    _adAction = video.IsAbsent() ? nullptr : video.Get<std::function<void()>>();
    _adfree = !adFree.IsAbsent() && adFree.Get<bool>();

    _itemCell->ShowReward(*_rewardTableData);
    SetItemExplain();
    ShowAmounts(1);
}

void UIPopupStoreItemBuy::Refresh() {
    if (StoreRules::IsSoldOut(*_data)) return Close(true);  // a frame may have come by mail
    // The chosen number is kept, while the stock and the player's means are read again.
    ShowAmounts(_uiCounter->Count());
}

void UIPopupStoreItemBuy::ShowAmounts(int chosen) {
    // The held amount must be set first, because both MostToBuy and SetItemCostUI use it. Goods
    // that don't cost items get 0, and their total is 0 too, so the check of the price lets them
    // through.
    _holdAmount = IsForItems() ? Player().GetAmount(_data->material_01) : 0;
    // Free goods and those for a video are taken one at a time.
    const int most = IsForItems() ? MostToBuy() : 1;
    SetItemInfoLeft();
    SetItemCostUI();
    _uiCounter->Init(1, most, chosen, nullptr, [this](int count) { UpdateUICounter(count); });
}

bool UIPopupStoreItemBuy::IsForItems() const {
    // Any other type of purchase is taken to be paid with the item in material_01.
    return _data->purchase_type != "free" && _data->purchase_type != "ad";
}

// As many as there are, and as the design allows at once.
int UIPopupStoreItemBuy::MostAtOnce() const {
    const int most = MostInStock();
    const Define_TableData& limit = Define("qn_store_max_buy_count");
    if (limit.opt_01_str != "use") return most;
    // A stock of 0 means any number only if the goods are unlimited too; then the design's limit
    // applies by itself. Otherwise the smaller one counts: a stock of 40 under a limit of 20 gives
    // 20.
    const bool isAnyNumber = most == 0 && GameInfoManager::IsUnlimitedItem(*_data);
    return isAnyNumber ? limit.opt_01_int : std::min(most, limit.opt_01_int);
}

// What the player can pay of these and has a use for; but always one.
int UIPopupStoreItemBuy::MostToBuy() const {
    int most = MostAtOnce();
    if (_data->material_01_value > 0) {
        // Rounded down: 950 held at a price of 300 pays for 3. Goods with a price of 0 skip this
        // step, which would divide by zero.
        const int affordable = _holdAmount / _data->material_01_value;
        most = most == 0 ? affordable : std::min(most, affordable);
    }
    // No more pieces of a hero than his breakthroughs take.
    if (_rewardTableData->item_type == ITEM_TYPE::character_coin)
        most = std::min(
            most, Player().GetEnableCharacterCoin(_rewardTableData->item_tid, _rewardTableData->item_min));
    // The counter starts at 1, so a player who can't pay still sees the goods and their price.
    // OnClickBuyBtn then refuses the purchase.
    return std::max(most, 1);
}

// 0: any number.
int UIPopupStoreItemBuy::MostInStock() const {
    // Equipment without a limit gets a fixed maximum here, so it never reaches the 0 that stands
    // for any number.
    if (IsEquip(_rewardTableData->item_type) && GameInfoManager::IsUnlimitedItem(*_data))
        return MostPiecesAtOnce;
    return Player().GetAbleBuyItemCount(_data->group_id, _data->tid);
}

void UIPopupStoreItemBuy::SetItemInfoLeft() {
    _itemName->SetText(ToTableText(_data->product_str));
    const bool isPiece = _rewardTableData->item_type == ITEM_TYPE::character_coin;
    // The limit is shown for pieces of a hero in any case, and for other goods only if they have a
    // limit and aren't free.
    _ableBuyObj->SetActive(isPiece ||
                           (Player().ItemBuyLimitCount(*_data) > 0 && _data->purchase_type != "free"));
    _ableBuyIndex->SetText(ToTableArgs("str_s_goods_bay_limit_01", {MostAtOnce()}));

    const auto* item = Tables().Item_Table().TryGetData(_rewardTableData->item_tid);
    // A token stands for a hero, so the line says whether the player has that hero instead of how
    // many tokens he holds.
    if (_rewardTableData->item_type == ITEM_TYPE::token && item) {
        const bool isOwned = Player().CharacterInfo.HasSarn(item->item_use_effect_value);
        return _itemHoldCount->SetText(
            ToTableText(isOwned ? "str_ui_have_character" : "str_ui_costume_button_03"));
    }
    const int held = Player().GetAmount(_rewardTableData->item_tid, _rewardTableData->item_type);
    _itemHoldCount->SetText(ToTableArgs("str_s_goods_amount_01", {ToText(held, "N0")}));
}

// Goods without words of their own are described as their item is.
void UIPopupStoreItemBuy::SetItemExplain() {
    const std::string& tid = _rewardTableData->item_tid;
    const auto* item = Tables().Item_Table().TryGetData(tid);
    std::string text = _data->product_str_desc;
    // The item's description is only a text id as yet; the next step turns either id into words,
    // and leaves an empty one empty.
    if (text.empty() && item) text = item->item_description_text_id;
    text = text.empty() ? "" : ToTableText(text);
    // A dish also gets its effects, set off from the description by an empty line.
    if (const Item_Use_Table& dishes = Tables().Item_Use_Table(); dishes.IsUseItem(tid))
        text += "\n\n" + ToTableText("str_ui_pexa_Building_ability") + " : " +
                ToTableArgs("str_ui_use_cook_effect_01", {dishes.GetCookEffectString(tid, " ")});
    _itemExplain->SetText(text);
}

void UIPopupStoreItemBuy::SetItemCostUI() {
    _costTypeIcon->SetActive(IsForItems());
    _currentCost->SetActive(IsForItems());
    // Goods that don't cost items have no material to take an icon from, so the rest is skipped.
    if (!IsForItems()) return;
    // The price and the player's stock are in the same item, so both icons are alike.
    for (const auto& icon : {_costTypeIcon, _currentTypeIcon})
        SetSprite(*icon, GameInfoManager::GetCostData(_data->material_01, _data->material_01_type));
    _currentCostTxt->SetText(ToText(_holdAmount, "N0"));
}

void UIPopupStoreItemBuy::UpdateUICounter(int count) {
    // A player who is free of ads gets these goods at once, so they are labelled like free ones.
    const bool isForVideo = _data->purchase_type == "ad" && !_adfree;
    // Multiplied in 64 bits and then cut to the range of an int: 50,000,000 times 50 is
    // 2,500,000,000, which an int can't hold.
    _totalCost = IsForItems() ? SaturatingCast(std::int64_t{_data->material_01_value} * count) : 0;
    _totalCostTxt->SetText(IsForItems()
                               ? ToText(_totalCost, "N0")
                               : ToTableText(isForVideo ? "str_ui_ad_view" : "str_ui_cash_text_002"));
    // The price turns red when it is more than the player holds. Free goods compare 0 with 0 and
    // keep the usual colour.
    SetColor(*_totalCostTxt, _holdAmount < _totalCost ? "#FF6B5E" : "#F0F3FC");
}

void UIPopupStoreItemBuy::OnClickBuyBtn() {
    // The total is the one from the counter's last change, so it belongs to the number that is
    // bought below.
    if (_holdAmount < _totalCost) return Toast("str_ui_shop_failed_enoughgoods");
    if (!StoreRules::HasRoomFor(*_data, _uiCounter->Count())) return;
    if (_data->purchase_type != "ad" || _adfree) return Buy(_uiCounter->Count());
    // The action is copied before the pop-up closes, so that the call doesn't depend on its
    // members. The video starts only once the pop-up has been told to close.
    const auto watch = _adAction;
    Close(true);
    Call(watch);
}

// The request closes the pop-up.
void UIPopupStoreItemBuy::Buy(int count) {
    Session().RequestStoreUseStore(_data->tid, count, _data->store_type,
                                   [bought = _onClickOk](JToken) { Call(bought); });
}
