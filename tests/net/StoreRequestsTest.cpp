/*
 * Buys goods through the client and checks payment, limits, refreshes and the days on which
 * purchases are forgotten. SetUp fixes on the server which goods the general store offers, because
 * a random choice would make the purchases fail now and then. Tests then buy with Await or expect
 * a refusal, and compare the amounts and the purchase counts in the client's state with those read
 * before.
 */
#include "state/items/StoreInfo.h"
#include "support/game/SignedInTest.h"

namespace {

using testing::HasSubstr;

// The two goods differ in currency and period, which lets one test tell a daily reset from a
// weekly one.
class StoreRequestsTest : public OverHttpTest {
protected:
    static constexpr const char* Pellets = "goods_general_01_01";  // 2000 gold, three times a day
    static constexpr const char* ForCoins = "goods_con_01_01";     // twice a week

    // The store draws half of its goods; here it has the first ones.
    void SetUp() override {
        // The base has to set up the game first, as Edit works on a player that exists on the
        // server.
        OverHttpTest::SetUp();
        Edit([](server::Player& player) {
            boost::json::array offered;
            for (int number = 1; number <= 8; ++number)
                offered.emplace_back("goods_general_01_0" + std::to_string(number));
            player.Section("storeinfo")["SO"]["store_general_01"].Put("IS",
                                                                      boost::json::object{{"SS", offered}});
        });
    }

    static RestRequest Buy(const std::string& goods, int count = 1, const std::string& type = "store") {
        return Session().RequestStoreUseStore(goods, count, type);
    }
    // Counts what was bought in the current period, not over the life of the account.
    static int Bought(const std::string& goods) { return State().ItemPurchaseInfo().Get(goods); }
    // Looks the store up at each call and expects it to exist. Keep a copy of its contents, not
    // this reference, to compare them across a request.
    static const StoreInfo& General() { return *State().StoreInfoDict().Find("store_general_01"); }
};

TEST_F(StoreRequestsTest, APurchaseIsPaidGivenAndCountedUpToItsLimit) {
    const auto gold = State().GetAmount("i_gold"), pellets = State().GetAmount("i_exp_pellet_01");
    EXPECT_EQ(General().StoreItemList.size(), 8u);
    ASSERT_TRUE(Await(Buy(Pellets, 2)));
    EXPECT_EQ(State().GetAmount("i_gold"), gold - 4000);
    EXPECT_EQ(State().GetAmount("i_exp_pellet_01"), pellets + 20);
    EXPECT_EQ(Bought(Pellets), 2);
    EXPECT_EQ(QuestCount("quest_week_04"), 2);
    // One quest counts the two purchases, the other the 2 * 2000 gold spent on them.
    EXPECT_EQ(QuestCount("quest_event_04"), 4000);

    // Two of three are bought, so two more would make four. The purchase is refused as a whole
    // instead of being cut down to the one that is left.
    EXPECT_THAT(RefusalOf(Buy(Pellets, 2)), HasSubstr("sold out"));
    EXPECT_THAT(RefusalOf(Buy(ForCoins)), HasSubstr("enough"));
    EXPECT_THAT(RefusalOf(Buy("goods_package_01")), HasSubstr("money"));
    EXPECT_THAT(RefusalOf(Buy(Pellets, -1)), testing::Not(testing::IsEmpty()));
    // None of the four refused purchases may have taken gold, least of all the one with a negative
    // count.
    EXPECT_EQ(State().GetAmount("i_gold"), gold - 4000);
    ExpectSameAfterSignIn();
}

TEST_F(StoreRequestsTest, ARecipeNeedsNoStore) {
    Give({{"i_cook_rice_01", 10}, {"i_cook_herb_01", 10}});
    const auto dishes = State().GetAmount("i_cook_bibimbap_01");
    // The type "cook" makes this a recipe: it is paid with the ingredients given above and isn't
    // looked for among a store's goods.
    ASSERT_TRUE(Await(Buy("recipe_cook_01", 2, "cook")));
    EXPECT_EQ(State().GetAmount("i_cook_bibimbap_01"), dishes + 2);
    ExpectSameAfterSignIn();
}

// Five more are enough for a first breakthrough.
TEST_F(StoreRequestsTest, BreakthroughStonesLightTheHeroesBadgeAtOnce) {
    Give({{"i_char_breakthrough_01", 5}, {"i_rank_coin", 100}});
    ASSERT_TRUE(Await(Buy("goods_con_02_02")));
    // The badge isn't read directly. If the client lit it only after a new sign-in, the two states
    // compared here would differ.
    ExpectSameAfterSignIn();
}

TEST_F(StoreRequestsTest, ARefreshCostsCashAndPutsTheGoodsOnSaleAgain) {
    // Uses up the whole daily limit, so a count of 0 afterwards can only come from the refresh.
    ASSERT_TRUE(Await(Buy(Pellets, 3)));
    const auto cash = State().GetAmount("i_cash");
    // A copy, since the refresh changes the store's own list.
    const auto goods = General().StoreItemList;
    ASSERT_TRUE(Await(Session().RequestStoreRefreshStore("store_general_01")));
    EXPECT_NE(General().StoreItemList, goods);
    EXPECT_EQ(State().GetAmount("i_cash"), cash - 30);
    EXPECT_EQ(General().RefreshCount, 1);
    EXPECT_EQ(Bought(Pellets), 0);
    // Not every store can be refreshed for cash.
    EXPECT_THAT(RefusalOf(Session().RequestStoreRefreshStore("store_char_01")), HasSubstr("refreshed"));
}

TEST_F(StoreRequestsTest, PurchasesAreForgottenWithTheirPeriodAndNoSooner) {
    Give({{"i_pvp_coin", 100}});
    ASSERT_TRUE(Await(Buy(Pellets)));
    ASSERT_TRUE(Await(Buy(ForCoins)));
    // Asks for a refresh before the day is over. It must not wipe the count, or the limit could be
    // evaded.
    ASSERT_TRUE(Await(Session().ResponseStoreAllRefreshStore({"store_general_01"}, true)));
    EXPECT_EQ(Bought(Pellets), 1);

    // From Wednesday, 3 June, to Thursday: the daily limit starts anew, the weekly one doesn't.
    Skip(TimeSpan::FromDays(1));
    SignInAgain();
    EXPECT_EQ(Bought(Pellets), 0);
    EXPECT_EQ(Bought(ForCoins), 1);
    EXPECT_EQ(State().LastResetDayTime, State().DailyResetTime);

    // Four more days lead to Monday, 8 June, when the weekly purchases are forgotten as well.
    Skip(TimeSpan::FromDays(4));
    SignInAgain();
    EXPECT_EQ(Bought(ForCoins), 0);
}

}  // namespace
