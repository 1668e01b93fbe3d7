/*
 * Plays the stores, the season pass, the supplies and the hot deals through their screens, and
 * compares what the player sees with the client's state and the test server's answers. A test
 * often prepares the player on the server with Give or Edit, goes to the lobby, opens a store and
 * taps goods there. A purchase needs its window first, so TapsGoods comes before Buys. Refusals
 * are set up on the peer just before the tap that sends the request. Purchases for money go
 * through a test platform whose outcome the test picks.
 */
#include "engine/device/Purchases.h"
#include "screens/heroes/costumes/UISkinPage.h"
#include "screens/store/OffersTest.h"
#include "screens/store/PaidPurchase.h"
#include "screens/store/StoreCells.h"
#include "screens/store/StoreRules.h"
#include "screens/store/UIStore.h"
#include "screens/store/pass/SeasonPassCells.h"
#include "screens/store/popups/UIPopupPurchaseGoods.h"
#include "state/RedDotInfo.h"
#include "state/RedDotManager.h"
#include "state/account/PostInfo.h"
#include "state/events/EventInfo.h"
#include "state/events/HotdealInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/StoreInfo.h"
#include "state/items/SupplyInfo.h"
#include "state/quests/QuestBase.h"
#include "tables/heroes/Costume_Table.h"
#include "tables/items/Item_Table.h"
#include "tables/items/Pass_Reward_Table.h"
#include "tables/items/Pass_Table.h"
#include "tables/items/Reward_Table.h"
#include "tables/items/Store_Table.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/RewardCell.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/widgets/UICounter.h"

