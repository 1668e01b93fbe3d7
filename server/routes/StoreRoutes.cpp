/*
 * Keeps the stores stocked, sells their goods, and opens hot deals. RenewStores and RefreshStore
 * draw offers through Stock and reset purchase counts, while BuyGoods accepts only what
 * GoodsOnSale finds on offer and within its limit. They share the player's "storeinfo": "SO" holds
 * each store's offer and its refreshes, "S" the purchases of each good, and the period keys the
 * time when the next renewal is due. Goods with a price in money are refused throughout.
 */
#include "engine/base/Sort.h"
#include "server/Routes.h"
#include "tables/items/Attendance_Reward_Table.h"
#include "tables/items/Hot_Deal_Table.h"
#include "tables/items/Store_Option_Table.h"
#include "tables/items/Store_Table.h"

#include <limits>

namespace server {
namespace {

constexpr int MostGoodsAtOnce = 999;
// No limit of its own: for recipes the materials and the purchase limit hold the count down.
constexpr int MostMadeAtOnce = std::numeric_limits<int>::max();
constexpr int DaysOfASubscription = 30;

// The periods after which purchases are forgotten and stores are filled, by the names that the table of
// stores has for them. The store's state keeps the end of each.
struct StorePeriod {
    const char* name;
    const char* key;
    // Gives the end of the period in which now lies, which RenewStores compares with the stored
    // one.
    DateTime (*end)(DateTime now);
};
constexpr StorePeriod StorePeriods[] = {
    {"daily", "D", NextDay}, {"weekly", "W", NextWeek}, {"month", "M", NextMonth}};

struct PurchaseLimit {
    int count = 0;            // 0: any number
    std::string_view period;  // empty: for good
};

// Picks the one limit that counts when a row has several: month, then for good, then week, then
// day. A row with use_limit 5 and daily 1 may be bought 5 times in all. With none set, the count
// is 0, which means any number.
PurchaseLimit LimitOf(const Store_TableData& goods) {
    if (goods.use_month > 0) return {goods.use_month, "month"};
    // No StorePeriod has an empty name, so RenewStores never clears these purchases.
    if (goods.use_limit > 0) return {goods.use_limit, ""};
    if (goods.use_weekliy > 0) return {goods.use_weekliy, "weekly"};
    return {goods.use_daily, "daily"};
}

Record PurchasesOf(const Call& call, const Store_TableData& goods) {
    return call.player.Section("storeinfo")["S"][goods.tid];
}

// Takes a pointer because the lists of goods that Stock and RefreshStore go through hold pointers.
bool IsFree(const Store_TableData* goods) { return goods->purchase_type == "free"; }

Record OfferOf(const Call& call, std::string_view store) {
    return call.player.Section("storeinfo")["SO"][store];
}

void ForgetPurchases(const Call& call, const Store_TableData& goods, std::string_view period) {
    Record purchases = PurchasesOf(call, goods);
    // Does nothing for goods that were never bought, so no empty records are made, and nothing if
    // the goods' limit runs over another period.
    if (purchases.Exists() && LimitOf(goods).period == period) purchases.Set("C", 0);
}

// A store shows all its goods, or so many of them: those that cost nothing, and others drawn by their rates.
void Stock(Call& call, const Store_Option_TableData& store) {
    // A copy that shrinks as goods are taken, which keeps one from being offered twice.
    auto rest = call.tables.Store_Table().GetStoreItemList(store.tid);
    // Brings the free goods to the front, so that they get their places before the draw begins.
    StableSort(rest, [](const auto* a, const auto* b) { return IsFree(a) && !IsFree(b); });
    JsonArray offered;
    while (!rest.empty() &&
           (store.product_show_count == 0 || std::ssize(offered) < store.product_show_count)) {
        // With 6 places and 2 free goods among 20, the first two turns take the free ones and the
        // other four draw by product_show_rate. Free goods use up places like any other.
        const Store_TableData* goods = store.product_show_count == 0 || IsFree(rest.front())
                                           ? rest.front()
                                           : call.dice.Pick(rest, &Store_TableData::product_show_rate);
        offered.emplace_back(goods->tid);
        std::erase(rest, goods);
    }
    // Replaces the list of goods alone; the count of refreshes "R" beside it is left to the
    // callers.
    OfferOf(call, store.tid).Put("IS", JsonObject{{"SS", std::move(offered)}});
}

// The calendar decides what is due, whichever stores the request names.
Reply RenewStores(Call& call) {
    Record state = call.player.Section("storeinfo");
    for (const StorePeriod& period : StorePeriods) {
        const std::int64_t end = period.end(call.now).Ticks();
        // The stored end is as late as the current one until the period is over, so repeated
        // requests change nothing. A missing or unreadable end counts as 0 and makes the period
        // due.
        if (Parse<std::int64_t>(state.Text(period.key)).value_or(0) >= end) continue;
        state.Set(period.key, std::to_string(end));
        // Goes through all goods, also those not on offer now, since they may come back within the
        // next period.
        for (const Store_TableData& goods : call.tables.Store_Table().DataArray())
            ForgetPurchases(call, goods, period.name);
        for (const Store_Option_TableData& store : call.tables.Store_Option_Table().DataArray()) {
            // A store that names no period is filled daily.
            const std::string due = store.refresh_reset_type.empty() ? "daily" : store.refresh_reset_type;
            // A store that has no offer yet is filled at once, whatever its own period.
            if (due != period.name && OfferOf(call, store.tid).Exists()) continue;
            Stock(call, store);
            OfferOf(call, store.tid).Set("R", 0);
        }
    }
    // Built after the loop, so the state that is sent holds the new offers and ends.
    const JsonObject entry{{"Item", JsonObject{{"storeinfo", state.Wire()}}}};
    JsonArray entries, result;
    entries.push_back(entry);
    result.push_back(JsonObject{{"json", JsonObject{{"response", std::move(entries)}}}});
    return Result(std::move(result));
}

Reply RefreshStore(Call& call) {
    const Store_Option_Table& stores = call.tables.Store_Option_Table();
    const Store_Option_TableData& store = RowOf(stores, call.request.Text("option"));
    Record offer = OfferOf(call, store.tid);
    // Asks with the number of refreshes made so far; RenewStores sets it back to 0.
    Require(stores.IsPossibleToRefresh(store.tid, offer.Int("R")), "This store can't be refreshed now.");
    // Raised before the price is looked up, so the first refresh is priced as number 1.
    offer.Add("R", 1);
    call.player.Pay(store.refresh_item,
                    static_cast<int>(stores.CountRefreshReuse(store.tid, offer.Int("R"))));
    Stock(call, store);
    // Free goods keep their purchase count; otherwise every refresh would give them out again.
    for (const auto* goods : call.tables.Store_Table().GetStoreItemList(store.tid))
        if (!IsFree(goods)) ForgetPurchases(call, *goods, store.refresh_reset_type);
    return call.Entries();
}

// The goods that the request names, if so many more of them may be bought. Recipes belong to no store.
const Store_TableData& GoodsOnSale(const Call& call, int count) {
    const Store_TableData& goods = RowOf(call.tables.Store_Table(), call.request.Text("store"));
    // Goods of any other type count as offered without a look at a store.
    bool isOffered = goods.store_type != "store";
    // A store that was never filled has no "IS", and its goods are then not on sale.
    if (const Json* offered = OfferOf(call, goods.group_id).Find("IS"))
        isOffered |= std::ranges::count(offered->at("SS").as_array(), Json(goods.tid)) > 0;
    // An end equal to the default DateTime means that the goods don't expire.
    const DateTime end = DateOf(goods.expired_time);
    Require(isOffered && (end == DateTime() || call.now < end), "This is not on sale.");
    const int limit = LimitOf(goods).count;
    // With a limit of 5 and 3 bought, 2 more pass and 3 are refused.
    Require(limit == 0 || PurchasesOf(call, goods).Long("C") + count <= limit, "This is sold out.");
    return goods;
}

// Goods with daily rewards bring them for thirty days more.
void Subscribe(const Call& call, const Store_TableData& goods) {
    if (call.tables.Attendance_Reward_Table().GetDatas(goods.tid).empty()) return;
    Record delivery = call.player.Section("eventinfo")["attendance"][goods.tid];
    const std::int64_t now = call.now.Ticks(), tomorrow = NextDay(call.now).Ticks();
    const TimeSpan most = TimeSpan::FromDays(call.tables.Define("qn_subscribe_max_time").opt_01_int);
    // Refuses once the time left reaches the longest allowed; before that, buying again extends
    // it.
    Require(delivery.Long("ET") < now + most.Ticks(), "You still have this.");
    // Nothing is running, so the delivery starts anew. One that is still running keeps its start,
    // its next delivery and its count, and just ends later.
    if (delivery.Long("ET") < now) {
        delivery.Set("ST", now);
        delivery.Set("NT", tomorrow);
        delivery.Set("N", 0);
    }
    // Counts from the present end, or from the end of today if that is later: with ten days left
    // the new end is forty days away.
    delivery.Set("ET",
                 std::max(delivery.Long("ET"), tomorrow) + TimeSpan::FromDays(DaysOfASubscription).Ticks());
}

// Sells or makes the goods that the request names. Everything about price, offer and limit is
// checked before the materials are paid and the product is granted.
Reply BuyGoods(Call& call) {
    using enum Consts::QUEST_CONDITION_TYPE;
    // Of what is made, the materials say how much it can be.
    const bool isStore = RowOf(call.tables.Store_Table(), call.request.Text("store")).store_type == "store";
    const int count = call.request.Count("count", isStore ? MostGoodsAtOnce : MostMadeAtOnce);
    const Store_TableData& goods = GoodsOnSale(call, count);
    Require(goods.use_cost == 0, "This server takes no money.");
    // Only goods of purchase type "none" can be taken several at a time.
    Require(count == 1 || goods.purchase_type == "none", "This is given one at a time.");
    if (goods.purchase_type == "ad") {
        Record videos = call.player.Data("ads")["AD"];
        // "AD" holds how many of these goods are left to the player, and each one taken lowers it.
        Require(videos.Int(goods.ad_goods_tid) >= count, "This is sold out.");
        videos.Add(goods.ad_goods_tid, -count);
    }
    for (const MaterialData& material : call.tables.Store_Table().GetItemMaterialsData(goods.tid))
        call.player.Pay(material.materialTid, std::int64_t{material.materialValue} * count);
    call.player.GrantGroup(goods.product, "Item", count);
    // What is given for videos is counted by those that are left.
    if (LimitOf(goods).count > 0 && goods.purchase_type != "ad") PurchasesOf(call, goods).Add("C", count);
    Subscribe(call, goods);
    // Whatever is neither a store's good nor a dish counts as crafted.
    const auto deed = goods.store_type == "store" ? StoreBuy : goods.store_type == "cook" ? Cook : Craft;
    call.player.CountQuests(deed, "none", count);
    return call.Rewarded();
}

// Tells whether the deal's trigger has been reached: an account level, a cleared stage or, for
// every other trigger, something that the player owns.
bool IsDealEarned(const Player& player, const Hot_Deal_TableData& deal) {
    switch (deal.deal_trigger) {
        case Consts::DEAL_TRIGGER::ac_lv:
            return player.Account().Int("L") >= Parse<int>(deal.deal_trigger_value).value_or(0);
        case Consts::DEAL_TRIGGER::clear: return player.ClearCount(deal.deal_trigger_value) > 0;
        default: return player.Owns(deal.deal_trigger_value);
    }
}

// An offer opens once, and only for a player who has earned it.
Reply OpenHotDeal(Call& call) {
    const Hot_Deal_TableData& deal = RowOf(call.tables.Hot_Deal_Table(), call.request.Text("hotdealTid"));
    Record offers = call.player.Section("hotdealinfo")["HD"];
    // An open offer is left alone, so asking again doesn't move its start. A deal that isn't
    // earned is not refused; the reply just brings no new offer.
    if (!offers.Has(deal.tid) && IsDealEarned(call.player, deal))
        offers.Set(deal.tid, JsonObject{{"ST", call.now.Ticks()}, {"PS", 0}});
    return call.Changed();
}

}  // namespace

void AddStoreRoutes(Routes& routes) {
    routes.AddBare("store/getdata", "storeinfo");
    routes.Add("store/allrefreshstore", RenewStores);
    routes.Add("store/refreshstore", RefreshStore);
    routes.Add("store/usestore", BuyGoods);
    // Makes the same checks as buying one piece, but takes and grants nothing.
    routes.Add("store/storelimitcheck", [](Call& call) { return Result(Json(GoodsOnSale(call, 1).tid)); });

    routes.AddNamed("userhotdeal/getdata", "hotdealinfo");
    routes.Add("userhotdeal/add", OpenHotDeal);
    routes.Add("userhotdeal/purchase", [](Call&) -> Reply { throw Refusal("This server takes no money."); });
}

}  // namespace server
