/*
 * Draws the cells in which the stores list their goods and starts the purchase when one is
 * clicked. Each cell reads its row of the store table, asks StoreRules what is left, and lets
 * UIStoreCost write the price. Clicks part ways here: goods for items or videos go to the item
 * pop-up through OfferGoods, packages and subscriptions to pop-ups of UIStore, and costumes to a
 * pop-up of their own.
 */
#include "screens/store/StoreCells.h"

#include "core/LevelPlayManager.h"
#include "core/TimeHelpers.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "screens/store/PaidPurchase.h"
#include "screens/store/StoreRules.h"
#include "screens/store/UIStore.h"
#include "screens/store/popups/StoreOffers.h"
#include "screens/store/popups/UIPopupStoreItemBuy.h"
#include "state/Shorthands.h"
#include "state/account/AccountInfo.h"
#include "tables/PlainTables.h"
#include "tables/heroes/Costume_Table.h"
#include "tables/items/Attendance_Reward_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Reward_Table.h"
#include "tables/items/Store_Table.h"
#include "ui/UIManager.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/RewardRow.h"
#include "ui/helpers/WidgetHelpers.h"

using namespace shorthands;
using namespace ExtensionMethod;

namespace {

// Does nothing when no store is there, since this also runs as a late callback of videos and
// pop-ups.
void RedrawStore() {
    if (auto* store = UIManager::Instance()->GetUI<UIStore>()) store->Redraw();
}

// The goods come with the server's answer to the video.
void WatchVideoFor(const Store_TableData& goods) {
    const auto* video = Tables().Ad_Table().TryGetData(goods.ad_goods_tid);
    // Without a row for the video or a manager to play it, the player gets the same message as
    // when the video fails.
    if (!video || !LevelPlayManager::IsInstance()) return Toast("str_ui_ad_no_entire_03");
    LevelPlayManager::Instance()->ShowRewardedVideo(video->placement, RedrawStore,
                                                    [] { Toast("str_ui_ad_no_entire_03"); });
}

void OfferGoods(const Store_TableData& goods) {
    // A running delivery that spares the videos turns these goods into ordinary ones, so the check
    // for a video that may still be watched is skipped as well.
    const bool isForVideo = goods.purchase_type == "ad" && !StoreRules::IsFreeOfVideos();
    if (isForVideo && !Player().AccountInfo.IsEnableAds(goods.ad_goods_tid)) return;
    // The pop-up gets a pointer to the row and the callback a reference, so `goods` must be a row
    // that outlives the pop-up.
    UIManager::Instance()->Show<UIPopupStoreItemBuy>(
        {{UIOption::Data, &goods},
         {UIOption::Bool, !isForVideo},
         {UIOption::OnClickOk, RedrawStore},
         {UIOption::Action, [&goods] { WatchVideoFor(goods); }}});
}

}  // namespace

// Picks one of four prices: items with their icon, money without one, a video with the play icon,
// or the text for free goods. With `adFree` a video falls through to the free text.
void UIStoreCost::InitData(const Store_TableData& goods, Button* buyButton, bool adFree) {
    const bool isForVideo = goods.purchase_type == "ad" && !adFree;
    const bool isForItems = goods.purchase_type == "none";
    _costImg->SetActive(isForVideo || isForItems);
    if (isForItems) {
        SetSprite(*_costImg, GameInfoManager::GetCostData(goods.material_01, goods.material_01_type));
        _costText->SetText(ToText(goods.material_01_value, "N0"));
    } else if (goods.purchase_type == "cash") {
        // The cost is in hundredths: 499 is shown as 4.99.
        _costText->SetText(ToTableArgs("str_s_button_bay_05", {StoreRules::Money(goods.use_cost)}));
    } else {
        if (isForVideo) SetSprite(*_costImg, "glyph/play");
        _costText->SetText(ToTableText(isForVideo ? "str_ui_ad_view" : "str_ui_cash_text_002"));
    }
    // Without a button _isPurchase has no effect. With one, a store that only shows its goods
    // replaces the price just written.
    if (!buyButton) return;
    buyButton->interactable = _isPurchase;
    if (_isPurchase) return;
    SetColor(*_costText, "#C63328");
    _costText->SetText(ToTableText("str_store_buy_deny_01"));
}

