/*
 * Tests when a boss counts as cleared, when a raid has run out and when ranking rewards wait to be
 * claimed. The fixture freezes the clock and gives three difficulties, and each test then loads
 * server sections with InitData and asks the records about them. Times in those sections come from
 * InMinutes, which counts from the frozen clock, so borders can be tested to the minute.
 */
#include "engine/base/Clock.h"
#include "state/RecordTest.h"
#include "state/progress/RewardInfo.h"
#include "state/ranking/BossInfo.h"

namespace {

using Consts::LEADERBOARDID;
using Consts::LEVEL_DIFFICULTY;

class BossInfoTest : public RecordTest {
protected:
    BossInfoTest() {
        Clock::FreezeUtc(DateTime(2026, 6, 3, 3));
        // With this offset the local time is 19:00 on 2 June. Both clears of the first test would
        // then fall on the same local day, so a mix-up of local and server day shows.
        Clock::SetLocalOffset(TimeSpan::FromHours(-8));
        tables.Give<Challenge_Table>({{.tid = "easy"},
                                      {.tid = "hard", .level_difficulty = LEVEL_DIFFICULTY::hard},
                                      {.tid = "worst", .level_difficulty = LEVEL_DIFFICULTY::veryhard}});
    }
    static std::int64_t InMinutes(int minutes) {
        return (Clock::UtcNow() + TimeSpan::FromMinutes(minutes)).ToUnixMilliseconds();
    }
    ChallengeInfo& challenge = player.ChallengeInfo;
};

TEST_F(BossInfoTest, ClearsCountByDifficultyAndByTheServersDay) {
    player.DailyResetTime = DateTime(2026, 6, 4);  // twelve hours ahead
    // 720 minutes back is exactly one day before the reset and still belongs to today; 721 minutes
    // back is one minute too early.
    challenge.InitData(
        LEADERBOARDID::Challenge,
        Members(fmt::format(
            R"({{"T": "easy", "CI": {{"hard": {{"CT": {}, "HS": 7}}, "easy": {{"CT": {}, "HS": 5}}}}}})",
            InMinutes(-720), InMinutes(-721))),
        nullptr);
    EXPECT_TRUE(challenge.IsTodayClear("hard") && !challenge.IsTodayClear("easy"));
    EXPECT_TRUE(challenge.IsClear(LEADERBOARDID::Challenge, "easy"));
    EXPECT_FALSE(challenge.IsClear(LEADERBOARDID::Challenge, "worst"));

    bool hasEnded = false;
    challenge.GiveUp([&] { hasEnded = true; });
    EXPECT_TRUE(hasEnded && !challenge.IsExpired()) << "a challenge has no attempt that could run out";
}

TEST_F(BossInfoTest, ARaidRunsOutAndABrokenSectionChangesNothing) {
    TotalInfo& raid = player.TotalInfo;
    const auto runUntil = [&](int minutes) {
        raid.InitData(Members(fmt::format(R"({{"T": "boss", "UT": [], "D": 9, "CT": 0, "ET": {}}})",
                                          InMinutes(minutes))),
                      nullptr);
    };
    runUntil(-1);
    EXPECT_TRUE(raid.IsExpired());
    runUntil(1);
    EXPECT_FALSE(raid.IsExpired());
    // UT, CT and ET are absent, so the section is refused as a whole and the readable D isn't
    // taken over either.
    raid.InitData(Members(R"({"T": "other", "D": 1})"), nullptr);
    TestLog::ExpectError("totalinfo");
    EXPECT_EQ(std::pair(raid.Tid, raid.Damage), std::pair(std::string("boss"), 9));
}

TEST_F(BossInfoTest, RewardsWaitForTheTierAndTheScoresThatWereReached) {
    tables.Give<Challenge_Tier_Table>({{.tid = "top100", .ranking_point = 100},
                                       {.tid = "top10", .ranking_point = 10},
                                       {.tid = "first", .ranking_point = 1}});
    tables.Give<Challenge_Reward_Table>({{"100", 100}, {"200", 200}, {"300", 300}});
    const auto waiting = [&] {
        return std::pair(player.GetRankRewardKeys(RewardType::challenge, LEADERBOARDID::Challenge),
                         player.GetTotalRewardKeys(RewardType::challenge, LEADERBOARDID::Challenge));
    };
    EXPECT_EQ(waiting(), std::pair(false, false));
    challenge.InitData(LEADERBOARDID::Challenge, Members(R"({"TS": 250})"),
                       Plain(R"({"rank": 5, "score": 90})"));
    player.RewardInfo.AddRewardData(RewardType::challenge, "100");
    // Rank 5 reaches top100 and top10, and the 250 of TS reaches the keys 100 and 200. Key 100 is
    // claimed already, so it is 200 that waits. The score of 90 would reach no key.
    EXPECT_EQ(waiting(), std::pair(true, true));
    for (const char* key : {"top10", "200"}) player.RewardInfo.AddRewardData(RewardType::challenge, key);
    // top100 was never claimed and yet doesn't wait: the best tier reached, top10, is the one that
    // counts.
    EXPECT_EQ(waiting(), std::pair(false, false));
}

}  // namespace
