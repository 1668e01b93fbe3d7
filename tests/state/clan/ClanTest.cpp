/*
 * Checks clan and lent-hero rules that depend on time against a frozen clock, and how clan records
 * merge and are paged. Times are made with MinutesAgo, which counts back from the server's clock,
 * while the device is set eight hours behind UTC.
 */
#include "core/TimeHelpers.h"
#include "engine/base/Clock.h"
#include "net/RestApiManager.h"
#include "state/RecordTest.h"
#include "state/clan/ClanInfo.h"
#include "state/clan/HelperInfo.h"

namespace {

class ClanTest : public RecordTest {
protected:
    ClanTest() {
        Clock::FreezeUtc(DateTime(2026, 6, 3, 3));
        Clock::SetLocalOffset(TimeSpan::FromHours(-8));
        // In seconds: a master may be away for less than 120 minutes, and a name waits 60.
        tables.Give<Define_Table>({{.tid = "qn_clan_auto_commission", .opt_01_int = 7200},
                                   {.tid = "qn_clan_name_delay_time", .opt_01_int = 3600},
                                   {.tid = "qn_helper_default", .opt_02_int = 5}});
        Add<RestApiManager>().publicKey = "me";
        TestLog::TakeErrors("CDNObject");  // there is no content
    }
    static std::int64_t MinutesAgo(int minutes) {
        return (ExtensionMethod::ServerNow() - TimeSpan::FromMinutes(minutes)).Ticks();
    }

    ClanInfo& clans = player.ClanInfo;
};

// G ranks before P: a with G 1 goes before c with G 2 and 90 points. After 130 minutes a is no
// longer active, so b follows. When nobody is active, c, away for 200 minutes against 500 for the
// others, still takes over.
TEST_F(ClanTest, TheBestActiveMemberFollowsAMasterWhoStaysAway) {
    clans.SetMyClanData(Members(R"({"clandata": {"MPK": "old"}, "claninfos": [
        {"config": {"PK": "c", "G": 2, "P": 90}}, {"config": {"PK": "b", "G": 1, "P": 50}},
        {"config": {"PK": "a", "G": 1, "P": 80}}, {"config": {"PK": "old", "N": "Old", "G": 0}}]})"));
    const auto heirAfter = [&](OrderedMap<std::string, int> minutesAway) {
        // Members not named in minutesAway have been gone for 500 minutes.
        for (const auto& member : clans.MyClanData->Configs)
            member->LastLoginTime = MinutesAgo(minutesAway.Get(member->PublicKey, 500));
        return clans.NeedChangeMaster() ? player.GetChangeMasterTarget() : "";
    };
    EXPECT_EQ(heirAfter({{"old", 119}}), "");
    EXPECT_EQ(heirAfter({{"a", 100}, {"c", 1}}), "a");
    EXPECT_EQ(heirAfter({{"a", 130}, {"b", 100}, {"c", 1}}), "b");
    EXPECT_EQ(heirAfter({{"c", 200}}), "c");
    EXPECT_EQ(player.PrevMasterName, "Old");
}

TEST_F(ClanTest, TheNameWaitsByTheServersClock) {
    clans.MyClanData = std::make_shared<ClanData>();
    clans.MyClanData->NameChangeTime = DateTime(MinutesAgo(59));
    EXPECT_FALSE(player.EnableEditClanName());
    // The limit itself is enough: 3600 seconds after the change the name is free again.
    clans.MyClanData->NameChangeTime = DateTime(MinutesAgo(60));
    EXPECT_TRUE(player.EnableEditClanName());
}

// The second record names neither JL nor P, so the list and the 7 points stay.
TEST_F(ClanTest, LaterRecordsChangeOnlyWhatTheyName) {
    clans.UpdateUserClanInfo(Wrapped(R"({"CT": 2, "JL": ["x"], "config": {"ID": "", "P": 7}})"));
    clans.UpdateUserClanInfo(Wrapped(R"({"CT": 0, "config": {"ID": "x"}})"));
    const UserClan& own = *clans.UserClanData;
    EXPECT_EQ(std::tuple(own.ClanState, own.JoinList.size(), own.ClanConfig->Point),
              std::tuple(ClanState::Kick, 1u, 7));
    EXPECT_TRUE(clans.IsJoinClan());
}

TEST_F(ClanTest, APageNeverRepeatsTheOneBefore) {
    // The 8 given twice counts once, which leaves eight clans: a page of six and one of two.
    for (const char* id : {"1", "2", "3", "4", "5", "6", "7", "8", "8"})
        clans.SetClanDatas(
            std::make_shared<ClanData>(Members(fmt::format(R"({{"clandata": {{"ID": "{}"}}}})", id))));
    OrderedSet<std::string> seen;
    for (const std::size_t size : {6u, 2u}) {
        clans.SetClanList();
        EXPECT_EQ(clans.ShowClanList.size(), size);
        for (const auto& clan : clans.ShowClanList) EXPECT_TRUE(seen.Add(clan->Id));
    }
    clans.SetClanList();
    EXPECT_EQ(clans.ShowClanList.size(), 6u) << "after the last page they begin anew";
}

TEST_F(ClanTest, ALentHeroEarnsWhileNoReplyComes) {
    HelperInfo& helpers = player.HelperInfo;
    std::tie(helpers.HelperSetTerm, helpers.HelperRewardAmount) = std::pair(3600, 10);
    HelperData lent;
    std::tie(lent.ReceivedTime, lent.UsedCount) = std::pair(MinutesAgo(150), 3);
    // The player's time is set to the receipt, yet the 150 minutes count: two whole terms of 10
    // make 20, and three uses at 5 add 15. A term of 0 leaves just the 15.
    player.SetNowTime(DateTime(lent.ReceivedTime));
    EXPECT_EQ(helpers.GetRewardAmount(lent), 35);
    helpers.HelperSetTerm = 0;
    EXPECT_EQ(helpers.GetRewardAmount(lent), 15);
}

}  // namespace
