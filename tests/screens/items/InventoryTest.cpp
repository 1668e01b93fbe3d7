/*
 * Drives the bag screen and its neighbours as a player would, by taps and keys, then compares what
 * is on the screen with what the player's state holds. A test usually seeds the account with Give
 * or Edit, opens UIInventory from the lobby, picks a tile by its tid and follows the popups to
 * their end. Given reads the reward list and closes it, so it stands between an action that earns
 * something and the next step in the bag. Where the server's behaviour matters, a handler in
 * peer->GoBetween delays, refuses or blanks its answers. The steps of a test build on each other:
 * tabs, filters, picks and amounts carry over from line to line.
 */
#include "screens/items/UIInventory.h"

#include "engine/input/Input.h"
#include "engine/ui/InputField.h"
#include "net/ServerCanvas.h"
#include "screens/equipment/UIEquipmentTierFilter.h"
#include "screens/items/ChoiceItemCell.h"
#include "screens/items/UIPopupUseBox.h"
#include "screens/items/details/UIItemPopupNavigation.h"
#include "screens/store/StoreCells.h"
#include "state/Shorthands.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/items/AllEquipInfo.h"
#include "support/game/TapsTest.h"
#include "tables/battle/Stage_Table.h"
#include "tables/items/Reward_Table.h"
#include "tables/items/Store_Table.h"
#include "ui/UIPopupAlert.h"
#include "ui/cells/ItemCell.h"
#include "ui/lists/RecycleScroll.h"
#include "ui/screens/UIRewardList.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

constexpr const char* Sword = "equip_01_aries_t0";
constexpr const char* Stone = "i_equip_reinforce_01";

// The helpers search the scene anew on each call, so a result tells of the list as it stands after
// the last step. Call them again after a tap rather than relying on an earlier result.
class InventoryTest : public TapsTest {
protected:
    // A list that is absent and one that is present but inactive both give an empty vector. An
    // empty result therefore can't tell "nothing in it" from "not shown"; check with Sees where
    // that matters.
    static std::vector<ItemCell*> TilesIn(std::string_view list) {
        const Object* where = Place(list);
        return where && where->ActiveInHierarchy() ? where->GetAllInChildren<ItemCell>(false)
                                                   : std::vector<ItemCell*>();
    }
    static std::vector<ItemCell*> Tiles() { return TilesIn("recycleScroll"); }
    // Only the first tile with this tid is tapped, so among several equal pieces it is the one
    // listed first. The loop is left right after the tap, before the changed list could be walked
    // any further. A tid without a tile is a failure of the test, not a silent skip.
    void TapsTile(const std::string& tid) {
        for (ItemCell* tile : Tiles())
            if (tile->Record()->Tid == tid) {
                EXPECT_TRUE(EventSystem::Current()->Tap(tile->GetObject())) << tid;
                return Rest();
            }
        ADD_FAILURE() << "there is no " << tid;
    }
    // The amounts on the list of rewards, which is closed then.
    std::vector<std::string> Given() {
        // The list gets time to appear and fill before it is read. If none is in sight the result
        // is empty, which a test notices only if it checks the result.
        Pass(1.5f);
        std::vector<std::string> amounts;
        const auto* list = UIManager::Instance()->GetUIInSight<UIRewardList>();
        if (list)
            for (const ItemCell* tile : list->GetObject().GetAllInChildren<ItemCell>(false))
                amounts.push_back(TextOf(tile->GetObject(), "rewardAmountTMP"));
        // The amounts are copied out as text first, because the cells belong to the list that is
        // closed here. Tests that don't care for the amounts still call Given to get the list out
        // of the way.
        UIManager::Instance()->Close<UIRewardList>();
        Rest();
        return amounts;
    }
    // The count runs on from the start, so a test that wants the requests of one step takes the
    // number before it and subtracts.
    int Sent(std::string_view path) const { return peer->CountOf(path); }
};

