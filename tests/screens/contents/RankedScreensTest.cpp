/*
 * Plays challenge, trial and raid from the content list through fight, ranking and rewards, and
 * moves the clock past the ends of raids and seasons. The three stand at places 0, 1 and 2 of
 * RankTab. BeginRaid reports a defeat straight to the server, so a test can begin with an open
 * raid without fighting; it has to run before the raid's screen is opened. CloseResultPopup may be
 * called whether or not a result has popped up. RankingOf makes up pages of a ranking for the test
 * that scrolls through a long one.
 */
#include "combat/battle/CombatControllerBase.h"
#include "combat/units/AIModule.h"
#include "core/GameManager.h"
#include "core/TimeHelpers.h"
#include "engine/base/Clock.h"
#include "screens/contents/ContentTest.h"
#include "screens/contents/ranked/RankingReply.h"
#include "screens/contents/ranked/UIBossInfo.h"
#include "state/account/AccountInfo.h"
#include "state/progress/RewardInfo.h"
#include "state/ranking/BossInfo.h"
#include "state/ranking/Leaderboards.h"
#include "support/TestLog.h"
#include "tables/TableManager.h"
#include "tables/battle/Stage_Table.h"
#include "ui/cells/ItemCell.h"
#include "ui/cells/TotalRankCell.h"
#include "ui/cells/UIRankBoard.h"
#include "ui/panels/StatText.h"
#include "ui/screens/FadeController.h"

#include <boost/json.hpp>

namespace {

using Consts::LEADERBOARDID;

// The reply for these places of a ranking, counted from 0.
std::string RankingOf(int first, int last) {
    // Places count from 0 but ranks from 1: first 0 and last 2 give the ranks 1 to 3 with the
    // scores 999, 998 and 997. If last lies below first, both arrays stay empty.
    boost::json::array ranks, configs;
    for (int rank = first + 1; rank <= last + 1; ++rank) {
        ranks.push_back({{"rank", rank}, {"score", 1000 - rank}, {"tier", "challenge_tier_03"}});
        // The braces are doubled because fmt takes a single pair as a place to fill in; only the
        // one after Ranker gets the rank. The letters inside wrap a value by its type: S a text, L
        // a list, M a map.
        configs.push_back(boost::json::parse(fmt::format(
            R"({{"N": {{"S": "Ranker {}"}}, "HT": {{"L": []}}, "HLS": {{"L": []}}, "CI": {{"M": {{}}}}}})",
            rank)));
    }
    return boost::json::serialize(
        boost::json::object{{"result", {{"rankDatas", ranks}, {"configs", configs}}}});
}

class RankedScreensTest : public ContentTest {
protected:
    static constexpr int RankTab = 3;

    // It stays open after a team has been beaten.
    void BeginRaid() {
        // A defeat with 10 of 1000 damage done leaves the boss alive. The second request then
        // fetches the raid's data, which the tests read from State().TotalInfo.
        ASSERT_TRUE(Await(Session().RequestTotalResult({.id = LEADERBOARDID::Total,
                                                        .tid = "total_boss_02",
                                                        .maxHp = 1000,
                                                        .resultType = ResultType::Defeat,
                                                        .damage = 10,
                                                        .team = {"CH_noa_01"},
                                                        .levels = {1}})));
        ASSERT_TRUE(Await(Session().RequestTotalGetData(LEADERBOARDID::Total)));
    }
    void CloseResultPopup() {
        // Without a popup, Escape would close the screen underneath, hence the check.
        if (InSight("UIPopupTotalResult")) PressKey(KeyCode::Escape);
        Rest();
    }
};

TEST_F(RankedScreensTest, TheLobbyDoesNotFlashUpWhileTheDataOfAContentIsOnTheWay) {
    std::vector<std::function<void()>> replies;
    peer->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
        // The server is asked at once, but its reply waits in the list until the test lets it
        // through. That keeps the client in the state between request and reply for as long as the
        // checks need.
        replies.push_back([answer, reply = peer->Ask(request)] { answer(reply); });
    };
    for (const auto& [content, screen] : {std::pair(Consts::CONTENTS_TYPE_ID::infinity, "UIInfinity"),
                                          {Consts::CONTENTS_TYPE_ID::total, "UITotal"}}) {
        UIManager::Instance()->GoContent(TableManager::Instance()->Stage_Table().GetData(content, 0)->tid);
        Frames(3);
        EXPECT_FALSE(InSight(screen));
        EXPECT_TRUE(UIManager::Instance()->FadeController()->IsCovering()) << screen;
        EXPECT_TRUE(WaitFor([&] {
            // The list is emptied before its replies run, since a reply can lead to a further
            // request, which would be appended during the loop. That one goes out on the next try.
            for (const auto& reply : std::exchange(replies, {})) reply();
            return InSight(screen);
        }));
    }
}