void StoreItemCellDefault::ShowRecord(StoreItemCellData& data) {
    const Store_TableData& goods = *data.storeData;
    const auto* reward = Tables().Reward_Table().GetRewardDataByGroupId(goods.product);
    if (reward) _itemCell->ShowReward(*reward);
    _itemCell->SetOnClickCallback([this](const std::string&) { OnClickItem(); });
    _itemTitle->SetText(ToTableText(goods.product_str));
    _uiStoreCost->InitData(goods, nullptr, StoreRules::IsFreeOfVideos());
    // Pieces show their count even without a limit in the table, because Left also drops to 0 when
    // the hero needs no more of them.
    const bool isPiece = reward && reward->item_type == Consts::ITEM_TYPE::character_coin;
    _buyObject->SetActive(isPiece ||
                          (Player().ItemBuyLimitCount(goods) != 0 && goods.purchase_type != "free"));
    _buyCount->SetText(ToTableArgs("str_s_goods_bay_limit_01", {std::max(StoreRules::Left(goods), 0)}));
    _dimdObj->SetActive(StoreRules::IsSoldOut(goods));
    // Goods can be gone for two reasons; enough pieces is checked first, as it also makes Left 0.
    ToTableText(*_reason,
                StoreRules::HasEnoughPieces(goods) ? "str_store_pieces_enough_01" : "str_ui_event_sold_out");
}

void StoreItemCellDefault::OnClickItem() {
    // A cell without a record ignores the click.
    if (const auto data = Record()) OfferGoods(*data->storeData);
}

void StoreItemCellPackage::ShowRecord(StoreItemCellData& data) {
    const Store_TableData& goods = *data.storeData;
    if (goods.product_image_use_type == 1) SetSprite(*_itemImg, goods.product_image);
    _title->SetText(ToTableText(goods.product_str));
    _uiStoreCost->InitData(goods);
    ShowMark(goods.mark_type);
    ShowTimeLeft(goods.expired_time);
    // Goods without a limit give an empty text, which hides the whole line.
    const std::string limit = StoreRules::LimitOf(goods);
    _ablePurchaseObject->SetActive(!limit.empty());
    _ableBuyIndex->SetText(limit);
    _dimd->SetActive(StoreRules::IsSoldOut(goods));
}

void StoreItemCellPackage::ShowMark(const std::string& mark) {
    // The mark is both a key to compare and the id of its text; "none" hides the plate.
    _markPlate->SetActive(mark != "none");
    ToTableText(*_mark, mark);
    SetColor(*_mark, mark == "new" ? "#007bff" : "#dc3545");
}

// Shows the largest unit that is left: 2 days and 5 hours as both, 5 hours and 30 minutes as 5
// hours, 40 seconds as 0 minutes. Goods whose end is empty or doesn't parse show no timer.
void StoreItemCellPackage::ShowTimeLeft(const std::string& saleEnd) {
    const auto end = DateTime::ParseExact(saleEnd, "MM/dd/yyyy HH:mm");
    _timerText->SetActive(end.has_value());
    if (!end) return;
    const TimeSpan left = GetRemainTime(*end);
    const std::string time =
        left.Days() > 0    ? ToTableArgs("str_ui_post_remain_time_02", {left.Days(), left.Hours()})
        : left.Hours() > 0 ? ToTableArgs("str_ui_post_remain_time_03", {left.Hours()})
                           : ToTableArgs("str_ui_post_remain_time_04", {std::max(left.Minutes(), 0)});
    _timerText->SetText(time + " " + ToTableText("str_ui_store_remain"));
}