TEST_F(InventoryTest, TheBagShowsWhatThePlayerHasTabByTabAndSlotBySlot) {
    Taps({"OnClickInventory"});
    EXPECT_EQ(Says("UIInventory", "equipMaxCountText"), "1 / 300");
    TapsTile("infinity_attack_01");
    EXPECT_FALSE(Sees("OnClickTuning", "UIInventory"));
    EXPECT_FALSE(Sees("ShowWays", "equipmentInfo")) << "every player begins with it";
    Taps({"EquipmentTab"});
    EXPECT_EQ(Says("UIInventory", "equipMaxCountText"), "3 / 300");
    EXPECT_EQ(Tiles().size(), 3u);
    // The second round taps a tile that is already selected: it must stay the single selected one,
    // with its details still open, rather than being switched off.
    for (int again = 0; again < 2; ++again) {
        TapsTile(Sword);
        EXPECT_EQ(std::ranges::count_if(Tiles(), &ItemCell::Selected), 1);
        EXPECT_EQ(Says("equipmentInfo", "itemNameTMP"), "Aries sword");
    }
    EXPECT_TRUE(Sees("OnClickTuning", "UIInventory") && Sees("ShowWays", "equipmentInfo"));
    EXPECT_FALSE(Sees("ShowDetails", "equipmentInfo"));
    Taps({"ShowWays"});
    EXPECT_TRUE(Sees("ShowDetails", "equipmentInfo") && !Sees("ShowWays", "equipmentInfo"));
    // Changing the slot drops the selection, so the details close although a piece was chosen a
    // moment ago. The same is checked on the way back to Slot0.
    Taps({"Slot3"});
    EXPECT_EQ(Tiles().size(), 1u);
    EXPECT_FALSE(Sees("equipmentInfo", "UIInventory"));
    TapsTile("equip_03_aries_t0");
    EXPECT_TRUE(Sees("equipmentInfo", "UIInventory"));
    Taps({"Slot0"});
    EXPECT_FALSE(Sees("equipmentInfo", "UIInventory"));

    // Gives the number of tiles after the taps. The popup stays open if OnClickSubmit isn't among
    // them, and the caller must then close it before filtering again.
    const auto filter = [this](std::initializer_list<std::string_view> taps) {
        TapsIn("filterButtons", "Filter");
        for (const auto name : taps) TapsIn("filterPopup", name);
        return Tiles().size();
    };
    EXPECT_EQ(filter({"set2", "OnClickSubmit"}), 0u);
    EXPECT_EQ(filter({"OnClickClear", "OnClickSubmit"}), 3u);
    // Without a submit the choice must not reach the list: set2 alone matches 0 pieces, as seen
    // above, yet 3 are still shown. Escape then leaves the popup without applying it.
    EXPECT_EQ(filter({"set2"}), 3u);
    PressKey(KeyCode::Escape);
    EXPECT_EQ(filter({"set1", "OnClickSubmit"}), 3u);
    TapsIn("filterButtons", "Filter");
    EXPECT_EQ(TextOf(*Sees("locked", "filterPopup"), "Caption"), "Locked");
    EXPECT_EQ(TextOf(*Sees("engraved", "filterPopup"), "Caption"), "Engraved");
    TapsIn("filterPopup", "OnClickSubmit");

    Taps({"Materials"});
    TapsTile(Stone);
    EXPECT_EQ(Says("itemInfo", "haveAmountText"), "Owned: 10");
    Taps({"Dishes"});
    EXPECT_EQ(Tiles().size(), 1u);
}

TEST_F(InventoryTest, WhoGoesBackWhileItDarkensStaysInTheLobby) {
    Taps({"OnClickInventory"});
    TapsTile("infinity_attack_01");
    // The key follows the tap with no Rest between them, so it comes while the change of screen is
    // still under way. With a Rest in between, the test would only show an ordinary way back.
    EXPECT_TRUE(Tap("OnClickEquipReinforce"));
    PressKey(KeyCode::Escape);
    Rest();
    EXPECT_FALSE(InSight("UIEquip"));
}

TEST_F(InventoryTest, BoxesAreOpenedTwentyAtATimeAndShowOneList) {
    const auto opens = [this](std::initializer_list<std::string_view> taps) {
        Taps({"Consumables"});
        TapsTile("i_box_equip_01");
        Taps({"OnClickUseButton"});
        for (const auto name : taps) TapsIn("UIPopupUseBox", name);
        EXPECT_TRUE(Tap("OnClickUseBox"));
        // A second tap straight after the first must not open anything more. Its result is
        // ignored, since the button may already be out of reach; the amounts and the number of
        // requests below would show a double opening.
        Tap("OnClickUseBox");
        Rest();
    };
    Taps({"OnClickInventory"});
    // The popup starts at one box, so two taps on Plus make 3, which is the whole supply: three
    // rewards come in one list and 0 boxes are left.
    opens({"OnClickPlus", "OnClickPlus"});
    EXPECT_EQ(Given().size(), 3u);
    EXPECT_EQ(State().GetAmount("i_box_equip_01"), 0);
    EXPECT_FALSE(InSight("UIPopupUseBox"));
    ExpectSameAfterSignIn();

    Give({{"i_box_equip_01", 45}});
    // The boxes were given while the bag was already open, so the tab is refreshed before their
    // tile is looked for.
    UIManager::Instance()->GetUI<UIInventory>()->RefreshTab();
    // The first round has sent requests to this path already, hence the difference. 45 boxes go as
    // 20 + 20 + 5, which makes 3 requests, while the player sees a single list.
    const int sent = Sent("userreward/userandombox");
    opens({"OnClickMax"});
    EXPECT_FALSE(Given().empty());
    EXPECT_EQ(Sent("userreward/userandombox") - sent, 3);
    EXPECT_EQ(State().GetAmount("i_box_equip_01"), 0);
}