TEST_F(RankedScreensTest, AChallengeIsFoughtRankedAndRewarded) {
    ASSERT_NO_FATAL_FAILURE(OpenContent(RankTab, 0, "UIChallenge"));
    EXPECT_EQ(TextOf(Screen("UIChallenge"), "rankTMP"), "-");
    Taps({"enterObj", "uiCombatButton"});
    ASSERT_TRUE(WinsAndReturns("challenge_01_lv1"));
    ASSERT_TRUE(Reaches("UIChallenge"));
    CloseResultPopup();
    EXPECT_THAT(TextOf(Screen("UIChallenge"), "rankTMP"), testing::StartsWith("Rank "));

    // Tapped while the rank can't be paid yet, the dimmed button answers deny_02. After the score
    // reward has been collected, its dimmed button answers deny_01.
    Taps({"OnClickRankInfo", "RewardsTab", "rewardDimmed"});
    ExpectToast("str_ui_toast_message_receive_deny_02");
    Taps({"rewardTabs1", "scoreRewardObj"});
    ASSERT_TRUE(Reaches("UIRewardList"));
    PressKey(KeyCode::Escape);
    Taps({"rewardDimmed"});
    ExpectToast("str_ui_toast_message_receive_deny_01");
}

TEST_F(RankedScreensTest, ARankPaysOnceWhenItsSeasonHasBeenCounted) {
    // The reward period is compared as text in local time further down, so the offset is fixed;
    // otherwise the hours would depend on the machine.
    Clock::SetLocalOffset(TimeSpan::FromHours(1));
    ASSERT_NO_FATAL_FAILURE(OpenContent(RankTab, 1, "UIChallenge"));
    Taps({"OnClickShowHealth", "uiCombatButton"});
    ASSERT_TRUE(WinsAndReturns("trial_01_lv1"));
    ASSERT_TRUE(Reaches("UIChallenge"));
    EXPECT_TRUE(Seen("uiReceivableReddot")->Find("reddot")->ActiveInHierarchy()) << "two rewards are left";
    EXPECT_GT(State().TrialInfo.TotalScore, 0);

    // Stops one minute before VerifyTime, when the reward is still refused. The two minutes
    // skipped further down lead to one minute past it, when it is paid.
    Skip(ExtensionMethod::GetRemainTime(State().Leaderboards.GetSetting(LEADERBOARDID::Trial)->VerifyTime) -
         TimeSpan::FromMinutes(1));
    ASSERT_TRUE(GoToLobby());
    ASSERT_NO_FATAL_FAILURE(OpenContent(RankTab, 1, "UIChallenge"));
    CloseResultPopup();
    const int cash = State().GetAmount("i_cash");
    Taps({"OnClickRankInfo", "RewardsTab"});
    EXPECT_EQ(TextOf(*Seen("rewardScroll"), "rankTMP"), "Rank 1~10");
    EXPECT_THAT(TextOf(*Seen("uiTotalReward"), "rewardPeriodTMP"),
                testing::HasSubstr("from 2026-06-07 13:10\nuntil 2026-06-07 14:00"));
    Taps({"rewardDimmed"});
    ExpectToast("str_ui_toast_message_receive_deny_02");
    const auto shown = [&] {
        std::vector<std::string> amounts;
        for (const ItemCell* tile : Seen("rewardScroll")->GetAllInChildren<ItemCell>(false))
            amounts.push_back(TextOf(tile->GetObject(), "rewardAmountTMP"));
        return amounts;
    };
    // Taken before the reward is collected and compared whole afterwards, so a change in the
    // number, order or text of the tiles would show.
    const auto before = shown();
    Skip(TimeSpan::FromMinutes(2));
    Taps({"rewardDimmed", "rankRewardObj"});
    ASSERT_TRUE(Reaches("UIRewardList"));
    EXPECT_EQ(shown(), before) << "the frame that has just come among them";
    EXPECT_EQ(State().GetAmount("i_cash"), cash + 45) << "one of the first sixty";
    PressKey(KeyCode::Escape);
    Taps({"rewardDimmed"});
    ExpectToast("str_ui_toast_message_receive_deny_01");
}

