/*
 * Tests what the player's season records say on different days and how they cope with incomplete
 * server data. The tests set a leaderboard's dates, move the game's time with SetNowTime and then
 * ask again, because the answers depend on the day as well as on the loaded data. The last test
 * feeds the arena two sections in a row and looks at the combined result.
 */
#include "core/TimerManager.h"
#include "state/RecordTest.h"
#include "state/ranking/Leaderboards.h"
#include "state/ranking/PvpBattleData.h"
#include "state/ranking/PvpInfo.h"
#include "state/ranking/SeasonInfo.h"

using Consts::LEADERBOARDID;

namespace {

class SeasonRecordsTest : public RecordTest {};

TEST_F(SeasonRecordsTest, TheLastResultIsThatOfTheSeasonWhichHasEnded) {
    const auto day = [](int number) { return DateTime(2026, 6, number); };
    Leaderboards& boards = player.Leaderboards;
    // The third date of Trial is day 3 and that of PvP is day 6. On day 1 PvP is still the
    // expected answer of GetMinVerifyTime, so Trial has to be passed over.
    boards.SetSetting({LEADERBOARDID::Trial, day(1), day(2), day(3), day(9), 0});
    boards.SetSetting({LEADERBOARDID::PvP, day(1), day(5), day(6), day(7), 3});
    boards.SetPrevRankData(
        Wrapped(R"({"P": {"season2": {"R": 20, "T": "silver"}, "season3": {"R": 3, "T": "gold"}}})"));
    // A border belongs to what follows it: on day 5 entry is closed already, and on day 6 the
    // tally is over and season 3 gives the last result. On day 7, the fourth date, the answer is
    // season 2 again.
    const struct {
        int day;
        bool canEnter, isTallied;
        int lastRank;
    } cases[] = {{1, true, true, 20}, {5, false, true, 20}, {6, false, false, 3}, {7, false, false, 20}};
    for (const auto& expected : cases) {
        SCOPED_TRACE(expected.day);
        player.SetNowTime(day(expected.day));
        EXPECT_EQ(boards.IsCanEnter(LEADERBOARDID::PvP), expected.canEnter);
        EXPECT_EQ(boards.GetMinVerifyTime(), expected.isTallied ? boards.GetSetting("PvP") : nullptr);
        EXPECT_EQ(boards.GetLastSeasonRankData(LEADERBOARDID::PvP)->Rank, expected.lastRank);
    }

    // The key x is no number and is dropped, while the entry for 2 survives. The empty
    // total_season is reported and leaves no record, but doesn't keep pvp_season from being read.
    player.SeasonInfo.SetInfo(
        Members(R"({"pvp_season": {"season": 3, "boss": {"2": "cup", "x": "y"}}, "total_season": {}})"));
    TestLog::ExpectError("seasoninfo.M.total_season.M");
    EXPECT_EQ(player.SeasonInfo.GetSeasonData(Consts::CONTENTS_TYPE_ID::pvp)->TrophyIds,
              (OrderedMap<int, std::string>{{2, "cup"}}));
    EXPECT_FALSE(player.SeasonInfo.GetSeasonInfo(LEADERBOARDID::Total));
}

TEST_F(SeasonRecordsTest, TheBadgeForRewardedFightsEndsWithTheSeason) {
    const std::string badge = "reddot_content_rank_reward_receivable";
    GiveRedDots({{"root"}, {badge, 1, -1, {"root"}}});
    dots.Renew(badge, 0);
    tables.Give<Define_Table>({{.tid = "qn_raid_reward_max_count", .opt_01_int = 3}});
    tables.Give<Content_Table>({{.tid = "challenge",
                                 .contents_type_id = Consts::CONTENTS_TYPE_ID::challenge,
                                 .contents_tab_type = Consts::CONTENTS_TAB_TYPE::rank}});
    const auto day = [](int number) { return DateTime(2026, 6, number); };
    player.Leaderboards.SetSetting({LEADERBOARDID::Challenge, day(1), day(5), day(6), day(8), 1});
    // No fight is recorded here, so the limit of 3 isn't used up and the date alone decides. Day 2
    // lies before the second date, day 6 after it and day 9 beyond the last one.
    for (const auto& [today, isLit] : {std::pair{2, true}, {6, false}, {9, false}}) {
        player.SetNowTime(day(today));
        player.SetActiveContentReddot();
        EXPECT_EQ(IsLit(badge), isLit) << today;
    }
}

TEST_F(SeasonRecordsTest, EveryOpponentHasARankAndAStateHoweverShortTheirListsAre) {
    const TimerManager& timers = Add<TimerManager>();
    PvpInfo& arena = player.PvpInfo;
    const std::string config =
        R"({"N": "Rival", "I": "", "F": "", "NT": "", "CN": "", "CP": 9, "T": [], "LS": [], "P": [], "C": []})";
    // There are two opponents but only one state, and the list of ranks added below is empty. Both
    // lists must be filled up to two entries, the missing state with 0.
    boost::json::value result = *Members(R"({"daily": 5, "battleList": {"C": [)" + config + "," + config +
                                         R"(], "S": [2], "RT": 700000000000000000}})");
    result.as_object()["rankDatas"] = boost::json::array();
    arena.SetPvpData(&result);
    // This section holds nothing but UR, so it also shows that the battle, the times and the timer
    // of the first one are kept.
    arena.SetPvpData(Members(R"({"UR": ["silver"]})"));

    ASSERT_TRUE(arena.IsInit && arena.BattleData);
    EXPECT_EQ(arena.BattleData->GetName(1), "Rival");
    EXPECT_THAT(arena.BattleData->States, testing::ElementsAre(2, 0));
    EXPECT_EQ(arena.BattleData->RankDatas.size(), 2u);
    EXPECT_EQ(arena.GetRankReward().Daily, DateTime(5));
    EXPECT_EQ(timers.GetTime(TimerKey::PvpBattleTimer), DateTime(700000000000000000));
    EXPECT_TRUE(arena.GetOffenceTeam().empty());
}

}  // namespace