// The player has 120 vigour and can hold 999; a rice ball restores 60.
TEST_F(InventoryTest, AsManyRiceBallsAreOpenedAsThereIsRoomForTheirVigour) {
    const char* riceBall = "i_action_point_pellet_01";
    Give({{riceBall, 20}});
    const int held = State().GetAmount(riceBall);
    Taps({"OnClickInventory", "Consumables"});
    TapsTile(riceBall);
    Taps({"OnClickUseButton"});
    // The room sets the maximum here, not the supply: 999 - 120 = 879, and 879 / 60 gives 14 whole
    // rice balls. They restore 14 * 60 = 840; a fifteenth would lead to 1020, above the limit.
    TapsIn("UIPopupUseBox", "OnClickMax");
    TapsIn("UIPopupUseBox", "OnClickUseBox");
    EXPECT_THAT(Given(), ElementsAre("x840"));
    EXPECT_EQ(State().GetAmount(riceBall), held - 14);

    // Now the player has 960 and room for 39, less than the 60 of one rice ball. The attempt must
    // end in the toast, and the amount stays at held - 14.
    TapsTile(riceBall);
    Taps({"OnClickUseButton"});
    TapsIn("UIPopupUseBox", "OnClickUseBox");
    ExpectToast(ExtensionMethod::ToTableArgs("str_ui_play_fill_popup_error_001",
                                             {ExtensionMethod::ToTableText("str_i_action_point")}));
    EXPECT_EQ(State().GetAmount(riceBall), held - 14);
}

TEST_F(InventoryTest, OneThingIsChosenForEachBox) {
    Give({{"i_box_choice_01", 1}});
    Taps({"OnClickInventory", "Consumables"});
    TapsTile("i_box_choice_01");
    Taps({"OnClickUseButton"});
    // Nothing is chosen yet, so this only brings the toast. The popup has to stay open, as the
    // choices below are made in it.
    TapsIn("UIPopupUseBox", "OnClickUseBox");
    ExpectToast("str_box_errer_01");
    const auto choices = World::Current().Find("choiceScroll")->GetAllInChildren<ChoiceItemCell>(false);
    // Each cell has a Plus button of the same name, so the press is aimed at the cell itself. One
    // press on each of the two essences brings the counter to 2/2.
    for (const ChoiceItemCell* choice : choices)
        if (choice->Record()->ItemId == "i_essence_red_02" || choice->Record()->ItemId == "i_essence_blue_02")
            Press(choice->GetObject(), "OnClickPlus");
    EXPECT_EQ(Says("UIPopupUseBox", "counterTMP"), "2/2");
    EXPECT_TRUE(Sees("PlusCover", "choiceScroll"));
    // With the counter full, a cover lies over Plus. Tapping it must not push the counter beyond
    // 2/2.
    TapsIn("choiceScroll", "PlusCover");
    EXPECT_EQ(Says("UIPopupUseBox", "counterTMP"), "2/2");
    TapsIn("UIPopupUseBox", "OnClickUseBox");
    EXPECT_THAT(Given(), ElementsAre("x3", "x3"));
    EXPECT_EQ(State().GetAmount("i_essence_blue_02"), 3);
}

TEST_F(InventoryTest, EquipmentIsTakenApartAndItemsAreSold) {
    // The extra piece makes four tiles out of three, so three are left once the sword is gone.
    Give({{"equip_01_gemini_t1", 1}});
    const int stones = State().GetAmount(Stone), gold = State().GetAmount("i_gold");
    Taps({"OnClickInventory", "EquipmentTab", "decompositionToggleButton"});
    TapsTile(Sword);
    EXPECT_EQ(TilesIn("rewardScroll").size(), 1u);
    Taps({"decompositionSubmitObj", "OnClickOk"});
    EXPECT_EQ(Given().size(), 1u);
    EXPECT_EQ(State().GetAmount(Stone), stones + 1);
    EXPECT_EQ(Tiles().size(), 3u);
    EXPECT_FALSE(Sees("decompositionSubmitObj", "UIInventory"));

    // The uid and tid are copied before the taps that follow. TapsTile picks the first tile with
    // that tid, which is this very tile, so the piece that gets locked is the one checked by its
    // uid.
    const std::string locked = Tiles()[0]->Record()->Uid, tid = Tiles()[0]->Record()->Tid;
    TapsTile(tid);
    TapsIn("equipmentInfo", "OnClickLock");
    EXPECT_TRUE(State().GetEquipInfo(locked)->IsLock);
    Taps({"decompositionToggleButton"});
    // In this mode a tap on a locked piece gives a toast instead of a pick: it must neither appear
    // in matScroll nor be marked in the bag.
    TapsTile(tid);
    ExpectToast("str_ui_inventory_sales_impossibility_01");
    EXPECT_THAT(TilesIn("matScroll"), IsEmpty());
    EXPECT_EQ(std::ranges::count_if(Tiles(), &ItemCell::Selected), 0);

    // Changing the tab ends the dismantling mode, so the toggle is needed again; here it switches
    // the mode on, not off.
    Taps({"Materials", "decompositionToggleButton"});
    TapsTile(Stone);
    // Leaving the amount popup by Escape picks nothing, not even the one piece it starts with.
    PressKey(KeyCode::Escape);
    EXPECT_THAT(TilesIn("matScroll"), IsEmpty());
    TapsTile(Stone);
    // The amount starts at 1 and three taps make it 4. At 20 gold a stone the preview shows 80.
    for (int more = 0; more < 3; ++more) TapsIn("decompositionAmountPopup", "OnClickPlus");
    TapsIn("decompositionAmountPopup", "OnClickSubmitButton");
    const auto rewards = TilesIn("rewardScroll");
    ASSERT_EQ(rewards.size(), 1u);
    EXPECT_EQ(TextOf(rewards[0]->GetObject(), "customValueTMP"), "80");
    Taps({"decompositionSubmitObj", "OnClickOk"});
    EXPECT_EQ(Given().size(), 1u);
    EXPECT_EQ(State().GetAmount("i_gold"), gold + 80);
    // The sword has added one stone since the count was taken, and four are sold: stones + 1 - 4.
    EXPECT_EQ(State().GetAmount(Stone), stones + 1 - 4);
    ExpectSameAfterSignIn();
}

