/*
 * Answers what the stores ask about goods: how many are left, whether they are sold out, whether
 * the player can hold them and how long a delivery runs. Most answers start from FirstItemOf,
 * which follows the goods to their reward group and on to the item. Nothing is kept here; each
 * call reads the tables and the player's state anew, and the HasRoom checks also show a message
 * when they refuse.
 */
#include "screens/store/StoreRules.h"

#include "core/TimeHelpers.h"
#include "core/text/TextHelpers.h"
#include "state/Shorthands.h"
#include "state/events/EventInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Reward_Table.h"
#include "tables/items/Store_Table.h"

#include <limits>

using namespace shorthands;

namespace {

constexpr const char* Vigour = "i_action_point";

}  // namespace

std::string StoreRules::LimitTextOf(const Store_TableData& goods) {
    // The longest period wins: goods with both a monthly and a daily limit get the monthly text.
    if (goods.use_month != 0) return "str_s_goods_bay_limit_month_01";
    if (goods.use_weekliy != 0) return "str_s_goods_bay_limit_weekliy_01";
    if (goods.use_daily != 0) return "str_s_goods_bay_limit_daily_01";
    return goods.use_limit != 0 ? "str_s_goods_bay_limit_account_01" : "";
}

std::string StoreRules::LimitOf(const Store_TableData& goods) {
    const std::string text = LimitTextOf(goods);
    return text.empty() ? "" : ExtensionMethod::ToTableArgs(text, {std::max(Left(goods), 0)});
}

bool StoreRules::HasEnoughPieces(const Store_TableData& goods) {
    const Item_TableData* item = FirstItemOf(goods);
    // Only pieces can be enough; for them it means that not even one more can be used.
    return item && item->item_type == Consts::ITEM_TYPE::character_coin &&
           Player().GetEnableCharacterCoin(item->tid, 1) == 0;
}

// A hero can be had once.
int StoreRules::Left(const Store_TableData& goods) {
    // What the player owns goes before the count of purchases: pieces no longer needed, a hero he
    // has, or an item he may hold once leave 0 even if the limit would allow more.
    if (HasEnoughPieces(goods)) return 0;
    const Item_TableData* item = FirstItemOf(goods);
    if (item && item->item_type == Consts::ITEM_TYPE::token)
        return Player().CharacterInfo.HasSarn(item->item_use_effect_value) ? 0 : 1;
    if (item && item->item_overlap == Consts::ITEM_OVERLAP::Onlyone && Player().GetAmount(item->tid) > 0)
        return 0;
    return Player().GetAbleBuyItemCount(goods.group_id, goods.tid);
}

bool StoreRules::IsSoldOut(const Store_TableData& goods) {
    // Unlimited goods are never sold out, even where Left gives 0.
    return !GameInfoManager::IsUnlimitedItem(goods) && Left(goods) < 1;
}

bool StoreRules::HasRoomFor(const Store_TableData& goods, int count) {
    // A full inventory is reported first; the vigour is only checked when the items fit.
    if (!Player().CheckIsInventoryFull(std::vector{goods.product}))
        return HasRoomForVigour(goods.product, count);
    Toast("str_purchase_deny_01");
    return false;
}

bool StoreRules::HasRoomForVigour(const std::string& rewardGroup, int count) {
    if (count <= RoomForVigour(rewardGroup)) return true;
    const std::string name = ExtensionMethod::ToTableText(Tables().Item_Table()[Vigour]->item_name_text_id);
    Toast(ExtensionMethod::ToTableArgs("str_ui_play_fill_popup_error_001", {name}));
    return false;
}

int StoreRules::RoomForVigour(const std::string& rewardGroup) {
    int points = 0;
    for (const auto* reward : Tables().Reward_Table().GetDatas(rewardGroup))
        if (reward->item_tid == Vigour) points += reward->item_max;
    // This also keeps the division below from dividing by 0, and lets HasRoomForVigour accept any
    // count.
    if (points == 0) return std::numeric_limits<int>::max();
    // Rounds down to whole rewards: a maximum of 100, 70 in hand and 20 in each reward leave room
    // for 1. A player above his maximum has room for 0.
    return std::max(Player().ActionMaxCount - Player().GetAmount(Vigour), 0) / points;
}

bool StoreRules::IsFreeOfVideos() { return DaysLeft(Define("qn_store_month_product").opt_01_str) >= 0; }

int StoreRules::DaysLeft(const std::string& goodsTid) {
    const AttendanceData* delivery = Player().EventInfo.Attendance.Find(goodsTid);
    const TimeSpan left = delivery ? ExtensionMethod::GetRemainTime(DateTime(delivery->End)) : TimeSpan();
    // Ticks decide, not days, so a delivery with five hours left gives 0 and an ended or unknown
    // one -1.
    return left.Ticks() > 0 ? left.Days() : -1;
}

const Item_TableData* StoreRules::FirstItemOf(const Store_TableData& goods) {
    const auto* reward = Tables().Reward_Table().GetRewardDataByGroupId(goods.product);
    return reward ? Tables().Item_Table().TryGetData(reward->item_tid) : nullptr;
}

std::string StoreRules::Money(int hundredths) { return fmt::format("{:.2f}", hundredths / 100.0); }