namespace {

// The helpers find goods by their tid and not by their position, since the order of a list changes
// with what the player owns.
class StoresTest : public OffersTest {
protected:
    // Rests before it returns, because the callers look for cells at once.
    void OpenStore(const std::string& store) {
        UIManager::Instance()->Show("UIStore", {{UIOption::Tid, store}});
        Rest();
    }
    // Searches the cells in sight and skips those without a record. Goods that aren't on the
    // screen give nullptr. The tests look a cell up again after a purchase instead of keeping the
    // pointer.
    template <class Cell>
    static Cell* Goods(const std::string& tid) {
        for (Cell* cell : Cells<Cell>("UIStore"))
            if (cell->Record() && cell->Record()->storeData->tid == tid) return cell;
        return nullptr;
    }
    template <class Cell>
    void TapsGoods(const std::string& tid) {
        // A missing cell fails the expectation under its tid, and the && keeps the null pointer
        // from being used. The test then goes on, since EXPECT doesn't return.
        Cell* cell = Goods<Cell>(tid);
        EXPECT_TRUE(cell && EventSystem::Current()->Tap(cell->GetObject())) << tid;
        Rest();
    }
    // Sets the points of the pass on the server, then opens its screen from the lobby. Levels
    // count from one and cost 160 points each: level 1 needs 0, level 3 needs 2 * 160 = 320 and
    // level 30 needs 29 * 160 = 4640.
    void OpenPassAtLevel(int level) {
        constexpr int costOfALevel = 160;
        Edit([&](server::Player& player) {
            player.Section("eventinfo")["pass"]["pass_character_01"].Set("CE", (level - 1) * costOfALevel);
        });
        // A failed ASSERT leaves this helper and not the test that called it, which would go on
        // without the pass on the screen.
        ASSERT_TRUE(GoToLobby());
        Taps({"OnClickPass"});
    }
    // Works on the window that TapsGoods has opened. Whether a list of rewards came isn't checked
    // here, as the answer of CloseRewards is dropped; tests that need the list ask for it
    // themselves.
    void Buys(int count) {
        Of("UIPopupStoreItemBuy").GetInChildren<UICounter>()->SetCount(count);
        Taps({"OnClickBuyBtn"});
        CloseRewards();
    }
};

TEST_F(StoresTest, TheGeneralStoreSellsUpToItsLimitsAndIsFilledAnewForJade) {
    Give({{"i_gold", 100000}});
    ASSERT_TRUE(GoToLobby());
    OpenStore("store_general_01");
    const auto offered = Cells<StoreItemCellDefault>("UIStore");
    ASSERT_EQ(offered.size(), 8u);
    // Takes the first goods in sight that cost gold, so the test doesn't depend on which goods the
    // store offers today.
    const auto sold = std::ranges::find_if(
        offered, [](const auto* cell) { return cell->Record()->storeData->material_01 == "i_gold"; });
    ASSERT_NE(sold, offered.end());
    // Refers to the store data and not to the cell, because it is read again after the purchases
    // and after the store has been filled anew.
    const Store_TableData& goods = *(*sold)->Record()->storeData;
    EXPECT_EQ(TextOf((*sold)->GetObject(), "Value"), ToText(goods.material_01_value, "N0"));
    const int gold = State().GetAmount("i_gold");

    // Before the first purchase the window must name the whole daily limit as what is left.
    TapsGoods<StoreItemCellDefault>(goods.tid);
    EXPECT_EQ(TextOf(*Of("UIPopupStoreItemBuy").FindDescendant("Left"), "Caption"),
              ExtensionMethod::ToTableArgs("str_s_goods_bay_limit_01", {goods.use_daily}));
    Buys(1);
    EXPECT_EQ(State().GetAmount("i_gold"), gold - goods.material_01_value);
    EXPECT_EQ(StoreRules::Left(goods), goods.use_daily - 1);
    // Goods with a limit of one are sold out by now and are not tapped again. Otherwise 99 is far
    // more than what is left, and the counter has to stop there: with a limit of 3, one is bought
    // first and two now, so the gold falls by three prices in all.
    if (goods.use_daily > 1) {
        TapsGoods<StoreItemCellDefault>(goods.tid);
        Buys(99);
    }
    EXPECT_EQ(State().GetAmount("i_gold"), gold - goods.use_daily * goods.material_01_value);
    EXPECT_TRUE(StoreRules::IsSoldOut(goods));

    const int jade = State().GetAmount("i_cash");
    // The first button opens the window that asks, the second one confirms and costs 30 jade.
    Taps({"OnClickResetBtn", "OnClickRefreshButton"});
    EXPECT_EQ(State().GetAmount("i_cash"), jade - 30);
    EXPECT_EQ(Cells<StoreItemCellDefault>("UIStore").size(), 8u);
    // The count of purchases starts again at zero, so the goods that were sold out could be bought
    // once more if they are offered.
    EXPECT_EQ(State().ItemPurchaseInfo().Get(goods.tid), 0);
    ExpectSameAfterSignIn();
}

TEST_F(StoresTest, FreeGoodsOfANewDayAreMarkedAgain) {
    // Counts the stores that carry a red dot, not the goods in them.
    const auto marked = [] {
        const auto& stores = RedDotManager::Instance()->RedDotDic.Get("reddot_store_sub_tab");
        return std::ranges::count_if(stores, [](const auto& store) { return store.second->Value > 0; });
    };
    const auto atFirst = marked();
    // Both free goods are fetched straight through the session, without a screen. They share one
    // store, so its dot goes out after the second one and the count falls by one, not by two.
    for (const char* goods : {"goods_general_01_04", "goods_general_01_05"})
        ASSERT_TRUE(Await(Session().RequestStoreUseStore(goods, 1, "store")));
    EXPECT_EQ(marked(), atFirst - 1);
    Skip(TimeSpan::FromDays(1));
    // The clock alone doesn't bring the dots back in this test: the state is told to refresh its
    // stores after the day has passed.
    State().StoreRefresh(false);
    Settle();
    EXPECT_EQ(marked(), atFirst);
}

TEST_F(StoresTest, BellsBuyPiecesAndJadeAHero) {
    Give({{"i_free_cash", 900}});
    ASSERT_TRUE(GoToLobby());
    OpenStore("store_char_01");
    const auto offered = Cells<StoreItemCellDefault>("UIStore");
    ASSERT_FALSE(offered.empty());
    // The state lists all twelve goods of the store, while the cells cover what is in sight.
    EXPECT_EQ(State().StoreInfoDict().Find("store_char_01")->StoreItemList.size(), 12u);
    // What follows the prefix is the tid of the hero, from which the names of the goods and of the
    // pieces are put together again.
    const std::string hero = offered[0]->Record()->storeData->tid.substr(std::string("goods_piece_").size());
    const int pieces = State().GetAmount("i_piece_" + hero);
    TapsGoods<StoreItemCellDefault>("goods_piece_" + hero);
    Buys(1);
    // One purchase brings five pieces and uses up the tickets. The caption of the cell then counts
    // what remains of the limit.
    EXPECT_EQ(State().GetAmount("i_piece_" + hero), pieces + 5);
    EXPECT_EQ(State().GetAmount("i_character_gacha_ticket_01"), 0);
    EXPECT_EQ(TextOf(Goods<StoreItemCellDefault>("goods_piece_" + hero)->GetObject(), "Caption"), "5 left");

    OpenStore("store_character_01");
    TapsGoods<StoreItemCharacter>("goods_character_01_01");
    Buys(1);
    // The goods have a tid of their own, so the hero who comes with them is named here separately.
    EXPECT_TRUE(State().CharacterInfo.HasSarn("CH_zivuve_01"));
    EXPECT_TRUE(
        StoreRules::IsSoldOut(*Goods<StoreItemCharacter>("goods_character_01_01")->Record()->storeData));
    ExpectSameAfterSignIn();
}

TEST_F(StoresTest, WhatThePlayerHasOrCantUseIsNotPressedOnHim) {
    // The store is opened first just to learn whose pieces stand at its head. The player is
    // changed afterwards, when the name is known.
    OpenStore("store_char_01");
    const std::string hero = Cells<StoreItemCellDefault>("UIStore")[0]->Record()->storeData->tid.substr(
        std::string("goods_piece_").size());
    Edit([&](server::Player& player) {
        player.AddHero("CH_zivuve_01");
        player.AddHero(hero);
        player.Hero(hero).Set("B", 9);
        // With 103 pieces in hand 17 are missing, which makes 120. The 100 tickets are there so
        // that they don't set the limit of the counter.
        player.Grant("i_piece_" + hero, 103);
        player.Grant("i_character_gacha_ticket_01", 100);
    });
    ASSERT_TRUE(GoToLobby());
    OpenStore("store_character_01");
    // A hero whom the player already has moves to the end of the list.
    EXPECT_EQ(Cells<StoreItemCharacter>("UIStore").back()->Record()->storeData->tid, "goods_character_01_01");

    OpenStore("store_char_01");
    TapsGoods<StoreItemCellDefault>("goods_piece_" + hero);
    UICounter& counter = *Of("UIPopupStoreItemBuy").GetInChildren<UICounter>();
    // A purchase brings 5 pieces, so three would give 15 and fall short of 17, while four give 20.
    // The counter rounds up and stops at 4.
    counter.OnClickMax();
    EXPECT_EQ(counter.Count(), 4) << "17 pieces are missing for his last breakthrough";
    Buys(4);
    // Nothing more is needed for this hero, and that alone closes the offer.
    EXPECT_TRUE(
        StoreRules::IsSoldOut(*Goods<StoreItemCellDefault>("goods_piece_" + hero)->Record()->storeData));
}

TEST_F(StoresTest, TheCountdownGoesOnAfterAnotherScreen) {
    OpenStore("store_general_01");
    // The text is remembered before the store is covered. Two hours pass while the quests lie over
    // it, so a countdown that stood still or wasn't drawn again would show the same text.
    const std::string before = Says("UIStore", "resetTimer");
    UIManager::Instance()->Show("UIQuest");
    Rest();
    Skip(TimeSpan::FromHours(2));
    PressKey(KeyCode::Escape);
    Rest();
    ASSERT_TRUE(InSight("UIStore"));
    EXPECT_NE(Says("UIStore", "resetTimer"), before);
}

TEST_F(StoresTest, TheWindowOfGoodsKnowsAfterAnotherScreenWhatIsLeft) {
    const std::string tid = "goods_con_01_01";
    Give({{"i_pvp_coin", 1000}});
    ASSERT_TRUE(GoToLobby());
    OpenStore("store_con_01");
    TapsGoods<StoreItemCellDefault>(tid);
    UICounter& counter = *Of("UIPopupStoreItemBuy").GetInChildren<UICounter>();
    // The coins would pay for more, so the maximum of 2 comes from the limit of the goods.
    counter.OnClickMax();
    ASSERT_EQ(counter.Count(), 2);
    // The window stays open under the quests while the same goods are bought behind its back. With
    // one left its counter must fall from 2 to 1, and with none left the window must be gone.
    for (const int left : {1, 0}) {
        UIManager::Instance()->Show("UIQuest");
        ASSERT_TRUE(Await(Session().RequestStoreUseStore(tid, 1, "store")));
        // The list of rewards has to go first, so that Escape reaches the quests.
        CloseRewards();
        PressKey(KeyCode::Escape);
        Rest();
        ASSERT_TRUE(InSight("UIStore"));
        EXPECT_EQ(InSight("UIPopupStoreItemBuy"), left > 0);
        // The counter belongs to the window and is read just while that is still there.
        if (left > 0) EXPECT_EQ(counter.Count(), left);
    }
}

TEST_F(StoresTest, ACostumeIsLookedAtBoughtAndWorn) {
    const Store_TableData& goods = *TableManager::Instance()->Store_Table()["goods_costume_01"];
    Win({"stage_main_01_01"});  // which brings its heroine
    // Pays away all the jade that the player has, so that the first attempt fails for want of
    // money.
    Edit([](server::Player& player) { player.Pay("i_cash", player.Amount("i_cash")); });
    ASSERT_TRUE(GoToLobby());
    const Costume_TableData* costume = TableManager::Instance()->Costume_Table()["costume_CH_canna_spring"];
    // Walks the whole way from the page of the costume: its button leads to the store, the goods
    // open a window, and the preview opened from there has no button to buy or wear. Escape must
    // lead back to the window, from which the purchase is made. It runs twice, once without jade
    // and once with it.
    const auto buysFromThePage = [&] {
        UIManager::Instance()->Show<UISkinPage>({{UIOption::Tid, "CH_canna_01"}, {UIOption::Data, costume}});
        Rest();
        EXPECT_EQ(TextOf(*world.Find("confirmBtn"), "Caption"),
                  ExtensionMethod::ToTableText("str_ui_costume_button_06"));
        Taps({"confirmBtn"});
        TapsGoods<StoreItemCharacter>(goods.tid);
        EXPECT_TRUE(InSight("UISkinInfoPopup"));
        Taps({"OnClickInfo"});
        EXPECT_TRUE(InSight("UISkinPreview") && !world.Find("confirmBtn"));
        PressKey(KeyCode::Escape);
        Rest();
        EXPECT_TRUE(InSight("UISkinInfoPopup"));
        Taps({"OnClickPurchase"});
    };
    // Without the jade the client itself says no. The count of requests shows that the server
    // wasn't even asked.
    buysFromThePage();
    ExpectToast("str_ui_shop_failed_enoughgoods");
    EXPECT_EQ(peer->CountOf("store/usestore"), 0);

    // Exactly the price is given, so a balance of zero afterwards proves that the full price was
    // paid once.
    Give({{"i_cash", goods.material_01_value}});
    ASSERT_TRUE(GoToLobby());
    buysFromThePage();
    EXPECT_TRUE(CloseRewards());
    EXPECT_EQ(State().GetAmount("i_cash"), 0);
    // Escape leaves the store for the page the player came from, with its background. The same
    // button now has another caption and puts the costume on.
    PressKey(KeyCode::Escape);
    Rest();
    ASSERT_TRUE(InSight("UISkinPage") && InSight("UISkinPageBG"));
    EXPECT_EQ(TextOf(*world.Find("confirmBtn"), "Caption"),
              ExtensionMethod::ToTableText("str_ui_costume_button_05"));
    Taps({"confirmBtn"});
    EXPECT_EQ(State().CharacterInfo.GetSarn("CH_canna_01")->CostumeTid, costume->tid);
    ExpectSameAfterSignIn();
}

TEST_F(StoresTest, FreeVigourWaitsUntilThereIsRoomForIt) {
    // The player holds so much vigour that the free portion has no room.
    Edit([](server::Player& player) { player.Grant("i_action_point", 100'000); });
    ASSERT_TRUE(GoToLobby());
    OpenStore("store_general_01");
    // Read after the grant, since the refused goods must leave this amount as it is.
    const int points = State().GetAmount("i_action_point");
    TapsGoods<StoreItemCellDefault>("goods_general_01_05");
    Taps({"OnClickBuyBtn"});
    const std::string vigour = ExtensionMethod::ToTableText("str_i_action_point");
    ExpectToast(ExtensionMethod::ToTableArgs("str_ui_play_fill_popup_error_001", {vigour}));
    // The refusal comes from the client: the free goods aren't used up by a request that would
    // bring nothing.
    EXPECT_EQ(peer->CountOf("store/usestore"), 0);
    EXPECT_EQ(State().GetAmount("i_action_point"), points);
}

TEST_F(StoresTest, VigourGetsDearerWithTheDaysPurchases) {
    const int points = State().GetAmount("i_action_point"), jade = State().GetAmount("i_cash");
    // Each call shows the window anew, which sets its counter back to one. A count chosen before
    // is therefore lost, and TotalCost is the price of the next single portion.
    const auto ask = [&]() -> UIPopupPurchaseGoods& {
        return *UIManager::Instance()->Show<UIPopupPurchaseGoods>({{UIOption::Tid, "i_action_point"}});
    };
    EXPECT_EQ(ask().TotalCost(), 30);
    Of("UIPopupPurchaseGoods").GetInChildren<UICounter>()->SetCount(2);
    EXPECT_EQ(ask().TotalCost(), 30) << "a new showing begins with one";
    // Three portions bring 180 points, 60 each. They cost 110 jade and not 3 * 30 = 90, because
    // the price rises within one purchase, too. The next one is asked for at 50.
    Of("UIPopupPurchaseGoods").GetInChildren<UICounter>()->SetCount(3);
    Taps({"OnClickOkButton"});
    EXPECT_TRUE(CloseRewards());
    EXPECT_EQ(State().GetAmount("i_action_point"), points + 180);
    EXPECT_EQ(State().GetAmount("i_cash"), jade - 110);
    // This call also leaves the window open for the refused purchase that follows.
    EXPECT_EQ(ask().TotalCost(), 50);

    // The refusal must be in place before the tap. Afterwards the window is still open and the
    // jade is what it was after the three portions.
    peer->Refuse("userdata/purchaseticket");
    Taps({"OnClickOkButton"});
    DismissRefusal();
    EXPECT_TRUE(InSight("UIPopupPurchaseGoods"));
    EXPECT_EQ(State().GetAmount("i_cash"), jade - 110);
}

TEST_F(StoresTest, WhoAsksForNewGoodsOrMoreVigourSeesWhatHeHasFetchedMeanwhile) {
    OpenStore("store_general_01");
    for (const std::string window : {"UIPopupStoreRefresh", "UIPopupPurchaseGoods"}) {
        // The window opens on an empty purse, so a figure that isn't read again would still be the
        // old one when the inventory closes.
        State().UpdateCurrency("i_cash", 0);
        if (window == "UIPopupStoreRefresh")
            Taps({"OnClickResetBtn"});
        else
            UIManager::Instance()->Show(window, {{UIOption::Tid, std::string("i_action_point")}});
        UIManager::Instance()->Show("UIInventory");
        // Changed in the client's state alone, while the inventory covers the window. The expected
        // text comes from GetAmount, the same source that the rest of the client reads.
        State().UpdateCurrency("i_cash", 70);
        PressKey(KeyCode::Escape);
        Rest();
        EXPECT_EQ(Says(window, "Value"), std::to_string(State().GetAmount("i_cash")));
        // The second window must not open on top of the first.
        UIManager::Instance()->CloseAllPopup();
    }
}

TEST_F(StoresTest, FreePackagesAndDeliveriesNeedNoMoney) {
    Taps({"OnClickCashStore"});
    // The package of the day costs nothing and so needs no platform with a store. The next one
    // costs money and is turned down with a toast, since this test sets up no such platform.
    TapsGoods<StoreItemCellPackage>("goods_package_day");
    Taps({"OnClickPurchase"});
    EXPECT_TRUE(CloseRewards());
    EXPECT_TRUE(
        StoreRules::IsSoldOut(*Goods<StoreItemCellPackage>("goods_package_day")->Record()->storeData));
    TapsGoods<StoreItemCellPackage>("goods_package_01");
    Taps({"OnClickPurchase"});
    ExpectToast("str_store_money_deny_01");
    // The refused purchase leaves its window open, which would lie over the store of the
    // deliveries.
    UIManager::Instance()->CloseAllPopup();

    OpenStore("store_subscribe_01");
    TapsIn("Delivery0", "Buy");
    Taps({"OnClickPurchase"});
    EXPECT_TRUE(CloseRewards());
    EXPECT_EQ(StoreRules::DaysLeft("goods_subscribe_01"), 30);
    // The window has to be closed before the cell is asked again, or the check below would find
    // the one from the purchase.
    Taps({"OnClickDimdButton"});
    // Calls the handler of the cell directly. With 30 days still to run it must not offer the
    // delivery a second time.
    Of("UIStore").GetInChildren<StoreItemCellSubscribe>()->OnClickSubscribeItem();
    EXPECT_FALSE(InSight("UIPopupStoreSubscribe")) << "it runs already";
    // The mail of the delivery is looked for after a new day and a new sign-in.
    Skip(TimeSpan::FromDays(1));
    SignInAgain();
    EXPECT_EQ(State().PostInfo.GetPostDatas().Get("post_delivery").size(), 1u);
}

TEST_F(StoresTest, BothRewardsOfAPassLevelCanBeTaken) {
    OpenPassAtLevel(3);
    const auto levels = Cells<SeasonPassCell>("UISeasonPass");
    // Index 0 is the first level, and the state notes it under its number, 1. Taking one reward by
    // hand must not stop the button for all of them from taking the others.
    Press(levels.at(0)->GetObject(), "OnClickFreeCell");
    Settle();
    EXPECT_TRUE(CloseRewards());
    EXPECT_TRUE(State().EventInfo.GetPassData("pass_character_01")->Normal.Contains(1));
    Taps({"OnClickReceiveAllButton"});
    EXPECT_TRUE(CloseRewards());
    EXPECT_FALSE(State().EventInfo.GetPassData("pass_character_01")->HasUnclaimedReward());
    // With nothing left to take, the same button answers with a toast.
    Taps({"OnClickReceiveAllButton"});
    ExpectToast("str_ui_post_receive_deny_06");
    Taps({"OnClickSeeMoreButton"});
    EXPECT_TRUE(InSight("UISkinPreview"));
    ExpectSameAfterSignIn();
}

TEST_F(StoresTest, ABoughtPassShowsItsRewardsInFullLight) {
    for (const std::string kind : {"free", "normal"}) {
        ASSERT_TRUE(GoToLobby());
        // The kind of pass is set in the client's state before the screen opens, without a
        // purchase.
        State().EventInfo.Pass.Find("pass_character_01")->BuyType = kind;
        Taps({"OnClickPass"});
        // On the second line the free half is dimmed with either kind of pass. The paid half is
        // dimmed for the free pass and clear for the bought one.
        const Object& next = Cells<SeasonPassCell>("UISeasonPass").at(1)->GetObject();
        EXPECT_TRUE(next.Find("freeRewards")->FindDescendant("dimmedObj")->ActiveInHierarchy()) << kind;
        EXPECT_EQ(next.Find("paidRewards")->FindDescendant("dimmedObj")->ActiveInHierarchy(), kind == "free");
    }
}

// It begins anew every two months, with the same costume.
TEST_F(StoresTest, APassOffersJadeForACostumeThatThePlayerHas) {
    const std::string costume = "i_costume_canna_spring";
    // The round without the costume comes first, because what Give adds stays with the player for
    // the next one.
    for (const bool isOwned : {false, true}) {
        if (isOwned) Give({{costume, 1}});
        ASSERT_TRUE(GoToLobby());
        Taps({"OnClickPass", "OnClickBuyPassButton"});
        const Object& offers = Of("UIPopupBuySeasonPass");
        // The list makes cells for what is in sight, so it is scrolled down before the line next
        // to the last is read. It holds the costume once, or 300 jade for a player who has it.
        offers.GetInChildren<RecycleScroll>()->FocusLine(30);
        Rest();
        const auto lines = Cells<RewardCell>("UIPopupBuySeasonPass");
        EXPECT_EQ(lines.at(lines.size() - 2)->Record()->Tid, isOwned ? "i_free_cash" : costume);
        EXPECT_EQ(TextOf(*offers.FindDescendant("premiumPassCell"), "rewardAmountTMP"),
                  isOwned ? "x300" : "x1");
    }
}

TEST_F(StoresTest, ADeveloperFillsAPassWhereTheServerLetsHim) {
    OpenPassAtLevel(3);
    EXPECT_FALSE(Tap("OnClickAddExp"));
    // The screen is left and opened again so that it takes up the changed setting.
    UIManager::Instance()->GoBack();
    State().UseCheat = true;
    Taps({"OnClickPass"});
    const std::string path = "event/addpassexp";
    // The refusal is set anew in each round because DismissRefusal clears it. What counts is the
    // request: one button asks for 10 points and the other for 160, the cost of a level.
    for (const auto& [button, exp] : {std::pair{"OnClickAddExp", "10"}, {"OnClickLevelup", "160"}}) {
        peer->Refuse(path);
        Taps({button});
        EXPECT_EQ(peer->Last(path).Text("exp"), exp);
        DismissRefusal();
    }
}

TEST_F(StoresTest, APassWithoutACostumeIsAboutItsTenthLevel) {
    const TableManager& tables = *TableManager::Instance();
    // The shipped pass has one.
    auto& costume =
        const_cast<std::string&>(tables.Pass_Table().GetPassData("pass_character_01")->costume_tid);
    const std::string shipped = std::exchange(costume, "");
    Taps({"OnClickPass"});
    // Index 9 is the tenth level. Its paid reward gives the screen its title when there is no
    // costume, and the button that shows more can't be tapped.
    const auto* tenth = tables.Pass_Reward_Table().GetDatasByGroupId("reward_pass_character_01")[9];
    const auto* reward = tables.Reward_Table().GetRewardDataByGroupId(tenth->paid_reward);
    EXPECT_EQ(TextOf(Of("UISeasonPass"), "infoNameTmp"),
              ExtensionMethod::ToTableText(tables.Item_Table()[reward->item_tid]->item_name_text_id));
    EXPECT_FALSE(Tap("OnClickSeeMoreButton"));
    costume = shipped;
}

TEST_F(StoresTest, APassThatEndsOnTheScreenSaysWhereItsRestIs) {
    OpenPassAtLevel(3);
    // No two months in a row have more than 62 days, so the pass is over while its screen still
    // shows it. The tap brings a toast, the rewards that weren't taken come by mail, and the new
    // pass starts at level 1 instead of 3.
    Skip(TimeSpan::FromDays(62));
    Taps({"OnClickReceiveAllButton"});
    ExpectToast("str_ui_pass_over");
    EXPECT_EQ(State().PostInfo.GetPostDatas().Get("post_season").size(), 1u);
    EXPECT_EQ(State().EventInfo.GetPassData("pass_character_01")->Level, 1);
}

TEST_F(StoresTest, SuppliesGoOnAfterAClaim) {
    // The supplies stay shut until the stage won below opens them.
    Taps({"OnClickSupplyDimd"});
    ExpectToast("str_ui_supply_con_open_01");
    Win({"con_cave_001"});
    Skip(TimeSpan::FromMinutes(30));
    ASSERT_TRUE(GoToLobby());
    const auto percent = [] { return TextOf(Of("UILobby"), "percentageTMP"); };
    // Five percent after 30 minutes fits ten hours for the whole. Ten minutes are then 1.67
    // percent, which is shown as 2% further down.
    EXPECT_TRUE(WaitFor([&] { return percent() == "5%"; })) << percent();
    Taps({"OnClickSupply", "OnClickInfoObjectOpen"});
    EXPECT_TRUE(Sees("infoObj", "UIPopupSupply"));
    // Escape closes the explanation and leaves the window of the supplies open for the claim.
    PressKey(KeyCode::Escape);
    EXPECT_FALSE(Sees("infoObj", "UIPopupSupply"));
    Taps({"OnClickRewardSupply"});
    EXPECT_TRUE(CloseRewards());
    EXPECT_EQ(TextOf(Of("UIPopupSupply"), "accurePercentTMP"), "0%");
    // The window stays open while the clock moves on, so it has to start again from zero and bring
    // its figure up to date by itself.
    Skip(TimeSpan::FromMinutes(10));
    Pass(3);
    Settle();
    EXPECT_EQ(TextOf(Of("UIPopupSupply"), "accurePercentTMP"), "2%");
}

TEST_F(StoresTest, EverythingOnOfferCanBeBoughtForItsPrice) {
    server::Goods purse;
    // Sets a million of each currency that some goods cost. Free goods name no currency and are
    // passed over.
    for (const auto& [store, offer] : State().StoreInfoDict())
        for (const Store_TableData* goods : offer.StoreItemList)
            if (!goods->material_01.empty()) purse[goods->material_01] = 1'000'000;
    Give(purse);
    std::vector<const Store_TableData*> offered;
    // The goods are gathered before the first purchase, so the buying doesn't happen inside a loop
    // over the state's own dictionary. What is sold for money is left out.
    for (const auto& [store, offer] : State().StoreInfoDict())
        for (const Store_TableData* goods : offer.StoreItemList)
            if (goods->purchase_type != "cash") offered.push_back(goods);
    // Makes sure that the loop below has something to buy.
    EXPECT_GT(offered.size(), 30u);
    for (const Store_TableData* goods : offered) {
        SCOPED_TRACE(goods->tid);
        const int held = State().GetAmount(goods->material_01);
        EXPECT_TRUE(Await(Session().RequestStoreUseStore(goods->tid, 1, goods->store_type)));
        // For free goods there is no price to compare, but a list of rewards must come in both
        // cases.
        if (!goods->material_01.empty())
            EXPECT_EQ(State().GetAmount(goods->material_01), held - goods->material_01_value);
        EXPECT_TRUE(CloseRewards());
    }
    ExpectSameAfterSignIn();
}

// The next great reward stands beside the list, and can be taken there, too.
TEST_F(StoresTest, TheRewardBesideTheListOfAPassCanBeTaken) {
    OpenPassAtLevel(30);
    // At the last level there is no next one to count towards.
    EXPECT_EQ(Says("UISeasonPass", "passExpTmp"), "MAX");
    const PassData& pass = *State().EventInfo.GetPassData("pass_character_01");
    // The reward beside the list is that of level 10 at first, although level 30 has been reached.
    // Once it is taken, its button must be gone.
    TapsIn("highlightRewardCell", "OnClickFreeCell");
    EXPECT_TRUE(CloseRewards());
    EXPECT_TRUE(pass.Normal.Contains(10));
    EXPECT_FALSE(Sees("OnClickFreeCell", "highlightRewardCell"));
    Taps({"OnClickReceiveAllButton"});
    EXPECT_TRUE(CloseRewards());
    EXPECT_FALSE(Sees("passLevelTmp", "highlightRewardCell")) << "the last level stands in the list";
    const Object& last = Cells<SeasonPassCell>("UISeasonPass").back()->GetObject();
    EXPECT_EQ(last.GetAllInChildren<ItemCell>(false).size(), 3u) << "the costume comes with jade";
    ExpectSameAfterSignIn();
}

// A platform with a store, whose purchases end as the test wants.
struct TestPurchases final : Purchases {
    bool IsAvailable() const override { return true; }
    // Notes the product, lets the server act if the purchase succeeds, and answers later. The
    // outcome is read when the posted answer runs, so a test sets it before the tap and leaves it
    // alone until then.
    void Buy(const std::string& productTid, std::function<void(PurchaseOutcome)> done) override {
        bought.push_back(productTid);
        // Runs before the answer, so that the server already has the purchase when the screen asks
        // for it.
        if (grant && outcome == PurchaseOutcome::Done) grant();
        // The answer comes through the world's queue and not from inside this call, so the screen
        // has finished its own step by then.
        World::Current().Post([this, done] { done(outcome); });
    }
    std::function<void()> grant;  // what a server does that takes money
    std::vector<std::string> bought;
    PurchaseOutcome outcome = PurchaseOutcome::Done;
};

TEST_F(StoresTest, MoneyGivesTheScreenBackWhateverTheOutcome) {
    auto service = std::make_unique<TestPurchases>();
    // The reference is taken before the service is handed over, since the unique_ptr is empty
    // afterwards.
    TestPurchases& money = *service;
    Purchases::Use(std::move(service));
    // Changes the player on the server, as no request of the client would. It runs for a finished
    // purchase alone, which is why one mail arrives after three attempts.
    money.grant = [this] {
        peer->Server().Edit(Session().publicKey, [](server::Player& player) {
            player.Section("storeinfo")["S"]["goods_package_01"].Set("C", 99);
            player.Mail("post_payment", server::Goods{{"i_cash", 100}});
        });
    };
    using enum PurchaseOutcome;
    // Done comes last, because it sells the package out and the other two need it on offer.
    for (const auto outcome : {Cancelled, Failed, Done}) {
        money.outcome = outcome;
        OpenStore("store_package_01");
        TapsGoods<StoreItemCellPackage>("goods_package_01");
        Taps({"OnClickPurchase"});
        ASSERT_TRUE(InSight("UIPopupAlert")) << "a guest is asked first";
        UIManager::Instance()->GetUI<UIPopupAlert>()->OnClickOk();
        Rest();
        // The layer that blocks the screen must go whatever happens. After a success the window of
        // the goods gives way to an alert; otherwise it stays, and the player can try again.
        EXPECT_FALSE(InSight("UIBlock_Store"));
        EXPECT_EQ(InSight("UIPopupAlert"), outcome == Done);
        EXPECT_EQ(InSight("UIPopupStoreBuyInfo"), outcome != Done);
        UIManager::Instance()->CloseAllPopup();
    }
    EXPECT_TRUE(StoreRules::IsSoldOut(*Goods<StoreItemCellPackage>("goods_package_01")->Record()->storeData));
    EXPECT_EQ(State().PostInfo.GetPostDatas().Get("post_payment").size(), 1u);
    EXPECT_THAT(money.bought, testing::Each("goods_package_01"));
    EXPECT_EQ(money.bought.size(), 3u);
}

TEST_F(StoresTest, APassIsBoughtAndAnEndedSaleSaysSo) {
    // Without a grant nothing happens on the server. The default outcome is Done, and the screen
    // must report the purchase.
    Purchases::Use(std::make_unique<TestPurchases>());
    Taps({"OnClickPass", "OnClickBuyPassButton"});
    TapsIn("premiumPassCell", "OnClickBuyPassButton");
    UIManager::Instance()->GetUI<UIPopupAlert>()->OnClickOk();
    Rest();
    EXPECT_EQ(UIManager::Instance()->GetUI<UIPopupAlert>()->Message,
              ExtensionMethod::ToTableText("str_store_purchase_complete_01"));
    EXPECT_FALSE(InSight("UIBlock_Store"));
    UIManager::Instance()->CloseAllPopup();

    // The alert can be confirmed or left with the back key. Both must lead to the store and call
    // the closing function exactly once.
    for (const auto answer : {&UIPopupAlert::OnClickOk, &UIPopupAlert::GoBack}) {
        // Each round starts at home, so a store in sight is the work of the answer and not of the
        // round before.
        UIManager::Instance()->GoHome();
        int closed = 0;
        // The end of this sale is long past, so an alert comes up instead of the purchase.
        PaidProduct{"goods_package_01", "01/01/2020 00:00", true}.Buy({}, [&] { ++closed; });
        auto* alert = UIManager::Instance()->GetUI<UIPopupAlert>();
        EXPECT_EQ(alert->Message, ExtensionMethod::ToTableText("str_store_sale_end_01"));
        (alert->*answer)();
        Rest();
        EXPECT_TRUE(InSight("UIStore"));
        EXPECT_EQ(closed, 1);
    }
}

TEST_F(StoresTest, WhatTheServerRefusesChangesNothing) {
    const int jade = State().GetAmount("i_cash");
    OpenStore("store_general_01");
    // Both halves of the test refuse one request, dismiss the message and look for changes: first
    // for filling the store anew, then for buying.
    peer->Refuse("store/refreshstore");
    Taps({"OnClickResetBtn", "OnClickRefreshButton"});
    DismissRefusal();
    EXPECT_TRUE(InSight("UIPopupStoreRefresh"));
    // The window survives the refusal and has to be closed before goods can be tapped.
    UIManager::Instance()->CloseAllPopup();

    TapsGoods<StoreItemCellDefault>("goods_general_01_04");
    peer->Refuse("store/usestore");
    Taps({"OnClickBuyBtn"});
    DismissRefusal();
    EXPECT_FALSE(
        StoreRules::IsSoldOut(*Goods<StoreItemCellDefault>("goods_general_01_04")->Record()->storeData));
    UIManager::Instance()->CloseAllPopup();
    EXPECT_EQ(State().GetAmount("i_cash"), jade);
    ExpectSameAfterSignIn();
}

TEST_F(StoresTest, NothingIsPaidOrGivenWhenTheServerIsGone) {
    // Each pair names the button that sends a request and the way to it. The first two start in
    // the store, the third in the lobby.
    const auto screens = {std::pair{"OnClickRefreshButton", "OnClickResetBtn"},
                          {"OnClickBuyBtn", "StoreItemCellDefault"},
                          {"OnClickRewardAll", "OnClickQuest"}};
    for (const auto& [button, way] : screens) {
        SCOPED_TRACE(button);
        const int jade = State().GetAmount("i_cash"), gold = State().GetAmount("i_gold");
        // The names are compared as string_view, since == on two const char pointers would compare
        // addresses.
        if (std::string_view(way) != "OnClickQuest") OpenStore("store_general_01");
        if (std::string_view(way) == "StoreItemCellDefault")
            TapsGoods<StoreItemCellDefault>("goods_general_01_04");
        else
            Taps({way});
        // An empty answer stands for a server that is gone. It is set after the way has been
        // walked, so it meets the request of the button.
        peer->GoBetween = [](const server::Request&, const TestServer::Answer& answer) { answer({}); };
        EXPECT_TRUE(Tap(button));
        EXPECT_TRUE(WaitFor([] { return ServerMessage().has_value(); }));
        EXPECT_FALSE(InSight("UIRewardList"));
        EXPECT_EQ(State().GetAmount("i_cash"), jade);
        EXPECT_EQ(State().GetAmount("i_gold"), gold);

        // The server has to answer again before the alert is confirmed and the player signs in for
        // the next round.
        peer->GoBetween = {};
        ServerCanvas::Current()->OpenAlert()->OnClickOk();
        SignInAgain();
        ASSERT_TRUE(GoToLobby());
    }
}

TEST_F(StoresTest, ANewLevelOpensItsHotDeal) {
    EXPECT_FALSE(Sees("hotdealButton", "UILobby(Clone)"));
    // Hot deals are sold for money, so the test gives the platform a store before one comes up.
    Purchases::Use(std::make_unique<TestPurchases>());
    Edit([](server::Player& player) { player.AddAccountExp(1'000'000); });
    State().HotdealInfo.CheckLevelupEvent(10);
    Settle();
    ASSERT_TRUE(GoToLobby(true));
    EXPECT_TRUE(Opens("UIPopupHotdeal"));
    // The deal has just begun and runs for 48 hours, so 47 hours and some minutes are shown.
    EXPECT_THAT(TextOf(Of("UIPopupHotdeal"), "timeTmp"), testing::HasSubstr("47:"));
    const std::string price = TextOf(Of("UIPopupHotdeal"), "priceTmp");
    Edit([](server::Player& player) { player.Grant("i_hero_CH_canna_01", 1); });
    // A second deal joins while the window is open. It goes to the front of the list, yet the
    // window must stay with the deal it was showing, which the unchanged price proves.
    State().HotdealInfo.CheckCharacterEvent("CH_canna_01");
    Settle();
    EXPECT_EQ(State().HotdealInfo.InfoDic.size(), 2u);
    EXPECT_EQ(TextOf(Of("UIPopupHotdeal"), "priceTmp"), price) << "the newer one is listed before it";
    UIManager::Instance()->GetUIByName("UIPopupHotdeal")->Close(true);
    Rest();
    EXPECT_TRUE(Sees("hotdealButton", "UILobby(Clone)"));
    // Three days are more than the 48 hours of a deal, so the button leaves the lobby.
    Skip(TimeSpan::FromDays(3));
    Pass(2);
    EXPECT_FALSE(Sees("hotdealButton", "UILobby(Clone)"));
}

}  // namespace