TEST_F(InventoryTest, NothingPickedIsNamedAfterItsTab) {
    // Submitting with an empty pick must lead to a toast, and the message depends on the tab: 01
    // for Packs, 02 for Materials.
    Taps({"OnClickInventory", "Packs", "decompositionToggleButton", "decompositionSubmitObj"});
    ExpectToast("str_ui_inventory_sales_warning_error_01");
    Taps({"Materials", "decompositionToggleButton", "decompositionSubmitObj"});
    ExpectToast("str_ui_inventory_sales_warning_error_02");
}

// However long the server takes.
TEST_F(InventoryTest, TheListStaysAsItWasAfterDismantling) {
    Give({{"equip_01_gemini_t1", 3}, {"equip_01_gemini_t2", 1}});
    const auto tids = [] {
        std::vector<std::string> listed;
        for (const ItemCell* tile : Tiles()) listed.push_back(tile->Record()->Tid);
        return listed;
    };
    Taps({"OnClickInventory", "EquipmentTab"});
    // Order and filter are both changed from how the bag opens, so a list that fell back to either
    // default after dismantling would no longer match the tids expected below.
    TapsIn("filterButtons", "Order");
    TapsIn("filterButtons", "Filter");
    TapsIn("filterPopup", "set3");
    TapsIn("filterPopup", "OnClickSubmit");
    ASSERT_THAT(tids(), ElementsAre("equip_01_gemini_t1", "equip_01_gemini_t1", "equip_01_gemini_t1",
                                    "equip_01_gemini_t2"));
    // Takes one of the equal pieces apart, as TapsTile taps just the first of them. It stops
    // before the reward list, which the caller closes with Given.
    const auto dismantles = [&] {
        Taps({"decompositionToggleButton"});
        TapsTile("equip_01_gemini_t1");
        Taps({"decompositionSubmitObj", "OnClickOk"});
    };
    dismantles();
    Given();
    EXPECT_THAT(tids(), ElementsAre("equip_01_gemini_t1", "equip_01_gemini_t1", "equip_01_gemini_t2"));

    std::function<void()> reply;
    peer->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
        // The request and the answer come as references, and the capture copies them. That lets
        // the reply run after the handler has returned, when the test decides that the server is
        // ready.
        reply = [=, this] { answer(peer->Ask(request)); };
    };
    dismantles();
    // Proves that the request was really held back; otherwise the last check would pass without
    // any delay. The handler is removed before the reply, so later requests go straight through.
    ASSERT_TRUE(reply);
    peer->GoBetween = {};
    reply();
    Given();
    EXPECT_THAT(tids(), ElementsAre("equip_01_gemini_t1", "equip_01_gemini_t2"));
}

// They leave the tabs and the buttons below the list in reach.
TEST_F(InventoryTest, WhatLiesOverTheListClosesWithItsTabOrMode) {
    Taps({"OnClickInventory"});
    // Three windows and two ways of leaving give six runs. Each starts by choosing EquipmentTab
    // and switching the mode on, since the run before ended either in Materials or with the mode
    // switched off.
    for (const auto& [button, window] :
         {std::pair{"Filter", "filterPopup"}, std::pair{"SortBy", "sortButtonLayer"},
          std::pair{"batchDecompositionButtonObj", "decompositionBatchPopup"}})
        for (const char* way : {"Materials", "decompositionToggleButton"}) {
            SCOPED_TRACE(fmt::format("{}, {}", button, way));
            Taps({"EquipmentTab", "decompositionToggleButton"});
            TapsIn("UIInventory", button);
            EXPECT_TRUE(Sees(window, "UIInventory"));
            Taps({way});
            EXPECT_FALSE(Sees(window, "UIInventory"));
        }
}

