/*
 * Plays stages, dungeons, events and guides through the client's requests and checks the price,
 * the rewards, the limits and the refusals that the server applies. Tests read the amounts first,
 * send requests with Await or RefusalOf, and compare the differences, so they don't depend on what
 * a new account starts with. Many end with ExpectSameAfterSignIn, which holds the state the client
 * has built from the replies against the one it gets from a new sign-in. The last test looks at
 * the fields of the sent request instead.
 */
#include "net/Replies.h"
#include "state/account/AccountInfo.h"
#include "state/helpers/RewardHelpers.h"
#include "state/heroes/CharacterInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/progress/DungeonInfo.h"
#include "state/progress/EventStoryInfo.h"
#include "state/progress/GuideInfo.h"
#include "state/progress/LiberationInfo.h"
#include "state/progress/RewardInfo.h"
#include "state/progress/StageInfo.h"
#include "state/ranking/RankData.h"
#include "state/ranking/RankerConfigs.h"
#include "support/game/SignedInTest.h"
#include "ui/cells/ItemCellData.h"

namespace {

using Consts::CONTENTS_TYPE_ID;
using Consts::LEVEL_DIFFICULTY;
using testing::ElementsAre;

// In playing order: clearing the first four changes only the stages, while the last one also opens
// the area that the liberation test needs.
const std::vector<std::string> FirstChapter = {"stage_main_01_01", "stage_main_01_02", "stage_main_01_03",
                                               "stage_main_01_04", "stage_main_01_05"};

using StageRequestsTest = OverHttpTest;

TEST_F(StageRequestsTest, AClearIsPaidForAndRewardedAndItsFirstRewardComesOnce) {
    Give({{"i_cook_bibimbap_01", 1}});
    // Read after Give, so that what is handed out for the test doesn't count as a reward.
    const int points = State().GetAmount("i_action_point"), gold = State().GetAmount("i_gold");
    const auto play = [&](std::array<int, 3> stars) {
        int firstRewards = 0;
        // Only the entry names the heroes; the report of the clear holds none, so the server has
        // to remember the team until then. One hero is named twice here. The entry isn't awaited,
        // as the clear is sent after it anyway.
        Session().RequestStageEnter("stage_main_01_01", {"CH_noa_01", "CH_canna_01", "CH_noa_01"});
        EXPECT_TRUE(Await(Session().RequestStageClear(
            {ResultType::Victory, stars, 1, "stage_main_01_01"}, [&](JToken reply) {
                for (const auto& cell : Utils::ToRewardCellDatas(At(reply, {"result", "reward"})))
                    firstRewards += cell->IsFirst;
            })));
        return firstRewards;
    };

    ASSERT_TRUE(Await(Session().SetFood("stage_main", "i_cook_bibimbap_01")));
    EXPECT_EQ(play({1, 0, 1}), 3);
    EXPECT_EQ(State().GetAmount("i_action_point"), points - 6);
    EXPECT_EQ(State().GetAmount("i_gold"), gold + 300);
    // The dish chosen for the stage is eaten by this one play.
    EXPECT_EQ(State().GetAmount("i_cook_bibimbap_01"), 0);
    EXPECT_TRUE(State().CharacterInfo.HasSarn("CH_canna_01"));
    EXPECT_EQ(State().CharacterInfo.GetSarn("CH_noa_01")->Exp, 60);

    // A second clear with other stars still pays, but none of its cells is a first reward.
    EXPECT_EQ(play({1, 1, 0}), 0);
    // The first three numbers are stars, the fourth counts clears. Stars add up over plays: 1,0,1
    // and then 1,1,0 give 1,1,1, although no single play reached all three.
    EXPECT_THAT(*State().StageInfo.ClearStage.Find("stage_main_01_01"), ElementsAre(1, 1, 1, 2));
    EXPECT_EQ(State().AccountInfo.Level, 2);
    EXPECT_EQ(QuestCount("feat_account"), 2);

    // The first stage gives the account as much experience as the heroes, others don't.
    const SarnInfo& noa = *State().CharacterInfo.GetSarn("CH_noa_01");
    // These two are copies of the values so far, while noa refers to the hero in the state and
    // shows what later replies change.
    const auto ofAccount = State().AccountInfo.CumulativeExp, ofNoa = noa.CumulativeExp;
    ASSERT_TRUE(Await(Session().RequestStageEnter("stage_main_01_02", {"CH_noa_01"})));
    Win({"stage_main_01_02"});
    // In this stage the two amounts differ, 75 for the account and 160 for the hero, so mixing
    // them up would be noticed.
    EXPECT_EQ(State().AccountInfo.CumulativeExp, ofAccount + 75);
    EXPECT_EQ(noa.CumulativeExp, ofNoa + 160);
    ExpectSameAfterSignIn();
}

// Bosses have their limits, and a prologue or a dungeon is won in another way.
TEST_F(StageRequestsTest, EachContentIsClearedByItsOwnRequest) {
    // Only the fact of the refusal counts here, not its text. The second loop tries the other
    // direction, with stages that the dungeon request must not accept.
    for (const char* tid : {"challenge_01_lv1", "instance_total", "instance_prologue_01", "con_gold_01_lv1"})
        RefusalOf(Session().RequestStageClear({ResultType::Victory, {1, 1, 1}, 1, tid}));
    for (const char* tid : {"trial_01_lv1", "stage_main_01_01", "event_moon_01"})
        RefusalOf(Session().RequestDungeonClear({ResultType::Victory, tid}, nullptr));
}

TEST_F(StageRequestsTest, ASweepNeedsAClearAndItsWholePrice) {
    const auto sweep = [](int runs, RestApiManager::OnReply done = {}) {
        return Session().RequestStageClear({ResultType::Sweep, {}, runs, "stage_main_01_01"}, done);
    };
    // Refused because the stage has not been won yet; the same call shape is accepted once it has
    // been.
    RefusalOf(sweep(1));
    Win({"stage_main_01_01"});
    const int gold = State().GetAmount("i_gold");
    // At the 6 action points of a clear, 500 runs would cost 3000, which the account doesn't have.
    // Zero and negative counts must not pass as free or even bring points back.
    for (const int runs : {500, 0, -1}) RefusalOf(sweep(runs));

    std::size_t lists = 0;
    // Each run has its own list of rewards in the reply, so 3 runs give 3 lists and 3 times 300
    // gold.
    ASSERT_TRUE(Await(sweep(3, [&](JToken reply) { lists = Utils::ToSweepRewardCellDatas(reply).size(); })));
    EXPECT_EQ(lists, 3u);
    EXPECT_EQ(State().GetAmount("i_gold"), gold + 900);
    ExpectSameAfterSignIn();
}

TEST_F(StageRequestsTest, StarsBringEachRewardOfTheChapterOnce) {
    Win({"stage_main_01_01", "stage_main_01_02"});
    const int cash = State().GetAmount("i_cash");
    ASSERT_TRUE(Await(Session().RequestChapterReward(1, LEVEL_DIFFICULTY::normal, 0)));
    // Asks for the step just taken, the next one, a negative one and one far up. The cash is
    // compared after all of them, so it may have risen by 50 just once.
    for (const int step : {0, 1, -1, 7})
        RefusalOf(Session().RequestChapterReward(1, LEVEL_DIFFICULTY::normal, step));
    EXPECT_EQ(State().GetAmount("i_cash"), cash + 50);
    EXPECT_EQ(State().StageInfo.GetRewardState(1, LEVEL_DIFFICULTY::normal, 0),
              Consts::RewardState::Received);
    ExpectSameAfterSignIn();
}

TEST_F(StageRequestsTest, TheLastStageOpensAnAreaThatQuestsSetFree) {
    // The area isn't open before the chapter is won, so gold can't be donated to it yet.
    RefusalOf(Session().RequestUserLiberationDonation("liberation_01_02", 10000, "Donation", "i_gold"));
    Win(FirstChapter);
    Give({{"i_action_point", 600}});
    // Winning the chapter opens the area but fulfils nothing in it: neither its own reward nor
    // that of a quest can be taken now.
    RefusalOf(Session().RequestUserLiberationGetReward("liberation_01"));
    RefusalOf(Session().RequestUserLiberationQuestGetReward("liberation_01_03"));

    // Sixty runs at 6 points need 360 of the 600 points given. At 300 gold a run they bring 18000,
    // enough for the donation of 10000, and they count for the quest liberation_01_03, which asks
    // for clears of this stage.
    ASSERT_TRUE(Await(Session().RequestStageClear({ResultType::Sweep, {}, 60, "stage_main_01_01"})));
    ASSERT_TRUE(
        Await(Session().RequestUserLiberationDonation("liberation_01_02", 10000, "Donation", "i_gold")));
    for (const char* quest : {"liberation_01_01", "liberation_01_02", "liberation_01_03", "liberation_01_04"})
        ASSERT_TRUE(Await(Session().RequestUserLiberationQuestGetReward(quest))) << quest;
    // Possible only after the rewards of all four quests have been taken, and only once.
    ASSERT_TRUE(Await(Session().RequestUserLiberationGetReward("liberation_01")));
    RefusalOf(Session().RequestUserLiberationGetReward("liberation_01"));
    EXPECT_TRUE(State().LiberationInfo.IsReward("liberation_01"));
    EXPECT_EQ(State().GetAmount("i_edge_totem"), 1);
    ExpectSameAfterSignIn();
}

TEST_F(StageRequestsTest, DungeonsTakeTicketsThatComeBackTheNextDay) {
    const auto clear = [](ResultType result, int runs) {
        return Session().RequestDungeonClear(
            {.resultType = result, .stageTid = "con_gold_01_lv1", .clearCount = runs}, nullptr);
    };
    const int daily = State().GetAmount("i_resource_ticket");
    ASSERT_TRUE(Await(clear(ResultType::Victory, 1)));
    // One ticket went to the victory and the sweep takes all the others, 1 + (daily - 1) = daily,
    // so the next attempt finds none left.
    ASSERT_TRUE(Await(clear(ResultType::Sweep, daily - 1)));
    RefusalOf(clear(ResultType::Victory, 1));
    EXPECT_TRUE(State().DungeonInfo.IsClear(CONTENTS_TYPE_ID::gold, "con_gold_01_lv1"));
    ExpectSameAfterSignIn();

    Skip(TimeSpan::FromDays(1));
    // The new amount comes with a sign-in on the next day. It is the daily number again, not added
    // to anything.
    SignInAgain();
    EXPECT_EQ(State().GetAmount("i_resource_ticket"), daily);
}

TEST_F(StageRequestsTest, TheEndlessRoadRanksThePlayerAmongOthers) {
    // The name given here differs from the account's name on purpose, so that the check below can
    // tell which of them the ranking shows.
    const InfinityConfig config{.Name = "Me", .Team = {"CH_noa_01"}, .Levels = {1}};
    ASSERT_TRUE(Await(Session().RequestDungeonClear({ResultType::Victory, "con_road_001"}, &config)));
    EXPECT_EQ(State().DungeonInfo.Infinity.Config->Team, config.Team);

    RankData mine;
    std::vector<std::string> names;
    ASSERT_TRUE(Await(Session().RequestInfinityGetRanking(0, 99, [&](JToken reply) {
        mine = RankData(At(reply, {"result", "myRankData"}));
        for (const auto& entry : ItemsOf(At(reply, {"result", "configs"})))
            names.push_back(InfinityConfig::From(At(&entry, {"M"})).Name);
    })));
    EXPECT_EQ(mine.Score, 1);
    ASSERT_GT(names.size(), 1u);
    // Ranks begin at 1 and the list was asked for from 0, so the entry of rank r is at index r -
    // 1.
    EXPECT_EQ(names.at(mine.Rank - 1), State().AccountInfo.Name) << "as he is called now";

    // Sets the floor directly on the server, as playing a thousand of them would take too long.
    // The ranking has to be worked out anew from it.
    Edit([](server::Player& player) { player.Private("road").Set("floor", 1000); });
    ASSERT_TRUE(Await(Session().RequestInfinityGetRanking(
        0, 99, [&](JToken reply) { mine = RankData(At(reply, {"result", "myRankData"})); })));
    EXPECT_EQ(mine.Rank, 1);
}

TEST_F(StageRequestsTest, BonusHeroesRaiseWhatAnEventStageGivesWhileTheEventRuns) {
    // This report carries its team itself, so no entry request has to come before it.
    const EventStoryReport report{ResultType::Victory,
                                  {1, 1, 0},
                                  1,
                                  "event_moon_01",
                                  "event_moon_story_main",
                                  {"CH_shion_01", "CH_noa_01", "CH_dedoze_01"}};
    const int gold = State().GetAmount("i_gold");
    ASSERT_TRUE(Await(Session().RequestEventStoryClear(report)));
    // The bonus of 30 percent is reckoned in whole numbers: 450 * 30 / 100 = 135, which makes 585
    // in all.
    EXPECT_EQ(State().GetAmount("i_gold"), gold + 450 + 450 * 30 / 100);
    EXPECT_EQ(State().EventStoryInfo.GetStarAchievedCount(201, LEVEL_DIFFICULTY::normal), 2);
    ExpectSameAfterSignIn();

    // Skip takes a span, so the distance from now to a day after the event's end is passed.
    Skip(DateTime(2100, 1, 2) - Clock::UtcNow());
    EXPECT_EQ(RefusalOf(Session().RequestEventStoryClear(report)), "This event is not running.");
}

TEST_F(StageRequestsTest, AGuideRewardsOnce) {
    ASSERT_TRUE(Await(Session().RequestGuideClear("guide_CH_noa_01")));
    RefusalOf(Session().RequestGuideClear("guide_CH_noa_01"));
    EXPECT_TRUE(State().GuideInfo.IsClear("guide_CH_noa_01"));
    EXPECT_EQ(State().GetAmount("i_piece_CH_noa_01"), 10);
    // The reward info knows the guide by its hero alone, without the prefix that the request
    // needs.
    EXPECT_FALSE(State().RewardInfo.IsReceivable(RewardType::guide, "CH_noa_01"));
    ExpectSameAfterSignIn();
}

using StageBodyTest = SignedInTest;

TEST_F(StageBodyTest, AClearNamesItsQuestsAndWhatItOpens) {
    Win({FirstChapter.front()});
    // Looks up the latest request at each call, so every check sees the clear sent just before it.
    const auto body = [&] { return peer->Last("userdata/stageclear"); };
    EXPECT_EQ(body().Text("openArea"), "0");
    EXPECT_THAT(
        body().Text("questdata"),
        testing::AllOf(testing::StartsWith(R"({"quests":[{"tid":)"), testing::HasSubstr("quest_daily_02"),
                       testing::HasSubstr("quest_week_01"), testing::HasSubstr("feat_stage"),
                       testing::EndsWith(R"("NaviQuestTid":null})")));

    Win({FirstChapter.back()});
    EXPECT_EQ(body().Text("openArea"), "1");
    // The clear that opens the area can't count for its quests yet, so the field is left out. The
    // next clear of the first stage is the one that names a quest.
    EXPECT_FALSE(body().Has("liberationQuestTids"));
    Win({FirstChapter.front()});
    EXPECT_EQ(body().Text("liberationQuestTids"), R"(["liberation_01_03"])");

    // A report without a stage is still sent, and fields that have no value are missing from it
    // rather than empty.
    RefusalOf(Session().RequestStageClear({ResultType::Victory}));
    EXPECT_FALSE(body().Has("questdata") || body().Has("selectStage"));
}

}  // namespace