TEST_F(RankedScreensTest, TheBestOfTheLastSeasonStandBesideTheWayIn) {
    // Version - 1 is the season before the running one. Its rank 2 is written into the server's
    // data in place of a season's play, so the player has to be the second name, index 1, among
    // the nine.
    const int last = State().Leaderboards.GetSetting(LEADERBOARDID::Challenge)->Version - 1;
    Edit([last](server::Player& player) {
        player.Data("leaderboard")["C"].Set(fmt::format("season{}", last), server::JsonObject{{"R", 2}});
    });
    ASSERT_TRUE(GoToLobby());
    ASSERT_NO_FATAL_FAILURE(OpenContent(RankTab, 0, "UIChallenge"));
    PressKey(KeyCode::Escape);
    Rest();
    std::vector<std::string> names;
    for (const UIRank* place : Screen("UIContent").GetAllInChildren<UIRank>(false))
        names.push_back(TextOf(place->GetObject(), "nameTMP"));
    ASSERT_EQ(names.size(), 9u) << "three for each content";
    EXPECT_EQ(std::ranges::count(names, ""), 0);
    EXPECT_EQ(std::ranges::find(names, State().AccountInfo.Name) - names.begin(), 1);

    // After two weeks the edited season is no longer the last one. The boards have to come from
    // the season after it, so his name must be gone from the second place.
    Skip(TimeSpan::FromDays(14));
    ASSERT_TRUE(Await(Session().RequestLeaderboardGetData()));
    Settle();
    const auto* best = State().Leaderboards.GetPrevRankBoards(LEADERBOARDID::Challenge);
    ASSERT_EQ(best->size(), 3u);
    EXPECT_NE(best->at(1)->Name, State().AccountInfo.Name) << "he hasn't fought since";
}

TEST_F(RankedScreensTest, ARaidIsFought) {
    ASSERT_NO_FATAL_FAILURE(OpenContent(RankTab, 2, "UITotal"));
    Taps({"enterObj"});
    EXPECT_TRUE(Seen("skillICellObj"));
    Taps({"uiCombatButton", "OnClickEnter"});
    ASSERT_TRUE(WinsAndReturns("instance_total"));
    ASSERT_TRUE(Reaches("UITotal"));
    EXPECT_GT(State().TotalInfo.TotalScore, 0);
}