TEST_F(InventoryTest, TheBagStaysAsThePlayerLeftIt) {
    // Forty of a kind make the list long enough to scroll, which the checks of its place depend
    // on.
    Give({{"equip_01_gemini_t1", 40}, {"equip_02_gemini_t1", 40}});
    Taps({"OnClickInventory", "EquipmentTab", "Slot1"});
    TapsIn("filterButtons", "Filter");
    TapsIn("filterPopup", "set3");
    TapsIn("filterPopup", "OnClickSubmit");
    auto& list = *World::Current().Find("recycleScroll")->Get<RecycleScroll>();
    list.FocusLine(3);
    Rest();
    const auto place = [&] { return list.ContentRect()->AnchoredPosition().y; };
    const auto chosen = [] {
        std::vector<std::string> marked;
        for (const ItemCell* tile : Tiles())
            if (tile->Selected()) marked.push_back(tile->Record()->Uid);
        return marked;
    };
    const float left = place();
    // If the list had not moved, its place would be 0, and a bag that jumps back to the top would
    // pass unnoticed.
    EXPECT_GT(left, 0);
    // Taps the first tile that can be reached and isn't the given piece. In a scrolled list some
    // tiles lie out of reach and Tap fails on them, so the search goes on. An empty uid excludes
    // no tile; an empty result means nothing could be tapped.
    const auto tapsAnother = [](const std::string& than) -> std::string {
        for (ItemCell* tile : Tiles())
            if (tile->Record()->Uid != than && EventSystem::Current()->Tap(tile->GetObject()))
                return tile->Record()->Uid;
        return "";
    };
    const std::string uid = tapsAnother("");
    Rest();
    // Three things must survive together: the exact scroll position, the single marked piece and
    // its details.
    const auto expectAsItWas = [&] {
        EXPECT_EQ(place(), left);
        EXPECT_THAT(chosen(), ElementsAre(uid));
        EXPECT_EQ(Says("equipmentInfo", "itemNameTMP"), "Gemini sword");
    };
    for (const char* page : {"OnClickEquipReinforce", "OnClickTuning"}) {
        TapsIn("UIInventory", page);
        Rest();
        EXPECT_TRUE(InSight("UIEquip"));
        PressKey(KeyCode::Escape);
        Rest();
        expectAsItWas();
    }
    Taps({"decompositionToggleButton"});
    // A different piece is dismantled, so the chosen one still exists afterwards and the bag has
    // no reason to drop it or to move.
    tapsAnother(uid);
    Rest();
    Taps({"decompositionSubmitObj", "OnClickOk"});
    Given();
    expectAsItWas();
}

TEST_F(InventoryTest, APieceOutOfAStackStaysChosenWhenItHasGrown) {
    const char* stacked = "equip_02_gemini_t0";
    // Three pieces are held as one amount under their tid, so the bag shows them as a single tile.
    Edit([&](server::Player& player) { player.Section("equipmentinfo").Set(stacked, 3); });
    Taps({"OnClickInventory", "EquipmentTab"});
    TapsTile(stacked);
    TapsIn("UIInventory", "OnClickEquipReinforce");
    Taps({"OnClickAutoSelectMaterial", "OnClickReinforce"});
    // The result comes up by itself some time after the tap, so it is waited for and closed before
    // Escape leaves the page.
    EXPECT_TRUE(WaitFor([] { return InSight("UIEquipReinforceResultUI"); }));
    UIManager::Instance()->Close("UIEquipReinforceResultUI", true);
    PressKey(KeyCode::Escape);
    Rest();
    // The details must follow the piece that was reinforced, not the pieces left in the stack,
    // which have no +3.
    EXPECT_EQ(Says("equipmentInfo", "itemReinforceTMP"), "+3");
}

TEST_F(InventoryTest, WhatIsUsedUpClosesItsDetailsAndNothingElseMoves) {
    Taps({"OnClickInventory", "Consumables"});
    TapsTile("i_box_equip_01");
    // The tile is tapped only once, before the loop. The use button therefore works in the second
    // and third round only if the details stay open while boxes are left; they close when the last
    // one is used.
    for (const int left : {2, 1, 0}) {
        Taps({"OnClickUseButton"});
        TapsIn("UIPopupUseBox", "OnClickUseBox");
        Given();
        EXPECT_EQ(State().GetAmount("i_box_equip_01"), left);
        EXPECT_EQ(!!Sees("itemInfo", "UIInventory"), left > 0);
    }
}

TEST_F(InventoryTest, APackCanBeLockedToo) {
    Taps({"OnClickInventory"});
    // The same button locks in the first round and unlocks in the second. Both the state and the
    // mark on the tile have to follow.
    for (const bool isLocked : {true, false}) {
        TapsTile("infinity_attack_01");
        TapsIn("equipmentInfo", "OnClickLock");
        EXPECT_EQ(State().GetInfinityPackInfoList(false).front()->IsLock, isLocked);
        EXPECT_EQ(!!Sees("lockObj", "recycleScroll"), isLocked);
    }
    ExpectSameAfterSignIn();
}

TEST_F(InventoryTest, OfAStackOnlySomePiecesAreTakenApart) {
    const char* stacked = "equip_02_gemini_t0";
    Edit([&](server::Player& player) { player.Section("equipmentinfo").Set(stacked, 3); });
    Taps({"OnClickInventory", "EquipmentTab"});
    TapsTile(stacked);
    EXPECT_EQ(Says("equipmentInfo", "stackAmountText"), "Owned: 3");
    Taps({"decompositionToggleButton"});
    TapsTile(stacked);
    // One tap on Plus raises the amount from 1 to 2. Of the three pieces two are taken apart,
    // which gives x2, and one stays in the stack.
    TapsIn("decompositionAmountPopup", "OnClickPlus");
    TapsIn("decompositionAmountPopup", "OnClickSubmitButton");
    Taps({"decompositionSubmitObj", "OnClickOk"});
    EXPECT_THAT(Given(), ElementsAre("x2"));
    EXPECT_EQ(State().AllEquipInfos.GetStackEquip(stacked), 1);
    ExpectSameAfterSignIn();
}