void StoreItemCellPackage::OnClickPackageItem() {
    const auto data = Record();
    if (!data) return;
    // The sale may have ended since the cell was drawn, so the click checks again. IsSaleOver
    // reads nothing but saleEnd, so the other fields stay at their defaults.
    if (PaidProduct{.saleEnd = data->storeData->expired_time}.IsSaleOver())
        return PaidProduct::TellSaleIsOver();
    UIStore::ShowUIPopupStoreBuyInfo(*data->storeData);
}

void StoreItemCellSubscribe::UpdateInfo(const Store_TableData& goods) {
    // Only the pointer is kept for later clicks, so the row has to outlive the cell's use of it.
    _data = &goods;
    _itemTitle->SetText(ToTableText(goods.product_str));
    SetSprite(*_bannerImg, goods.product_image);
    _uiStoreCost->InitData(goods, _buyButton);
    _immItems->ShowGroup(goods.product);
    // The first day's reward stands for every day; without such a row the daily line gets an empty
    // group.
    const auto* day = ItemAt(Tables().Attendance_Reward_Table().GetDatas(goods.tid), 0);
    _dailyItems->ShowGroup(day ? day->attendance_reward : "");

    // Below 0 nothing runs; 0 is the last, partial day and still counts as bought.
    const int days = StoreRules::DaysLeft(goods.tid);
    _alreadyBuy->SetActive(days >= 0);
    _remainIndex->SetText(days >= 0 ? ToTableArgs("str_s_purchased_left_01", {days})
                                    : ToTableText("str_s_purchased_not_01"));
    // With a maximum of 30, 29 days left still allow another purchase and 30 do not. The floor of
    // 0 keeps a negative setting from locking out a player who has no delivery, whose days are -1.
    _buttonDimd->SetActive(days >= std::max(Define("qn_subscribe_max_time").opt_01_int, 0));
}

void StoreItemCellSubscribe::OnClickSubscribeItem() {
    // The cover that UpdateInfo set decides here, so a click on the button and one on the cover
    // give the same message.
    if (_buttonDimd->ActiveSelf()) return OnClickDimdButton();
    if (_data) UIStore::ShowUIPopupSubscribePopup(*_data);
}

void StoreItemCellSubscribe::OnClickDimdButton() {
    if (_data)
        Toast(ToTableArgs("str_store_subscribe_error_01",
                          {ToTableText(_data->product_str), Define("qn_subscribe_max_time").opt_01_int}));
}

void StoreItemCharacter::ShowRecord(StoreItemCellData& data) {
    const Store_TableData& goods = *data.storeData;
    if (!goods.product_image.empty()) SetSprite(*_itemIcon, goods.product_image);
    _nameTMP->SetText(ToTableText(goods.product_str));
    _uiStoreCost->InitData(goods);
    const int left = std::max(StoreRules::Left(goods), 0);
    _limitCountTMP->SetText(ToTableArgs("str_s_goods_bay_limit_account_01", {left}));
    // The time is only of interest while the offer can still be taken.
    _timeObj->SetActive(!goods.expired_time.empty() && left > 0);
    _dimd->SetActive(left == 0);
}

void StoreItemCharacter::OnClickPayItem() {
    const auto data = Record();
    if (!data) return;
    // Goods are told apart by their first item: a costume opens its own pop-up, everything else
    // takes the way of ordinary goods.
    const auto* item = StoreRules::FirstItemOf(*data->storeData);
    const bool isCostume = item && item->item_etc_subgroup == Consts::ITEM_ETC_SUBGROUP::costume;
    if (!isCostume) return OfferGoods(*data->storeData);
    UIManager::Instance()->Show<UISkinInfoPopup>(
        {{UIOption::Data, Tables().Costume_Table().TryGetData(item->item_acquire_effect_value)},
         {UIOption::Data2, data->storeData}});
}
