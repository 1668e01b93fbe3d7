/*
 * Sends boss fights of three leaderboards, the challenge, the trial and the raid, and checks
 * scores, ranks, rewards, sweeps and what a change of season does to them. Fight builds a report;
 * those of challenge and trial go through RequestChallengeResult, those of the raid through
 * RequestTotalResult, where several teams add up to one raid. The season tests move the clock
 * relative to the times in the leaderboard's setting and then sign in or ask for data again, so
 * that State() follows the server.
 */
#include "net/Replies.h"
#include "state/RedDotInfo.h"
#include "state/RedDotManager.h"
#include "state/ranking/BossInfo.h"
#include "state/ranking/Leaderboards.h"
#include "support/game/SignedInTest.h"

namespace {

using Consts::LEADERBOARDID;
using testing::HasSubstr;

class BossRequestsTest : public OverHttpTest {
protected:
    // The play time counts in tenths of a second, so 250 is 25 seconds. The boss has 1000 health,
    // so a damage of 1000 goes with a victory. There are as many levels as heroes, which also
    // holds for the empty team of a raid that is given up.
    static BossReport Fight(LEADERBOARDID id, const std::string& boss, ResultType result, int damage,
                            std::vector<std::string> team = {"CH_noa_01"}) {
        return {.id = id,
                .tid = boss,
                .maxHp = 1000,
                .playTime = 250,
                .resultType = result,
                .damage = damage,
                .team = team,
                .levels = std::vector(team.size(), 1)};
    }
    static RestRequest Raid(ResultType result, int damage, std::vector<std::string> team) {
        return Session().RequestTotalResult(
            Fight(LEADERBOARDID::Total, "total_boss_01", result, damage, std::move(team)));
    }
};

TEST_F(BossRequestsTest, AWonChallengeIsScoredRankedAndRewarded) {
    constexpr auto Id = LEADERBOARDID::Challenge;
    const std::string boss = "challenge_boss_01_lv1";
    ASSERT_TRUE(Await(Session().RequestTotalEnter({.id = Id, .tid = boss})));
    EXPECT_THAT(RefusalOf(Session().RequestTotalGetScoreReward(Id)), HasSubstr("No reward"));
    ASSERT_TRUE(Await(Session().RequestChallengeResult(Fight(Id, boss, ResultType::Victory, 1000))));

    const ChallengeInfo& challenge = State().GetChallengeInfo(Id);
    EXPECT_EQ(challenge.GetHighScore(boss), 1080);
    EXPECT_TRUE(challenge.IsTodayClear(boss));
    const int rank = challenge.RankData->Rank;
    // The range asked for below starts at rank - 2, which would be negative for the first place.
    EXPECT_GT(rank, 1);
    EXPECT_TRUE(challenge.NeedShowResult());
    ASSERT_TRUE(Await(Session().RequestTotalShowResult(Id)));
    EXPECT_FALSE(challenge.NeedShowResult());

    std::vector<int> scores;
    // Ranks count from 1 and the range from 0, so rank 12 asks for 10 to 12 and gets places 11, 12
    // and 13: the player between his neighbours. A tie may stand below him but not above.
    ASSERT_TRUE(Await(Session().RequestTotalGetRanking(Id, rank - 2, rank, [&](JToken reply) {
        for (const auto& rank : ItemsOf(At(reply, {"result", "rankDatas"})))
            scores.push_back(RankData(&rank).Score);
    })));
    EXPECT_THAT(scores, testing::ElementsAre(testing::Gt(1080), 1080, testing::Le(1080)));

    // There are keys only while a score reward waits to be taken.
    ASSERT_TRUE(State().GetTotalRewardKeys(State().GetRewardType(Id), Id));
    ASSERT_TRUE(Await(Session().RequestTotalGetScoreReward(Id)));
    EXPECT_FALSE(State().GetTotalRewardKeys(State().GetRewardType(Id), Id));
    EXPECT_THAT(RefusalOf(Session().RequestTotalGetRankReward(Id)), HasSubstr("No reward"));
    ExpectSameAfterSignIn();
}

TEST_F(BossRequestsTest, AQuickWinOverTheHardestBossTakesTheFirstPlace) {
    const auto rankAfter = [this](LEADERBOARDID id, const std::string& boss, int tenths,
                                  const std::string& hero) {
        BossReport report = Fight(id, boss, ResultType::Victory, 1000, {hero});
        report.playTime = tenths;
        const bool isRaid = id == LEADERBOARDID::Total;
        EXPECT_TRUE(
            Await(isRaid ? Session().RequestTotalResult(report) : Session().RequestChallengeResult(report)));
        return isRaid ? State().TotalInfo.RankData->Rank : State().GetChallengeInfo(id).RankData->Rank;
    };
    // The three boards must give the same places for the same times: 150, 55 and 39 seconds take
    // places 9, 3 and 1. The order matters, as each run has to beat the one before.
    for (const auto& [id, boss] : {std::pair(LEADERBOARDID::Total, "total_boss_02"),
                                   {LEADERBOARDID::Challenge, "challenge_boss_01_lv3"},
                                   {LEADERBOARDID::Trial, "trial_boss_01_lv3"}}) {
        EXPECT_EQ(rankAfter(id, boss, 1500, "CH_noa_01"), 9) << boss;
        EXPECT_EQ(rankAfter(id, boss, 550, "CH_shion_01"), 3) << boss;
        EXPECT_EQ(rankAfter(id, boss, 390, "CH_divu_01"), 1) << boss;
    }
}

TEST_F(BossRequestsTest, TheTrialKeepsItsOwnRecordAndItsRewardsComeBackWithTheDay) {
    constexpr auto Id = LEADERBOARDID::Trial;
    const std::string boss = "trial_boss_01_lv1";
    const auto sweep = [&](int runs) { return Session().RequestTotalSweep(Id, boss, runs, {}, {}); };
    Win({"stage_main_01_05"});
    EXPECT_THAT(RefusalOf(sweep(1)), HasSubstr("swept"));
    ASSERT_TRUE(Await(Session().RequestChallengeResult(Fight(Id, boss, ResultType::Victory, 1000))));
    ASSERT_TRUE(Await(sweep(2)));
    EXPECT_FALSE(State().EnableGetRankReward(Id));
    EXPECT_EQ(State().GetChallengeInfo(LEADERBOARDID::Challenge).TotalScore, 0);
    // The win and the two swept runs have used up the day. The first refusal had another reason:
    // the boss was still unbeaten.
    EXPECT_THAT(RefusalOf(sweep(1)), HasSubstr("today"));
    const auto badges = [] {
        const auto& dots = RedDotManager::Instance()->RedDotDic["reddot_content_rank_reward_receivable"];
        return std::ranges::count_if(dots, [](const auto& dot) { return dot.second->Value > 0; });
    };
    // The dots are brought up to date by hand here; after the ticket refresh below they follow
    // without this call.
    State().SetActiveContentReddot();
    EXPECT_EQ(badges(), 1) << "the challenge still pays";

    Skip(TimeSpan::FromDays(1));
    ASSERT_TRUE(Await(Session().RequestUserRefreshTicket()));
    EXPECT_TRUE(State().EnableGetRankReward(Id));
    EXPECT_EQ(badges(), 2);
}

TEST_F(BossRequestsTest, ALaterSeasonBeginsAnewAndMailsWhatWasNotTaken) {
    constexpr auto Id = LEADERBOARDID::Challenge;
    const auto win = [&] {
        return Session().RequestChallengeResult(
            Fight(Id, "challenge_boss_01_lv1", ResultType::Victory, 1000));
    };
    // A copy, because the setting in State() moves on to later seasons while the test still needs
    // the times and version of the first.
    const LeaderboardSetting first = *State().Leaderboards.GetSetting(Id);
    const auto rewardMails = [&] {
        std::size_t count = 0;
        // Counts in the server's own record of the player, not in State().
        Edit([&](server::Player& player) {
            count = player.Section("postinfo")["PL"]["post_season"].Keys().size();
        });
        return count;
    };
    const std::size_t mails = rewardMails();
    ASSERT_TRUE(Await(win()));
    ASSERT_TRUE(Await(Session().RequestTotalGetScoreReward(Id)));
    ASSERT_TRUE(Await(Raid(ResultType::Defeat, 300, {"CH_noa_01"})));

    Skip(first.CloseTime - State().NowTime() + TimeSpan::FromMinutes(1));
    SignInAgain();
    EXPECT_THAT(RefusalOf(win()), HasSubstr("not open"));

    // The clock stands a minute past the close. One whole season further is a minute past the next
    // close, and the extra day reaches into the season after that, hence version + 2.
    Skip(first.NextOpenTime - first.OpenTime + TimeSpan::FromDays(1));
    SignInAgain();
    EXPECT_EQ(State().Leaderboards.GetSetting(Id)->Version, first.Version + 2);
    EXPECT_TRUE(State().Leaderboards.IsCanEnter(Id));
    EXPECT_EQ(State().GetChallengeInfo(Id).TotalScore, 0);
    EXPECT_EQ(State().GetChallengeInfo(Id).HighScore, 0);
    EXPECT_THAT(State().TotalInfo.UsedTeam, testing::IsEmpty());
    // The score reward was already taken, so it adds no letter.
    EXPECT_EQ(rewardMails(), mails + 2) << "for the rank, and for that of the raid that was still open";
    ASSERT_TRUE(Await(Session().RequestLeaderboardUpdate({Id})));
    EXPECT_TRUE(State().Leaderboards.IsExistSeasonRankData(Id, first.Version));
    // The player didn't fight in the season between, so he has no rank there.
    EXPECT_FALSE(State().Leaderboards.IsExistSeasonRankData(Id, first.Version + 1));
    ASSERT_TRUE(Await(win()));
    EXPECT_TRUE(Await(Session().RequestTotalGetScoreReward(Id)));
    ExpectSameAfterSignIn();
}

TEST_F(BossRequestsTest, WhoHasBeatenTheHarderBossSweepsTheEasierOne) {
    constexpr auto Id = LEADERBOARDID::Challenge;
    ASSERT_TRUE(Await(
        Session().RequestChallengeResult(Fight(Id, "challenge_boss_01_lv2", ResultType::Victory, 1000))));
    EXPECT_TRUE(State().ChallengeInfo.IsClear(Id, "challenge_boss_01_lv1"));
    EXPECT_TRUE(Await(Session().RequestTotalSweep(Id, "challenge_boss_01_lv1", 1, {}, {})));
    EXPECT_THAT(RefusalOf(Session().RequestTotalSweep(Id, "challenge_boss_01_lv3", 1, {}, {})),
                HasSubstr("swept"));
}

TEST_F(BossRequestsTest, AFightThatWasBegunInTimeCountsAndAnOpenRaidEndsWithItsSeason) {
    constexpr auto Id = LEADERBOARDID::Trial;
    const std::string boss = "trial_boss_01_lv1";
    const auto win = [&] {
        return Session().RequestChallengeResult(Fight(Id, boss, ResultType::Victory, 1000));
    };
    const LeaderboardSetting season = *State().Leaderboards.GetSetting(Id);
    Skip(season.CloseTime - State().NowTime() - TimeSpan::FromMinutes(2));
    ASSERT_TRUE(Await(Session().RequestTotalEnter({.id = Id, .tid = boss})));
    ASSERT_TRUE(Await(Raid(ResultType::Defeat, 300, {"CH_noa_01"})));

    // From two minutes before the close to one minute after it. The entry made in time lets one
    // win through and is then used up.
    Skip(TimeSpan::FromMinutes(3));
    ASSERT_TRUE(Await(win()));
    EXPECT_GT(State().TrialInfo.TotalScore, 0);
    EXPECT_THAT(RefusalOf(win()), HasSubstr("not open")) << "each entry is one fight";
    ASSERT_TRUE(Await(Raid(ResultType::Defeat, 200, {"CH_shion_01"}))) << "the second team was fighting";

    ASSERT_TRUE(Await(Session().RequestTotalGetData(LEADERBOARDID::Total)));
    // The raid ends along with its season, and the damage of its two teams, 300 + 200, stays as
    // the score of 500.
    EXPECT_EQ(State().TotalInfo.Tid, "");
    EXPECT_EQ(State().TotalInfo.TotalScore, 500);

    // The clock was a minute past the close, so this lands a minute past VerifyTime. The skip
    // after it leads beyond NextOpenTime.
    Skip(season.VerifyTime - season.CloseTime);
    ASSERT_TRUE(Await(Session().RequestLeaderboardUpdate({Id})));
    EXPECT_TRUE(State().Leaderboards.IsExistSeasonRankData(Id, season.Version)) << "for the medal";

    Skip(season.NextOpenTime - season.CloseTime);
    ASSERT_TRUE(Await(Session().RequestTotalGetData(Id)));
    EXPECT_EQ(State().TrialInfo.TotalScore, 0);
    EXPECT_FALSE(State().TrialInfo.IsClear(Id, boss)) << "nobody can sweep a boss of the last season";
}

TEST_F(BossRequestsTest, ATeamThatFightsOnIntoTheNextSeasonNeedsNoOtherTicket) {
    constexpr auto Id = LEADERBOARDID::Total;
    const auto enter = [] { return Session().RequestTotalEnter({.id = Id, .tid = "total_boss_01"}); };
    ASSERT_TRUE(Await(enter()));
    ASSERT_TRUE(Await(Raid(ResultType::Defeat, 300, {"CH_noa_01"})));
    // Goes to the very moment when the next season opens, with the raid still unfinished. The
    // tickets are counted only from here, so the entry in the old season plays no part.
    Skip(State().Leaderboards.GetSetting(Id)->NextOpenTime - State().NowTime());
    const int tickets = State().GetAmount("i_boss_ticket");
    ASSERT_TRUE(Await(Raid(ResultType::Defeat, 200, {"CH_shion_01"})));
    // Only the second team's damage is left: the 300 of the first belongs to the old season.
    EXPECT_EQ(State().TotalInfo.Damage, 200);
    EXPECT_EQ(State().GetAmount("i_boss_ticket"), tickets);

    // From one opening to the next, so exactly one season on. The setting is read anew because it
    // now describes the season that has just begun.
    Skip(State().Leaderboards.GetSetting(Id)->NextOpenTime - State().Leaderboards.GetSetting(Id)->OpenTime);
    ASSERT_TRUE(Await(enter()));
    ASSERT_TRUE(Await(Raid(ResultType::Defeat, 300, {"CH_noa_01"})));
    EXPECT_EQ(State().GetAmount("i_boss_ticket"), tickets - 1) << "this raid was begun anew";
}

TEST_F(BossRequestsTest, ARaidAddsUpItsTeamsUntilItIsGivenUp) {
    const int tickets = State().GetAmount("i_boss_ticket");
    ASSERT_TRUE(Await(Raid(ResultType::Defeat, 300, {"CH_noa_01"})));
    EXPECT_THAT(RefusalOf(Raid(ResultType::Defeat, 300, {"CH_noa_01"})), HasSubstr("only once"));
    // TimeOut adds to the raid just as Defeat does: 300 + 200 = 500, which must outlast the new
    // sign-in.
    ASSERT_TRUE(Await(Raid(ResultType::TimeOut, 200, {"CH_shion_01"})));
    SignInAgain();
    EXPECT_EQ(State().TotalInfo.Damage, 500);
    EXPECT_EQ(State().TotalInfo.UsedTeam.size(), 2u);
    EXPECT_FALSE(State().TotalInfo.IsExpired());

    // Giving up ends the raid and needs no team. The 500 sent along isn't added to the 500 already
    // reached, or the score would be 1000.
    ASSERT_TRUE(Await(Raid(ResultType::GiveUp, 500, {})));
    EXPECT_EQ(State().TotalInfo.Tid, "");
    EXPECT_THAT(State().TotalInfo.UsedTeam, testing::IsEmpty());
    EXPECT_EQ(State().TotalInfo.Score, 500);
    EXPECT_EQ(State().GetAmount("i_boss_ticket"), tickets - 1) << "one for the whole raid";
}

}  // namespace