// Either list answers a tap: what was picked goes back, and a reward tells what it is.
TEST_F(InventoryTest, ThePreviewOfDismantlingTakesPicksOutAndExplainsRewards) {
    for (const auto& [tab, tid] : {std::pair{"EquipmentTab", Sword}, std::pair{"Materials", Stone}}) {
        SCOPED_TRACE(tab);
        Taps({"OnClickInventory", tab, "decompositionToggleButton"});
        TapsTile(tid);
        // This compares pointers, not text. It works because the pair holds a copy of the pointer
        // Stone itself. Only the stones ask for an amount; the sword is picked by the tap alone.
        if (tid == Stone) TapsIn("decompositionAmountPopup", "OnClickSubmitButton");
        ASSERT_EQ(TilesIn("matScroll").size(), 1u);
        // A tap on a reward only opens its description and must leave the pick in place. A tap in
        // matScroll takes the pick back, which empties both lists and clears the mark in the bag.
        TapsIn("rewardScroll", "OnClickCell");
        EXPECT_TRUE(InSight("UIPopupItemInfo"));
        PressKey(KeyCode::Escape);
        Rest();
        EXPECT_EQ(TilesIn("matScroll").size(), 1u);
        TapsIn("matScroll", "OnClickCell");
        EXPECT_TRUE(TilesIn("matScroll").empty() && TilesIn("rewardScroll").empty());
        EXPECT_TRUE(std::ranges::none_of(Tiles(), &ItemCell::Selected));
        // The next round opens the bag from the lobby again, so this one has to end there.
        UIManager::Instance()->GoHome();
        Rest();
    }
}

// Fifty pieces go with one request.
TEST_F(InventoryTest, AHeapOfOldEquipmentGivesOneListAlsoWhenTheServerStops) {
    Give({{"equip_01_aries_t1", 121}});
    // One piece is reinforced beforehand, because the choice by tier must pass it over.
    const auto reinforced = State().GetEquipInfos("equip_01_aries_t1").back();
    ASSERT_TRUE(Await(Session().ReinforceEquipment(reinforced->Uid, {CountedItem(Stone, 1)}, {}, {})));
    int refusals = 0;
    peer->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
        // The first batch goes through and the second is refused. Sent keeps growing, so the limit
        // of three refusals is what lets the later run pass. A refused request never reaches
        // peer->Ask, so the server changes nothing for it.
        const bool isSecond = request.path == "userequipment/decompositionequipment" &&
                              Sent("userequipment/decompositionequipment") > 1 && refusals < 3;
        if (isSecond) ++refusals;
        answer(isSecond ? HttpReply{401, R"({"message": "no"})"} : peer->Ask(request));
    };
    const auto dismantlesTier = [this](int tier) {
        Taps({"decompositionToggleButton", "batchDecompositionButtonObj"});
        // This submit must leave the popup open, as the tier is set in it right afterwards.
        TapsIn("decompositionBatchPopup", "OnClickSubmit");  // no tier is chosen yet
        auto& tiers = *World::Current().Find("decompositionBatchPopup")->Get<UIEquipmentTierFilter>();
        tiers.UpdateFilterList(InventoryFilterData(Consts::EQUIP_GRADE{tier}));
        TapsIn("decompositionBatchPopup", "OnClickSubmit");
        Taps({"decompositionSubmitObj", "OnClickOk"});
        Pass(1);
    };
    Taps({"OnClickInventory", "EquipmentTab"});
    dismantlesTier(1);
    ASSERT_TRUE(ServerMessage());
    ServerCanvas::Current()->OpenAlert()->OnClickOk();
    // A refusal in the middle must not hide what was already earned: 50 pieces at 3 each make 150.
    EXPECT_THAT(Given(), ElementsAre("x150"));
    EXPECT_EQ(refusals, 3);
    // 71 pieces still to be dismantled and the reinforced one make 72.
    EXPECT_EQ(State().AllEquipInfos.EquipInfos.size(), 72u);

    dismantlesTier(1);
    // The 71 pieces go as 50 + 21 and give 71 * 3 = 213, again in one list.
    EXPECT_THAT(Given(), ElementsAre("x213"));
    EXPECT_TRUE(State().GetEquipInfo(reinforced->Uid)) << "he has put a stone into it";
    ExpectSameAfterSignIn();
}

TEST_F(InventoryTest, NothingIsLostWhenTheServerIsGone) {
    const int stones = State().GetAmount(Stone);
    Taps({"OnClickInventory", "Materials", "decompositionToggleButton"});
    TapsTile(Stone);
    TapsIn("decompositionAmountPopup", "OnClickSubmitButton");
    // From here each request gets an empty reply. The handler is set only now, so that opening the
    // bag and picking the stone work as usual.
    peer->GoBetween = [](const server::Request&, const TestServer::Answer& answer) { answer({}); };
    Taps({"decompositionSubmitObj"});
    EXPECT_TRUE(Tap("OnClickOk"));
    EXPECT_TRUE(WaitFor([] { return ServerMessage().has_value(); }));
    // The stones may leave the state only once the server has agreed, so without a proper reply
    // the amount is unchanged and no reward list appears.
    EXPECT_EQ(State().GetAmount(Stone), stones);
    EXPECT_FALSE(InSight("UIRewardList"));
}

