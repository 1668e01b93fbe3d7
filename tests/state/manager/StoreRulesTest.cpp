/*
 * Checks how a store lists its goods, counts purchases, prices a refresh, lights its red dot and
 * drops a tab whose goods have run out. The fixture puts four goods into one shop; replies then
 * offer some of them or report purchases, and the player's answers are compared. The test of the
 * expiry time freezes the clock, as its result depends on the minute.
 */
#include "engine/base/Clock.h"
#include "state/RecordTest.h"
#include "state/items/StoreInfo.h"

namespace {

using testing::ElementsAre;

class StoreRulesTest : public RecordTest {
protected:
    StoreRulesTest() {
        std::vector<Store_TableData> goods = {
            {.tid = "b", .order = 1, .use_daily = 3, .use_month = 10},
            {.tid = "free", .order = 5, .use_daily = 1, .purchase_type = "free"},
            {.tid = "free2", .order = 6, .use_daily = 1, .purchase_type = "free"},
            {.tid = "a", .expired_time = "12/31/2024 23:59"}};
        for (auto& one : goods)
            std::tie(one.store_type, one.group_id, one.product, one.product_show_rate) =
                std::tuple("store", "shop", "gift", 1);
        tables.Give<Store_Table>(goods);
        tables.Give<Reward_Table>({{.tid = "1", .group_id = "gift"}});
        tables.Give<Store_Option_Table>(
            {{.tid = "shop",
              .main_option_group_tid = "tab",
              .refresh_item_value = 50,
              .refresh_reuse_increase_count = 10},
             {.tid = "dear", .refresh_item_value = 100, .refresh_reuse_multiple = 1.5f}});
    }
    static std::vector<std::string> Tids(const GameInfoManager::Goods& goods) {
        return ColumnOf(goods, &Store_TableData::tid);
    }
    // Builds the reply for a store from a JSON array of tids. The doubled braces are how fmt
    // writes a single one.
    JToken Offer(std::string_view tids) {
        return Plain(fmt::format(R"({{"M": {{"R": {{"N": "2"}}, "IS": {{"SS": {}}}}}}})", tids));
    }
};

TEST_F(StoreRulesTest, FreeGoodsComeFirstAndThoseSoldOutLast) {
    player.SetAllStoreTypeItemList();
    EXPECT_THAT(Tids(player.GetSotreItemsList("shop")), ElementsAre("free", "free2", "a", "b"));
    // One purchase uses up the daily limit of free, which falls from first to last place. For b
    // the remaining count is taken from the monthly limit: 10 - 3 = 7.
    player.UpdatePurchaseItemCount(Wrapped(R"({"free": {"C": 1}, "b": {"C": 3}})"));
    EXPECT_THAT(Tids(player.GetSotreItemsList("shop")), ElementsAre("free2", "a", "b", "free"));
    EXPECT_EQ(player.GetAbleBuyItemCount("shop", "b"), 7);
    // This call replaces the purchase record, so free is forgotten.
    player.ReUpdatePurchaseItems(Wrapped(R"({"b": {}})"));
    EXPECT_THAT(KeysOf(player.ItemPurchaseInfo()), ElementsAre("b"));
}

TEST_F(StoreRulesTest, AStoreIsLitWhileAnyOfItsFreeGoodsWaits) {
    tables.Give<Store_MainOption_Table>({{"tab", "none"}});
    GiveRedDots({{"reddot_store"},
                 {"reddot_store_main_tab", 1, -1, {"reddot_store"}},
                 {"reddot_store_sub_tab", 2, -1, {"reddot_store_main_tab"}}});
    player.UpdateStoreInfo("shop", Offer(R"(["free", "free2"])"));
    player.SetStoreReddotInfo();
    // Purchases add up between calls: the second reply names only free, and the dot goes out
    // because free2 is still known as bought.
    const auto isLitAfter = [&](const char* bought) {
        player.UpdatePurchaseItemCount(Wrapped(bought));
        player.UpdateStoreReddot();
        return IsLit("reddot_store_sub_tab");
    };
    EXPECT_TRUE(isLitAfter(R"({"free2": {"C": 1}})"));
    EXPECT_FALSE(isLitAfter(R"({"free": {"C": 1}})"));
}

TEST_F(StoreRulesTest, AReplyMayNameNewStoresAndUnknownGoods) {
    player.UpdateStoreInfo("shop", Offer(R"(["b", "unknown", "a"])"));
    player.SettingStoreInfo(StoreInfo::From("shop", Offer(R"(["free", "a"])")));
    // The second reply replaces the first, so b is gone. The list follows the order column, not
    // the reply, and free goods get no precedence here.
    EXPECT_THAT(Tids(player.StoreInfoDict().Get("shop").StoreItemList), ElementsAre("a", "free"));
    // The price is 50 plus three steps of 10. The other store, for which no reply came, already
    // costs 100 * 1.5 = 150.
    EXPECT_EQ(player.GetRefreshCost(*tables.Store_Option_Table()["shop"]), 80);
    EXPECT_EQ(player.GetRefreshCost(*tables.Store_Option_Table()["dear"]), 150);
}

TEST_F(StoreRulesTest, ATabGoesWithItsLastGoodsByTheServersClock) {
    player.UpdateStoreInfo("shop", Offer(R"(["a"])"));
    // The goods expire at 23:59 in a zone nine hours ahead of UTC, which is 14:59 UTC. That minute
    // still counts as on sale, and the next one does not.
    Clock::FreezeUtc(DateTime(2024, 12, 31, 14, 59));
    EXPECT_EQ(player.CheckMainTabIsDisable("tab"), 1);
    Clock::FreezeUtc(DateTime(2024, 12, 31, 15, 0));
    EXPECT_EQ(player.CheckMainTabIsDisable("tab"), 0);
}

}  // namespace
