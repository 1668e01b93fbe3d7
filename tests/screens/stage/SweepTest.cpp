/*
 * Drives the sweeping of stages through the screens: a popup takes the number of runs, its OK
 * button leads to the result, and the tests compare what that result lists with what the player's
 * state holds. AskToSweep opens the popup and hands out its counter, MostRuns reads the highest
 * count on offer, and SweptAmount reads the open result. A test that goes through with a sweep
 * wins the stage first. Where the runs raise the account's level, that popup has to be closed
 * before the result can be tapped.
 */
#include "core/audio/AudioManager.h"
#include "screens/stage/results/UISweepResult.h"
#include "state/ranking/BossInfo.h"
#include "support/TestLog.h"
#include "support/game/RoadTest.h"
#include "ui/cells/ItemCellData.h"
#include "ui/widgets/UICounter.h"

namespace {

class SweepTest : public RoadTest {
protected:
    // The counter is part of the popup, so use the reference only while that popup is open.
    UICounter& AskToSweep(const std::string& stageTid) {
        ShowStage("UIStageInfo", stageTid);
        return *UIManager::Instance()
                    ->Show("UIPopupSweep", {{UIOption::Tid, stageTid}})
                    ->GetInChildren<UICounter>();
    }

    // Leaves the popup open with the highest count set, so a test can go on to press its OK
    // button.
    int MostRuns(const std::string& stageTid) {
        UICounter& counter = AskToSweep(stageTid);
        counter.OnClickMax();
        return counter.Count();
    }