TEST_F(InventoryTest, AnItemLeadsToThePlaceThatGivesIt) {
    Give({{"i_essence_red_01", 1}, {"i_cook_rice_01", 1}});
    const auto asks = [this] {
        Taps({"OnClickInventory", "Materials"});
        TapsTile("i_essence_red_01");
        TapsIn("itemInfo", "OnClickNavButton");
    };
    asks();
    // The stage behind this way isn't open yet, so the way shows a lock, and tapping it tells what
    // is still needed.
    TapsIn("itemInfo", "lockBtn");
    ExpectToast(State().StageLockMessage("lock_resource"));
    Taps({"OnClickHome"});
    UIManager::Instance()->Show("UIPopupItemInfo", {{UIOption::Tid, "i_cook_rice_01"}});
    Taps({"OnClickNavigationButton"});
    TapsIn("UIPopupItemInfo", "lockBtn");
    ExpectToast(State().StageLockMessage("lock_chapter_hard_01"));  // for the first stage on hard
    PressKey(KeyCode::Escape);

    // These wins open the ways that were locked above. With level 1 of the dungeon won, level 2 is
    // the highest open one, hence "02".
    Win({"stage_main_01_01", "stage_main_01_02", "con_elemental_red_lv1"});
    ASSERT_TRUE(GoToLobby());
    asks();
    TapsIn("itemInfo", "shortcutButtonObject");
    EXPECT_EQ(Says("UIElementalDungeon", "stageNoTMP"), "02") << "the highest level that is open";
    EXPECT_FALSE(InSight("UIInventory"));
    Taps({"OnClickHome"});
    EXPECT_TRUE(InSight("UILobby"));

    Taps({"OnClickInventory", "Materials"});
    TapsTile("i_cook_rice_01");
    TapsIn("itemInfo", "OnClickNavButton");
    TapsIn("itemInfo", "shortcutButtonObject");
    // Unlike the way to the dungeon, which replaces the bag, this one lays the stage popup over
    // it, so both are in sight.
    EXPECT_TRUE(InSight("UIStageInfoPopup") && InSight("UIInventory"));
}

TEST_F(InventoryTest, AFreePackageIsFoundWhereItsThingsAreAskedFor) {
    Give({{"i_exp_pellet_02", 1}});
    Taps({"OnClickInventory", "Consumables"});
    TapsTile("i_exp_pellet_02");
    TapsIn("itemInfo", "OnClickNavButton");
    // An item can have several ways, so the right one is found by its NavigationValue and the
    // button is pressed within that cell.
    for (auto* way : Place("itemInfo")->GetAllInChildren<ItemPopupNavigationCell>(false))
        if (way->Record()->NavigationValue == "store_package_01")
            Press(way->GetObject(), "shortcutButtonObject");
    Rest();
    ASSERT_TRUE(InSight("UIStore"));
    EXPECT_TRUE(Place("UIStore")->GetInChildren<StoreItemCellPackage>(false));
}

TEST_F(InventoryTest, AnEventsStoreOpensWithTheEvent) {
    Give({{"i_character_gacha_ticket_01", 1}});
    UIManager::Instance()->Show("UIPopupItemInfo", {{UIOption::Tid, "i_character_gacha_ticket_01"}});
    Taps({"OnClickNavigationButton"});
    for (auto* way : Place("UIPopupItemInfo")->GetAllInChildren<ItemPopupNavigationCell>(false))
        if (way->Record()->NavigationValue == "store_event_moon") Press(way->GetObject(), "lockBtn");
    ExpectToast(State().StageLockMessage("content_tool_event_unlock"));
}

TEST_F(InventoryTest, AWayToAStoreSaysWhetherItHasTheThingNow) {
    const std::string store = "store_char_01";
    // What is on sale is asked for once, while the loop runs over the store's whole table. Each
    // row is then looked up among those on sale.
    const auto onSale = State().CheckExpiredTime(store);
    int missing = 0;
    for (const auto* goods : shorthands::Tables().Store_Table().GetItemListByTid(store)) {
        const std::string piece =
            shorthands::Tables().Reward_Table().GetDatas(goods->product).front()->item_tid;
        const Object& ways =
            UIManager::Instance()->Show<UIItemPopupNavigation>({{UIOption::Tid, piece}})->GetObject();
        const bool isThere = std::ranges::count(onSale, goods) > 0;
        missing += !isThere;
        EXPECT_EQ(TextOf(ways, "valueTmp"), isThere ? "Pieces" : "Pieces (not right now)") << piece;
    }
    // At least one row must be off sale, or the text "(not right now)" would never have been put
    // to the test.
    EXPECT_GT(missing, 0);
}