TEST_F(RankedScreensTest, ABeatenTeamIsOutOfTheRaidWhichCanThenBeGivenUp) {
    ASSERT_NO_FATAL_FAILURE(OpenContent(RankTab, 2, "UITotal"));
    Taps({"enterObj"});
    EXPECT_FALSE(Seen("giveUpObj"));
    Taps({"uiCombatButton", "OnClickEnter"});
    // A battle can stand there before its monsters do, so the wait asks for both.
    ASSERT_TRUE(WaitFor(
        [] { return GameManager::CurrentBattle() && !GameManager::CurrentBattle()->Monsters().empty(); }));
    Pass(5);
    for (AIModule* hero : GameManager::CurrentBattle()->PlayerArray()) {
        hero->SetCurrentHitPoint(0);
        hero->Death();
    }
    ASSERT_TRUE(Reaches("UIResultDefeat"));
    // The beaten team may not try again, so the defeat offers no restart.
    EXPECT_FALSE(Seen("restartObj"));
    ASSERT_TRUE(Tap("OnClickOk"));
    ASSERT_TRUE(Reaches("UITotal"));

    Taps({"reEnterObj", "uiCombatButton"});
    ExpectToast("str_content_total_character_error");
    Taps({"giveUpObj", "OnClickOk"});
    ASSERT_TRUE(Reaches("UITotal"));
    CloseResultPopup();
    // An empty Tid means that no raid is open.
    EXPECT_EQ(State().TotalInfo.Tid, "");
    Taps({"enterObj", "uiCombatButton"});
    EXPECT_TRUE(InSight("UIPopupEnterCombat")) << "the heroes are free for the next raid";
    // Three screens lie on top of the content list: the popup for entering, the boss's page and
    // the raid's screen.
    for (int screen = 0; screen < 3; ++screen) PressKey(KeyCode::Escape);
    EXPECT_TRUE(InSight("UIContent"));
    EXPECT_EQ(TabOfList(), RankTab);
}

TEST_F(RankedScreensTest, AnOpenRaidStandsFirstAndIsGivenUpWhenItsTimeIsOver) {
    BeginRaid();
    // Leaves the raid one minute, so its countdown begins in the fifties.
    Skip(ExtensionMethod::GetRemainTime(State().TotalInfo.EnterExpiredTime) - TimeSpan::FromMinutes(1));
    ASSERT_NO_FATAL_FAILURE(OpenContent(RankTab, 2, "UITotal"));
    EXPECT_EQ(Seen("bossList1")->SiblingIndex(), 0);
    EXPECT_THAT(TextOf(*Seen("bossList1"), "expiredTimeTMP"), testing::StartsWith("00:00:5"));
    // The countdown falls by about thirty seconds, from the fifties to the twenties, while the
    // second number is only 0.25. It therefore has to go by the clock and not by a sum of frame
    // times.
    world.Frame(30, 0.25f);  // the phone has slept
    Frames(1);
    EXPECT_THAT(TextOf(*Seen("bossList1"), "expiredTimeTMP"), testing::StartsWith("00:00:2"));
    // While one raid is open, the row of another takes the tap but doesn't lead to its boss.
    Taps({"alreadyNotiObj"});
    EXPECT_FALSE(InSight("UIStageInfoBoss"));

    ASSERT_TRUE(WaitFor([] { return State().TotalInfo.Tid.empty(); }, 70));
    ASSERT_TRUE(Reaches("UITotal"));
    CloseResultPopup();
    Taps({"enterObj"});
    EXPECT_TRUE(InSight("UIStageInfoBoss"));
}

TEST_F(RankedScreensTest, ARaidIsGivenUpBeforeTheBossWithTheLifeThatHeHasLeft) {
    BeginRaid();
    ASSERT_NO_FATAL_FAILURE(OpenContent(RankTab, 2, "UITotal"));
    CloseResultPopup();
    Taps({"OnClickShowHealth"});
    // BeginRaid has already done damage, so the life he has left must differ from his full life.
    EXPECT_NE(TextOf(Screen("UITotalInfo"), "curHpTMP"), TextOf(Screen("UITotalInfo"), "maxHpTMP"));
    Taps({"giveUpObj", "OnClickOk"});
    ASSERT_TRUE(Reaches("UITotal"));
    EXPECT_EQ(State().TotalInfo.Tid, "");
    CloseResultPopup();
    Taps({"OnClickRankInfo", "RewardsTab", "rewardTabs1", "rewardDimmed"});
    ExpectToast("str_ui_toast_message_receive_deny_01");
    PressKey(KeyCode::Escape);
    PressKey(KeyCode::Escape);
    EXPECT_TRUE(InSight("UIContent"));
}

