/*
 * Follows a player through the story event and the collecting event: how they greet him, lock and
 * open their stages, mark waiting rewards, sell goods and close. The story tests begin on the
 * event's main page, while the greeting tests start from a plain signed-in player and watch what
 * the lobby brings up. Three means set the scene: Edit changes the player on the server's side,
 * UpdateCurrency and the event's own record change the local state, and Skip moves the clock.
 * After an Edit the lobby is entered again or the player signs in anew before the result is read.
 */
#include "core/GameManager.h"
#include "core/TimeHelpers.h"
#include "engine/base/Clock.h"
#include "engine/content/Assets.h"
#include "scenes/lobby/boards/UIEventPopup.h"
#include "screens/contents/ContentTest.h"
#include "screens/contents/events/EventStageCell.h"
#include "screens/contents/events/UIEventMain.h"
#include "screens/contents/events/UIEventStage.h"
#include "screens/contents/events/UIEventStore.h"
#include "screens/stage/info/UIStageInfoSide.h"
#include "screens/store/StoreCells.h"
#include "state/events/EventInfo.h"
#include "state/progress/EventStoryInfo.h"
#include "support/TestLog.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "ui/lists/RecycleScroll.h"

namespace {

class EventScreensTest : public ContentTest {
protected:
    void SetUp() override {
        ContentTest::SetUp();
        Taps({"Event0"});
        ASSERT_TRUE(Reaches("UIEventMain"));
    }
    // The space after the stage matters: without it, Normal-1 would also accept a message about
    // Normal-10. Escape then closes the alert, so that the next tap reaches the stages.
    void ExpectToComeFirst(const std::string& stage) {
        EXPECT_THAT(TextOf(Screen("UIPopupAlert"), "message"), testing::StartsWith(stage + " "));
        PressKey(KeyCode::Escape);
        Rest();
    }
};

// Skips the chapter that ContentTest plays, so each test decides for itself what this player has
// reached.
class EventGreetingTest : public SignedInTest {
protected:
    // By the story event, after the boards.
    static bool IsGreeted() {
        EXPECT_TRUE(GoToLobby(true));
        return WaitFor(
            [] {
                // Looked for before Escape is pressed, or the greeting would be closed like the
                // boards in front of it. If only other screens come, they are closed one by one
                // until the wait runs out and the answer is false.
                if (UIManager::Instance()->IsInSight("UIEventMain")) return true;
                if (!UIManager::Instance()->IsDefault()) PressKey(KeyCode::Escape);
                return false;
            },
            10);
    }
};

TEST_F(EventGreetingTest, AStoryGreetsOnlyThoseWhoMayEnterIt) {
    // The same player is refused first and greeted after the edit, so nothing but the changed
    // value can make the difference.
    EXPECT_FALSE(IsGreeted());
    Edit([](server::Player& player) { player.Account().Set("L", 3); });
    EXPECT_TRUE(IsGreeted());
}

TEST_F(EventGreetingTest, WhoFightsInTheEventThatGreetsHimIsGreetedOnlyWithTheRest) {
    Win({"stage_main_01_05"});  // opens the collecting event, which greets last
    Edit([](server::Player& player) { player.Account().Set("L", 3); });
    ASSERT_TRUE(IsGreeted());
    EXPECT_FALSE(State().IsEventFirstEnter);

    ASSERT_TRUE(GoToLobby(true));
    // Nothing is closed here, unlike in IsGreeted. The first screen to come up must be the
    // collecting event, so a second greeting by the story event would fail the next check.
    EXPECT_TRUE(WaitFor([] { return !UIManager::Instance()->IsDefault(); }));
    EXPECT_TRUE(UIManager::Instance()->IsInSight("UIEventFindRedivadiGokok"));
    EXPECT_FALSE(State().IsEventFirstEnter) << "the badge of an event that he has just left";

    SignInAgain();
    ASSERT_TRUE(GoToLobby(true));
    EXPECT_TRUE(State().IsEventFirstEnter) << "until the next log-in";
}

using CollectingEventTest = ContentTest;

// One purchase costs ten finds and brings five pieces: 12 finds become 2.
TEST_F(CollectingEventTest, ItsFindsBuyPiecesOfTheHeroWhoMissesThem) {
    Give({{"i_event_radovero_gokok_01", 12}});
    const int pieces = State().GetAmount("i_piece_CH_radovero_01");
    Taps({"OnClickEvent"});
    // TapsCell finds only cells that exist, and a recycling list keeps them for the records near
    // its view, so the list is moved to its end before banner 3 is tapped.
    Screen("UIEventPopup").GetInChildren<RecycleScroll>()->OnValueChagedScrollbar(1);
    Rest();
    TapsCell<EventPopupBannerCell>(3, "OnClickShortCutButton");
    ASSERT_TRUE(Reaches("UIEventFindRedivadiGokok"));
    EXPECT_EQ(TextOf(Screen("UIEventFindRedivadiGokok"), "customValueTMP"), "12");
    Taps({"OnClickEventShop"});
    ASSERT_TRUE(Reaches("UIStore"));
    TapsCell<StoreItemCellDefault>(0);
    Taps({"OnClickBuyBtn"});
    EXPECT_EQ(State().GetAmount("i_piece_CH_radovero_01"), pieces + 5);
    EXPECT_EQ(State().GetAmount("i_event_radovero_gokok_01"), 2);
}

// Each list has its own lock. The second story stage waits for Story-1, the first hard stage for
// the last normal one, Normal-5, and the second normal stage for Normal-1. Winning event_moon_01
// then opens the second normal stage, whose panel can be read.
TEST_F(EventScreensTest, ABattleIsPlayedAndOpensTheNextOne) {
    Taps({"OnClickStory"});
    TapsCell<EventStageCell>(1, "lockBtn");
    ExpectToComeFirst("Story-1");
    TapsBelow(*Seen("levelButtons"), "Hard");
    TapsCell<EventStageCell>(0, "lockBtn");
    ExpectToComeFirst("Normal-5");
    TapsBelow(*Seen("levelButtons"), "Normal");
    TapsCell<EventStageCell>(1, "lockBtn");
    ExpectToComeFirst("Normal-1");

    TapsCell<EventStageCell>(0, "OnClickStageNode");
    Taps({"uiCombatButton"});
    ASSERT_TRUE(WinsAndReturns("event_moon_01"));

    ASSERT_TRUE(Reaches("UIEventStage"));
    EXPECT_EQ(TextOf(Screen("UIEventStage"), "stageNameTMP"), "Under the moon") << "the panel is open again";
    TapsCell<EventStageCell>(1, "OnClickStageNode");
    EXPECT_EQ(TextOf(Screen("UIEventStage"), "stageNameTMP"), "The rice cake thief");
}

TEST_F(EventScreensTest, ARewardThatWaitsShowsOnTheWayToItUntilItIsTaken) {
    const auto isMarked = [](const char* button) {
        // Asks for the whole hierarchy, so a dot whose parent is hidden counts as unlit.
        return Seen(button)->Find("UIRedDot/reddot")->ActiveInHierarchy();
    };
    EXPECT_TRUE(isMarked("OnClickMission") && !isMarked("OnClickStory"));
    const std::string quests = "event_moon_quest";
    // Takes all quest rewards of the event by request. With no story reward waiting either, the
    // mark must go out on the mission button and on the lobby's button as well.
    ASSERT_TRUE(Await(Session().RequestQuestReward(State().GetQuestRewardTidsAll(quests),
                                                   Consts::QUEST_TYPE::all, "", quests)));
    if (InSight("UIRewardList")) PressKey(KeyCode::Escape);
    EXPECT_FALSE(isMarked("OnClickMission"));
    Taps({"OnClickHome"});
    EXPECT_FALSE(isMarked("Event0"));
    // Three cleared stages on the server make a star reward wait. The lobby's mark must come back,
    // this time because of the story button.
    Edit([](server::Player& player) {
        for (const char* stage : {"event_moon_01", "event_moon_02", "event_moon_03"})
            player.Section("storyinfo")["event_moon_story_main"]["stage"]["CS"].Set(stage,
                                                                                    std::vector{1, 1, 1, 1});
    });
    ASSERT_TRUE(GoToLobby() && SkipGreetings());
    EXPECT_TRUE(isMarked("Event0"));
    Taps({"Event0"});
    ASSERT_TRUE(Reaches("UIEventMain"));
    EXPECT_TRUE(isMarked("OnClickStory"));
    Taps({"OnClickHome"});
    EXPECT_TRUE(isMarked("Event0")) << "a visit alone changes nothing";
}

TEST_F(EventScreensTest, AnEpisodeThatWasNotPlayedIsNotReported) {
    Taps({"OnClickStory"});
    // A copy, so that the changed scene doesn't reach the shared table and with it other tests.
    Stage_TableData missing = *TableManager::Instance()->Stage_Table()["event_moon_story_01"];
    missing.stage_scene = "E99_99_001";
    EventStageNode& node = *Screen("UIEventStage").GetInChildren<EventStageNode>();
    node.InitData(missing, {});
    node.OnClickStageNode();
    Settle();
    // The scene that can't be found leaves errors in the log, and they are expected here. Taking
    // them out keeps them from being held against the test.
    TestLog::TakeErrors();
    ExpectToast("str_content_update_lock_01");
    EXPECT_FALSE(State().EventStoryInfo.IsClear("event_moon_story_01"));
}

TEST_F(EventScreensTest, TheStagesCloseWhenTheEventHasEnded) {
    Taps({"OnClickStore"});
    // A reference into the state: the changes to End and RewardEnd apply at once, without a new
    // log-in.
    EventData& event = State().EventInfo.Event["event_moon_story"];
    event.End = ExtensionMethod::ServerNow().Ticks();
    Taps({"OnClickBack", "storyDimd"});
    ExpectToast("str_ui_event_story_end_01");
    EXPECT_FALSE(InSight("UIEventStage"));
    EXPECT_FALSE(Sees("eventPeriodObj", "UIEventMain")) << "its store stays open for years";
    // With the store's end only a week away, the period is worth showing again, and its start
    // reads 1.1.
    event.RewardEnd = ExtensionMethod::ServerNow().AddDays(7).Ticks();
    Taps({"OnClickStore", "OnClickBack"});
    EXPECT_EQ(TextOf(Screen("UIEventMain"), "eventStartTMP"), "1.1");
    EXPECT_EQ(DateTime(UIEventMain::ConvertDateTime("2026,4,3")).Day(), 3);
    // A date without its day can't be converted and gives 0, not the first of the month.
    EXPECT_EQ(UIEventMain::ConvertDateTime("2026,4"), 0);
}

// The event ends at two different moments. First the list of stages is already open when time runs
// out, and the tap on a story must send no clear to the server. Then the clock is turned back, a
// stage's panel is opened, and time runs out before the battle button is tapped. Both times the
// player lands on the main page.
TEST_F(EventScreensTest, WhatEndsBeforeItBeginsIsNeitherFoughtNorRead) {
    const auto ends = [&] {
        Skip(ExtensionMethod::GetRemainTime(DateTime(State().EventInfo.Event["event_moon_story"].End)));
    };
    const DateTime now = Clock::UtcNow();
    Taps({"OnClickStory"});
    ends();
    TapsCell<EventStageCell>(0, "OnClickStageNode");
    ExpectToast("str_ui_event_story_end_01");
    EXPECT_TRUE(InSight("UIEventMain"));
    EXPECT_EQ(peer->CountOf("eventstory/clear"), 0);

    // The difference is negative, which takes the clock back to where it stood before the event
    // ended.
    Skip(now - Clock::UtcNow());
    Screens().Show("UIEventStage", {{UIOption::Tid, std::string("201")}, {UIOption::Index, 1}});
    Rest();
    TapsCell<EventStageCell>(0, "OnClickStageNode");
    ends();
    Taps({"uiCombatButton"});
    ExpectToast("str_ui_event_story_end_01");
    EXPECT_TRUE(InSight("UIEventMain"));
    EXPECT_FALSE(GameManager::CurrentBattle());
}

TEST_F(EventScreensTest, ItsStarsAreRewardedOnce) {
    Win({"event_moon_01", "event_moon_02"});
    Taps({"OnClickStory"});
    // Both wins are normal stages, so the mark belongs to that tab alone.
    EXPECT_TRUE(Seen("levelButtons")->Find("Normal/redDot/reddot")->ActiveInHierarchy());
    EXPECT_FALSE(Seen("levelButtons")->Find("Hard/redDot/reddot")->ActiveInHierarchy());
    TapsBelow(*Seen("levelButtons"), "Normal");
    Taps({"uiStarReward", "activeObj"});
    ASSERT_TRUE(InSight("UIRewardList"));
    // The first Escape is for the list of rewards and the second for the star window under it, so
    // that the star button can be tapped afresh.
    PressKey(KeyCode::Escape);
    PressKey(KeyCode::Escape);
    Rest();
    Taps({"uiStarReward"});
    EXPECT_TRUE(Seen("receivedObj"));
    EXPECT_FALSE(Seen("activeObj"));
}

TEST_F(EventScreensTest, APriceIsRedAsLongAsVigourIsLacking) {
    State().UpdateCurrency("i_action_point", 0);
    Taps({"OnClickStory"});
    TapsBelow(*Seen("levelButtons"), "Normal");
    TapsCell<EventStageCell>(0, "OnClickStageNode");
    // The same text is kept to the end and the panel is never opened again. No frame passes
    // between a change of the currency and the check, so the colour has to follow the change
    // itself.
    const Text& price = *Seen("uiCombatButton")->FindDescendant("Price")->Get<Text>();
    const glm::vec4 white(1);
    EXPECT_NE(price.colour, white);
    State().UpdateCurrency("i_action_point", 100);
    EXPECT_EQ(price.colour, white) << "it has come by itself";
    State().UpdateCurrency("i_action_point", 0);
    EXPECT_NE(price.colour, white) << "sweeps have used it up";
    Screens().Show("UIPopupPurchaseGoods", {{UIOption::Tid, std::string("i_action_point")}});
    Taps({"OnClickOkButton"});
    EXPECT_EQ(price.colour, white);
}

TEST_F(EventScreensTest, GoodsAreBoughtByATapOnTheirTile) {
    const int bells = State().GetAmount("i_character_gacha_ticket_01");
    Taps({"OnClickStore"});
    TapsCell<EventStoreItemCell>(0, "itemCell");
    Taps({"OnClickBuyBtn"});
    EXPECT_EQ(State().GetAmount("i_character_gacha_ticket_01"), bells + 1);
}

TEST_F(EventScreensTest, SoldOutGoodsStandLastUnderTheirCover) {
    // Two purchases by request use up the stock before the store is opened, so the list is already
    // sorted when it first appears.
    ASSERT_TRUE(Await(Session().RequestStoreUseStore("goods_event_moon_05", 2, "store")));
    if (InSight("UIRewardList")) PressKey(KeyCode::Escape);
    Taps({"OnClickStore"});
    // This tap is the whole check: it fails if no cell shows record 7, if that cell has no cover,
    // or if the cover can't be tapped.
    TapsCell<EventStoreItemCell>(7, "dimd");
}

}  // namespace