TEST_F(InventoryTest, EveryTileTellsOfItsItem) {
    const auto says = [this](std::string_view screen, const std::string& name) {
        int tapped = 0;
        for (ItemCell* tile : TilesIn(screen)) {
            // Tap fails for tiles out of reach, and these are passed over. The count at the end
            // makes sure that at least two were really tried.
            if (!EventSystem::Current()->Tap(tile->GetObject())) continue;  // further down the list
            ++tapped;
            Rest();
            const std::string title = Says("UIPopupItemInfo", name);
            EXPECT_THAT(title, testing::Not(testing::AnyOf("", "(not to be seen)", "(not open)")));
            // The pack's own text may appear for the pack and must be gone for other items,
            // although the same popup serves both.
            EXPECT_EQ(!!Sees("infinityPackBaseText", "UIPopupItemInfo"), title == "Pack of attack");
            // Escape closes just the description. The screen below has to stay, both for the next
            // tile and for the check after the loop.
            PressKey(KeyCode::Escape);
            EXPECT_FALSE(InSight("UIPopupItemInfo"));
        }
        EXPECT_GT(tapped, 1);
    };
    UIManager::Instance()->Show(
        "UIStageInfoPopup", {{UIOption::Data, shorthands::Tables().Stage_Table()["stage_character_noa_01"]}});
    Rest();
    says("UIStageInfoPopup", "nameTmp");
    EXPECT_TRUE(InSight("UIStageInfoPopup"));

    std::vector<ItemCellData> pieces;
    for (const char* tid : {"infinity_attack_01", Sword})
        pieces.emplace_back(RewardCellData::Of(tid, 1), Consts::ItemCustomValueType::RewardAmount);
    // Index 0 is the pack, as the pieces are added in the order of the list above. Its type is set
    // by hand so that the cell treats it as a pack.
    pieces[0].ItemType = Consts::ITEM_TYPE::infinity_pack;
    UIManager::Instance()->ShowRewardItem(pieces);
    Pass(2);
    says("UIRewardList", "nameTmp");
    EXPECT_TRUE(InSight("UIRewardList"));
}

TEST_F(InventoryTest, AHeroChangesWithItsPreset) {
    const auto noa = State().CharacterInfo.GetSarn("CH_noa_01");
    // Taken before the sword is put on, this is the power the hero must return to with an empty
    // preset.
    const int barePower = noa->CombatPower;
    const auto sword = State().GetEquipInfos(Sword).front();
    noa->UpdateEquipment(0, sword->ItemType, sword, {});
    Settle();
    const int power = noa->CombatPower;
    EXPECT_GT(power, barePower);

    Taps({"OnClickMenu", "Team", "OnClickShowQuickEquipPopup"});
    const auto wears = [] { return TilesIn("UIQuickEquipPresetUI").size(); };
    EXPECT_EQ(wears(), 1u);
    // The second preset holds no equipment, so the sword disappears from the popup and the hero's
    // power falls back to the bare value.
    TapsIn("UIQuickEquipPresetUI", "Preset2");
    EXPECT_EQ(wears(), 0u);
    EXPECT_EQ(noa->CombatPower, barePower);
    ExpectSameAfterSignIn();
}

// In the bag, among the heroes and in the messenger.
TEST_F(InventoryTest, TheBackKeyClosesAnOpenListBeforeItsScreen) {
    const struct {
        const char *screen, *button, *bar, *list;
    } cases[] = {{"UIInventory", "SortBy", "filterButtons", "sortButtonLayer"},
                 {"UICharacterListViewer", "SortBy", "sortUI", "sortButtonListLayer"},
                 {"UISarnTalk", "dropDown", "dropDown", "recycleScroll"}};
    // The open list is looked for inside its bar and not on the whole screen, since a name such as
    // recycleScroll also occurs elsewhere.
    for (const auto& [screen, button, bar, list] : cases) {
        SCOPED_TRACE(screen);
        UIManager::Instance()->Show(screen, {{UIOption::EnumType, Consts::INVENTORY_TAB_TYPE::equipment}});
        Pass(1);
        // Opening it a second time shows that closing by key leaves the button usable. Each Escape
        // here may close the list only; the one after the loop, with no list open, closes the
        // screen.
        for (int again = 0; again < 2; ++again) {
            TapsIn(screen, button);
            EXPECT_TRUE(Sees(list, bar));
            PressKey(KeyCode::Escape);
            Rest();
            EXPECT_TRUE(InSight(screen) && !Sees(list, bar));
        }
        PressKey(KeyCode::Escape);
        Rest();
        EXPECT_FALSE(InSight(screen));
    }
}

TEST_F(InventoryTest, AKeyOpensAndClosesTheBag) {
    PressKey(KeyCode::I);
    EXPECT_TRUE(InSight("UIInventory"));
    PressKey(KeyCode::I);
    EXPECT_FALSE(InSight("UIInventory"));
    // With a text field selected the key belongs to typing, so it must not open the bag.
    auto& field = Object::Create("field").Add<InputField>();
    EventSystem::Current()->Select(&field.GetObject());
    PressKey(KeyCode::I);
    EXPECT_FALSE(InSight("UIInventory"));
}

}  // namespace