TEST_F(RankedScreensTest, ADeviceClockThatIsAheadCostsNoRaid) {
    BeginRaid();
    const DateTime now = Clock::UtcNow();
    Clock::FreezeUtc(now.AddDays(1));
    bool hasEnded = false;
    // With the clock a day ahead, the raid looks expired to the client, which asks to end it. The
    // clock is set back before the answer comes, so the server finds the raid still open. The
    // callback runs all the same: it says that the question is settled, not that the raid is gone.
    State().TotalInfo.GiveUpIfExpired([&] { hasEnded = true; });
    // The test's server takes its time from the same clock when it answers.
    Clock::FreezeUtc(now);
    Settle();
    EXPECT_TRUE(hasEnded);
    EXPECT_EQ(State().TotalInfo.Tid, "total_boss_02");
}

TEST_F(RankedScreensTest, EscapeClosesABossesSkillsBeforeItsScreen) {
    ASSERT_NO_FATAL_FAILURE(OpenContent(RankTab, 2, "UITotal"));
    Taps({"enterObj"});
    World::Current().Find("uiBossInfo")->Get<UIBossInfo>()->OnClickSkillDetail();
    Rest();
    ASSERT_TRUE(Seen("skillObj"));
    PressKey(KeyCode::Escape);
    Rest();
    EXPECT_FALSE(Seen("skillObj"));
    EXPECT_TRUE(Seen("skillICellObj"));
}

TEST_F(RankedScreensTest, ABossIsShownAsStrongAsHeFights) {
    ASSERT_NO_FATAL_FAILURE(OpenContent(RankTab, 0, "UIChallenge"));
    Taps({"enterObj", "OnClickShowBossInfo"});
    // Only the line for hp is compared. Between 32000 and 54400 lie 22400, which is 3200, a tenth
    // of the first value, for each of the seven levels above 1.
    for (const StatText* line : Seen("uiBossDetail")->GetAllInChildren<StatText>())
        if (line->StatApply() == Consts::STAT_APPLY::hp)
            EXPECT_EQ(TextOf(line->GetObject(), "Value"), "54400") << "32000 at level 1, and he has level 8";
}

TEST_F(RankedScreensTest, AClosedSeasonCantBeEntered) {
    ASSERT_NO_FATAL_FAILURE(OpenContent(RankTab, 0, "UIChallenge"));
    // The time is changed after the screen has opened, so the tap itself has to check the season
    // again and can't rely on what was shown.
    State().SetNowTime(State().Leaderboards.GetResetTime(LEADERBOARDID::Challenge));
    Taps({"enterObj"});
    EXPECT_FALSE(InSight("UIStageInfoBoss"));
    EXPECT_TRUE(Seen("endObj"));
}

TEST_F(RankedScreensTest, ASeasonThatClosesBeforeAFightLeadsBack) {
    ASSERT_NO_FATAL_FAILURE(OpenContent(RankTab, 2, "UITotal"));
    Taps({"enterObj", "uiCombatButton"});
    ASSERT_TRUE(InSight("UIPopupEnterCombat"));
    const LeaderboardSetting season = *State().Leaderboards.GetSetting(LEADERBOARDID::Total);
    // The season closes while the popup for entering is open. The last tap has to notice that on
    // the client, for a message from the server would fail the test.
    Skip(ExtensionMethod::GetRemainTime(season.CloseTime));
    Taps({"OnClickEnter"});
    EXPECT_EQ(ServerMessage(), std::nullopt);
    ExpectToast("str_ui_ranked_season_over");
    EXPECT_TRUE(InSight("UITotal"));
    EXPECT_FALSE(InSight("UIPopupEnterCombat"));
    EXPECT_TRUE(Seen("endObj"));
}