    // Call it only while UIResult is open. An item that the result doesn't list counts as 0.
    static int SweptAmount(const std::string& itemTid) {
        for (const auto& total :
             UIManager::Instance()->GetUIByName("UIResult")->GetInChildren<UISweepResult>()->Totals())
            if (total->Tid == itemTid) return total->RewardAmount;
        return 0;
    }
};

TEST_F(SweepTest, AClearedStageIsSweptFromItsMapAndLeadsBackThere) {
    GoTo("stage_main_01_01");
    Taps({"sweepDimd"});
    ExpectToast("str_ui_if_clear_open_02");

    Win({"stage_main_01_01"});
    ASSERT_TRUE(GoToLobby());
    GoTo("stage_main_01_01");
    // Read after the win, so that the difference below holds the gold of the sweep alone.
    const int gold = State().GetAmount("i_gold");
    Taps({"sweepButtonObj", "OnClickPlus", "OnClickPlus"});
    // The count starts at one and two taps make it three; at 6 points a run that is 18.
    EXPECT_THAT(Says("UIPopupSweep", "askTMP"), testing::HasSubstr("-18"));
    Taps({"OnClickOk"});
    ASSERT_TRUE(InSight("UIPopupAccountLvUp"));
    TapsIn("UIPopupAccountLvUp(Clone)", "Close");
    Taps({"nextObj"});
    EXPECT_FALSE(Sees("stageContinueObj", "Ways"));
    // Without this check the next one would also pass if the sweep had brought no gold at all.
    EXPECT_GT(SweptAmount("i_gold"), 0);
    EXPECT_EQ(State().GetAmount("i_gold"), gold + SweptAmount("i_gold"));

    Taps({"okObj"});
    EXPECT_TRUE(InSight("UIStage"));
    Taps({"sweepButtonObj"});
    EXPECT_TRUE(InSight("UIPopupSweep")) << "the same stage again";
    PressKey(KeyCode::Escape);
    Taps({"OnClickHome"});
    EXPECT_TRUE(InSight("UILobby"));
    ExpectSameAfterSignIn();
}

TEST_F(SweepTest, AClearIsEnoughOnTheMapAndInItsListOfStages) {
    // Sends the clear directly to have a victory with a single star, which must be enough for
    // sweeping.
    ASSERT_TRUE(Await(Session().RequestStageClear(
        {.resultType = ResultType::Victory, .stars = {1, 0, 0}, .stageTid = "stage_main_01_01"}, {})));
    ASSERT_TRUE(GoToLobby());
    GoTo("stage_main_01_01");
    Taps({"sweepButtonObj"});
    EXPECT_TRUE(InSight("UIPopupSweep"));
    PressKey(KeyCode::Escape);
    Taps({"stageListObj"});
    TapsIn("UIStageList", "Card");
    TapsIn("UIStageInfo", "sweepButton");
    EXPECT_TRUE(InSight("UIPopupSweep"));
}

// The map's button lies where its result was tapped away.
TEST_F(SweepTest, ATapTooManyAfterItsResultBeginsNoBattle) {
    Win({"stage_main_01_01"});
    ASSERT_TRUE(GoToLobby());
    AskToSweep("stage_main_01_01");
    Rest();
    TapsIn("UIPopupSweep(Clone)", "OnClickOk");
    while (InSight("UIPopupAccountLvUp")) PressKey(KeyCode::Escape);
    Pass(1);
    // The position is kept because the button is gone once the result closes, and the later taps
    // must still land on the same spot.
    const glm::vec2 place = MiddleOf(*Sees("nextObj", "UIResult"));
    const auto taps = [&] {
        TouchFor(place);
        Pass(0.4f);
    };
    while (InSight("UIResult")) taps();
    // This tap follows the closing one after the same 0.4 as the others, so the map must ignore
    // it.
    taps();
    Rest();
    EXPECT_TRUE(InSight("UIStage"));
    Pass(1);
    taps();
    Rest();
    EXPECT_FALSE(InSight("UIStage")) << "after a pause he means it";
}

TEST_F(SweepTest, AtTheHighestLevelNoExperienceIsShown) {
    Win({"stage_main_01_01"});
    // Leaves the account one level below the top with experience to spare, and each hero at its
    // limit. The first sweep then brings the last level and the second finds nothing left to gain.
    Edit([](server::Player& player) {
        constexpr int enoughForAllLevels = 100'000'000;
        player.AddAccountExp(enoughForAllLevels);
        player.Account().Add("L", -1);
        player.Account().Set("E", enoughForAllLevels);
        for (const std::string& tid : player.Section("characterinfo").Keys())
            player.Hero(tid).Set("L", player.LevelLimit(tid));
    });
    ASSERT_TRUE(GoToLobby());
    for (const bool isLastLevelNew : {true, false}) {
        AskToSweep("stage_main_01_01");
        Rest();
        TapsIn("UIPopupSweep(Clone)", "OnClickOk");
        if (isLastLevelNew) TapsIn("UIPopupAccountLvUp(Clone)", "Close");
        // First pass: the level is new, so the text must not be MAX. Second pass: it must be.
        EXPECT_EQ(Says("UIResult", "accountExpTMP") == "MAX", !isLastLevelNew);
        EXPECT_EQ(Says("UIResult", "expTMP"), "MAX");
    }
}

TEST_F(SweepTest, DungeonsAndEventStagesAreSwept) {
    for (const std::string tid : {"con_gold_01_lv1", "event_moon_01"}) {
        Win({tid});
        ASSERT_TRUE(GoToLobby());
        const int gold = State().GetAmount("i_gold");
        AskToSweep(tid).SetCount(2);
        Rest();
        TapsIn("UIPopupSweep(Clone)", "OnClickOk");
        ASSERT_TRUE(InSight("UIResult")) << tid;
        EXPECT_GT(SweptAmount("i_gold"), 0) << tid;
        EXPECT_EQ(State().GetAmount("i_gold"), gold + SweptAmount("i_gold")) << tid;
    }
}

TEST_F(SweepTest, TheBackKeyTurnsThePagesOfItsResultAndNoOtherScreenOpensOverIt) {
    Win({"stage_main_01_01"});
    ASSERT_TRUE(GoToLobby());
    AskToSweep("stage_main_01_01");
    Rest();
    TapsIn("UIPopupSweep(Clone)", "OnClickOk");
    const auto presses = [&](KeyCode key) {
        PressKey(key);
        Rest();
    };
    while (InSight("UIPopupAccountLvUp")) presses(KeyCode::Escape);
    ASSERT_TRUE(Sees("nextObj", "UIResult"));
    // The inventory's key must do nothing while the result is open.
    presses(KeyCode::I);
    EXPECT_FALSE(InSight("UIInventory"));
    // The first press turns to the page of rewards, and the next one closes the result without
    // also opening the menu behind it.
    presses(KeyCode::Escape);
    EXPECT_TRUE(Sees("uiSweepResult", "UIResult")) << "its rewards";
    presses(KeyCode::Escape);
    EXPECT_FALSE(InSight("UIResult"));
    EXPECT_TRUE(InSight("UIStage"));
    EXPECT_FALSE(InSight("UIMenu"));
}

TEST_F(SweepTest, ANewDayEndsItsResultTogetherWithItsMusic) {
    Win({"con_gold_01_lv1"});
    ASSERT_TRUE(GoToLobby());
    AskToSweep("con_gold_01_lv1");
    Rest();
    TapsIn("UIPopupSweep(Clone)", "OnClickOk");
    Skip(TimeSpan::FromDays(1));
    State().InvokeResetTimeEvent(true);
    Rest();
    TapsIn("UIPopupAlert(Clone)", "OnClickOk");
    EXPECT_FALSE(InSight("UIResult"));
    // Joins the clips of all sources, so a second one still holding its music would make the
    // string longer and fail the comparison.
    std::string music;
    for (const auto* source : AudioManager::Instance()->GetObject().GetAllInChildren<AudioSource>())
        if (source->clip) music += source->clip.Key();
    EXPECT_EQ(music, "bgm_lobby");
}

TEST_F(SweepTest, TheCountFollowsWhatThePlayerCanPay) {
    // A run costs 6 points: 5 pay for none, 130 for 21 (126 points), and 999 would pay for 166 but
    // the limit is 40.
    for (const auto [points, runs] : {std::pair{5, 0}, {6, 1}, {130, 21}, {999, 40}}) {
        State().UpdateCurrency("i_action_point", points);
        EXPECT_EQ(MostRuns("stage_main_01_01"), runs) << points;
    }
    EXPECT_EQ(MostRuns("con_road_001"), 40) << "what costs nothing";

    UICounter& open = AskToSweep("stage_main_01_01");
    open.SetCount(3);
    // The three chosen runs cost 18, so a drop to 60 points leaves the count alone, while the
    // maximum is worked out anew as 60 / 6 = 10.
    State().UpdateCurrency("i_action_point", 60);
    Frames(1);
    EXPECT_EQ(open.Count(), 3);
    open.OnClickMax();
    EXPECT_EQ(open.Count(), 10);
}

TEST_F(SweepTest, ARankedSweepWithoutRewardsLeftSendsNothing) {
    // Uses up the rewarded runs by setting their number to the table's maximum.
    State().ChallengeInfo.RewardedCount = shorthands::Define("qn_raid_reward_max_count").opt_01_int;
    EXPECT_EQ(MostRuns("challenge_01_lv1"), 0);
    Rest();
    TapsIn("UIPopupSweep(Clone)", "OnClickOk");
    ExpectToast("str_ui_raid_cant_sweep_01");
    EXPECT_FALSE(InSight("UIResult"));
}

}  // namespace