TEST_F(RankedScreensTest, ASeasonEndsAndTheNextOneBeginsOnTheOpenScreen) {
    BeginRaid();
    // Put in before the change of season to see that rewards not yet collected outlast it.
    State().RewardInfo.AddRewardData(RewardType::totalcontent, "prize");
    ASSERT_NO_FATAL_FAILURE(OpenContent(RankTab, 2, "UITotal"));
    // A copy, because NextOpenTime is needed after the season has changed, when the state may hold
    // the setting of another one.
    const LeaderboardSetting season = *State().Leaderboards.GetSetting(LEADERBOARDID::Total);
    Skip(ExtensionMethod::GetRemainTime(season.CloseTime));
    // Nothing is tapped here: the open screen has to find the end of the season by itself.
    ASSERT_TRUE(WaitFor([] { return Seen("endObj"); }, 4000));
    Rest();
    EXPECT_TRUE(InSight("UIPopupTotalResult")) << "the raid that was still open has ended with its season";
    CloseResultPopup();
    EXPECT_FALSE(Seen("reEnterObj"));

    Skip(ExtensionMethod::GetRemainTime(season.NextOpenTime));
    ASSERT_TRUE(WaitFor([] { return Seen("maskObj"); }, 4000));
    Rest();
    EXPECT_EQ(TextOf(Screen("UITotal"), "rankTMP"), "-");
    EXPECT_TRUE(State().RewardInfo.IsReceivable(RewardType::totalcontent, "prize"));
    Taps({"enterObj", "uiCombatButton"});
    EXPECT_TRUE(InSight("UIPopupEnterCombat"));
}

TEST_F(RankedScreensTest, ARaidThatRunsOutBehindAnotherScreenIsOverOnTheWayBack) {
    BeginRaid();
    ASSERT_NO_FATAL_FAILURE(OpenContent(RankTab, 2, "UITotal"));
    Taps({"reEnterObj"});
    EXPECT_FALSE(Seen("Cost")) << "going on is free";
    // Two hours lie beyond the raid's time. Here the player comes back by Escape; in the second
    // half he presses the combat button instead. Both ways have to end on the raid's screen with
    // no raid open.
    Skip(TimeSpan::FromHours(2));
    PressKey(KeyCode::Escape);
    Rest();
    CloseResultPopup();
    EXPECT_FALSE(Seen("reEnterObj"));
    EXPECT_EQ(State().TotalInfo.Tid, "");

    BeginRaid();
    ASSERT_TRUE(GoToLobby());
    ASSERT_NO_FATAL_FAILURE(OpenContent(RankTab, 2, "UITotal"));
    CloseResultPopup();
    Taps({"reEnterObj"});
    Skip(TimeSpan::FromHours(2));
    Taps({"uiCombatButton"});
    EXPECT_TRUE(InSight("UITotal")) << "nor can it be fought any more";
    EXPECT_EQ(State().TotalInfo.Tid, "");
}

TEST_F(RankedScreensTest, ABeatenBossIsSweptBeforeHisPicture) {
    // A victory at level 2 is reported without a fight. Level 3 then stays closed to sweeping,
    // while level 1, which lies below the beaten one, can be swept.
    ASSERT_TRUE(Await(Session().RequestChallengeResult({.id = LEADERBOARDID::Challenge,
                                                        .tid = "challenge_boss_01_lv2",
                                                        .maxHp = 1000,
                                                        .resultType = ResultType::Victory,
                                                        .damage = 1000,
                                                        .team = {"CH_noa_01"},
                                                        .levels = {1}})));
    Screens().Show("UITotalInfo", {{UIOption::Tid, std::string("challenge_01_lv3")}});
    Rest();
    Taps({"sweepDimd"});
    ExpectToast("str_ui_if_clear_open_01");
    Screens().Show("UITotalInfo", {{UIOption::Tid, std::string("challenge_01_lv1")}});
    Rest();
    Taps({"sweepButton", "OnClickOk"});
    EXPECT_TRUE(InSight("UIResult"));
}

TEST_F(RankedScreensTest, TheRankingJumpsBetweenTiers) {
    ASSERT_NO_FATAL_FAILURE(OpenContent(RankTab, 2, "UITotal"));
    Taps({"OnClickRankInfo"});
    ASSERT_TRUE(Reaches("UITotalDetail"));
    // The name on the first line serves as the mark for the top of the ranking: Tier0 has to lead
    // away from it and Tier3 back to it.
    const std::string best = TextOf(Screen("UITotalDetail"), "nameTMP");
    EXPECT_FALSE(best.empty());

    // The second round goes to the rewards and back before it looks, so the jump has to outlast a
    // change of tabs.
    for (const bool looksAtRewards : {false, true}) {
        Taps({"Tier0"});
        if (looksAtRewards) Taps({"RewardsTab", "RankingTab"});
        EXPECT_NE(TextOf(Screen("UITotalDetail"), "nameTMP"), best);
        Taps({"Tier3"});
        EXPECT_EQ(TextOf(Screen("UITotalDetail"), "nameTMP"), best);
    }
}

TEST_F(RankedScreensTest, ALongRankingComesPageByPageAndAroundMyRank) {
    constexpr int Rankers = 64;
    peer->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
        // The server still answers each request, and only the body of a ranking is replaced. The
        // end is capped at place 63, so the last page comes out shorter than it was asked for,
        // which tells the list to stop.
        HttpReply reply = peer->Ask(request);
        if (request.path == "total/getranking")
            reply.body = RankingOf(request.Int("start"), std::min(request.Int("end"), Rankers - 1));
        answer(reply);
    };
    ASSERT_NO_FATAL_FAILURE(OpenContent(RankTab, 0, "UIChallenge"));
    Taps({"OnClickRankInfo"});
    const auto sees = [](const std::string& name) {
        return std::ranges::any_of(
            Seen("rankScroll")->GetAllInChildren<TotalRankCell>(false),
            [&](const auto* line) { return TextOf(line->GetObject(), "nameTMP") == name; });
    };

    // Pulls far more often than three pages need, so the count below also shows that pulling at
    // the end asks for nothing more.
    for (int pulls = 0; pulls < 40; ++pulls) {
        Drag({1200, 200}, {1200, 800});
        Rest();
    }
    EXPECT_TRUE(sees("Ranker 64"));
    EXPECT_EQ(peer->CountOf("total/getranking"), 3) << "a page that isn't full is the last";

    // The made-up ranking doesn't contain the player, so his rank is written into the state. The
    // list stands at rank 64 now, and the button has to bring it back to 40.
    State().ChallengeInfo.RankData.emplace().Rank = 40;
    State().ChallengeInfo.RankData->Tier = "challenge_tier_03";
    Taps({"OnClickGoToMyRank"});
    EXPECT_TRUE(sees("Ranker 40"));
}

TEST_F(RankedScreensTest, ALineNamesTheHardestBossAndABrokenOneEndsTheList) {
    // The levels are listed as 1, 3, 2, so the hardest has to be found by comparing and not by
    // taking the last. The second entry has a bare 5 where a wrapped name belongs: of two ranks
    // one line is left, and the log gets an error that names configs.
    const auto reply = boost::json::parse(R"({"result": {
        "rankDatas": [{"rank": 1, "score": 9}, {"rank": 2, "score": 8}],
        "configs": [
            {"N": {"S": "Mina"}, "HT": {"L": [{"S": "CH_noa_01"}]}, "HLS": {"L": [{"N": "7"}]},
             "CI": {"M": {"challenge_boss_01_lv1": {}, "challenge_boss_01_lv3": {}, "challenge_boss_01_lv2": {}}}},
            {"N": 5}]}})");
    const auto lines = ReadBossRanking(LEADERBOARDID::Challenge, &reply);
    TestLog::ExpectError("configs");
    ASSERT_EQ(lines.size(), 1);
    EXPECT_EQ(lines[0]->Config.HighestTid, "challenge_boss_01_lv3");
    EXPECT_THAT(lines[0]->Config.UsedTeam, testing::ElementsAre(testing::ElementsAre("CH_noa_01")));
    EXPECT_THAT(lines[0]->Config.Levels, testing::ElementsAre(testing::ElementsAre(7)));
}

}  // namespace
