#include "net/Replies.h"
#include "state/account/AbilityInfo.h"
#include "state/account/AccountInfo.h"
#include "state/heroes/OrganizationInfo.h"
#include "state/heroes/SarnTeamData.h"
#include "state/ranking/Leaderboards.h"
#include "state/ranking/SeasonInfo.h"
#include "support/game/SignedInTest.h"

namespace {

using Consts::LEADERBOARDID;

class UserDataRequestsTest : public OverHttpTest {
protected:
    UserDataRequestsTest() { isNewcomer = true; }
};

TEST_F(UserDataRequestsTest, AnAccountWithoutALevelClimbsFromTheFirst) {
    for (const int level : {0, -1}) {
        Edit([&](server::Player& player) {
            player.Account().Set("L", level);
            player.AddAccountExp(1'000);
            EXPECT_GT(player.Account().Int("L"), 1);
        });
    }
}

TEST_F(UserDataRequestsTest, TheProfileTakesWhatIsFreeOrOwned) {
    Give({{"i_icon_canna", 1}});
    std::string answer;
    ASSERT_TRUE(Await(Session().SetUserName(
        "Marigold", [&](JToken reply) { answer = ExtensionMethod::PlainText(ResultOf(reply)); })));
    EXPECT_EQ(answer, "already exists");
    EXPECT_EQ(State().AccountInfo.Name, Session().publicKey);
    RefusalOf(Session().SetUserName("\xff\xfe"));
    RefusalOf(Session().EquipmentLine("i_edge_totem"));
    RefusalOf(Session().EquipmentLine("i_icon_canna"));

    Session().SetUserName("노아 & co=100%");
    Session().SetAbout("a+b \"c\"\nd");
    Session().EquipmentIcon("i_icon_canna");
    Session().RequestTutorialClear("tutorial_first_steps");
    ASSERT_TRUE(Await(Session().RequestUserDataSetNation("nation_081")));
    const AccountInfo& account = State().AccountInfo;
    EXPECT_EQ(account.Name, "노아 & co=100%");
    EXPECT_EQ(account.About, "a+b \"c\"\nd");
    EXPECT_EQ(account.IconTid(), "i_icon_canna");
    EXPECT_THAT(account.TutorialClearGroups, testing::ElementsAre("tutorial_first_steps"));
    ExpectSameAfterSignIn();
}

TEST_F(UserDataRequestsTest, HeroesOfAnOlderAccountGetTheirIcons) {
    Edit([](server::Player& player) { player.Section("inventoryinfo").Erase("onlyone"); });
    EXPECT_EQ(State().GetAmount("i_icon_shion"), 1);
    EXPECT_EQ(State().GetAmount("i_icon_canna"), 0);
    ASSERT_TRUE(Await(Session().EquipmentIcon("i_icon_shion")));
}

TEST_F(UserDataRequestsTest, WhatNoScreenWouldSendIsRefused) {
    const std::string endless(2'000'000, 'x');
    const auto saveTeam = [](const std::string& name, const std::string& hero) {
        return Session().SetOrganization(OrderedMap<std::string, RestApiManager::Tids>{{name, {hero}}});
    };
    const int jade = State().GetAmount("i_cash");
    for (const auto& forged : std::vector<std::function<RestRequest()>>{
             [] { return Session().RequestStoreUseStore("goods_subscribe_01", 999, "store"); },
             [] { return Session().RequestStageClear({ResultType::Victory, {}, 1, "story_main_02_02"}); },
             [&] { return Session().SetFood(endless, ""); }, [&] { return saveTeam(endless, "CH_noa_01"); },
             [&] { return saveTeam("Stage_1", endless); }})
        EXPECT_NE(RefusalOf(forged()), "");
    EXPECT_EQ(State().GetAmount("i_cash"), jade);
}

TEST_F(UserDataRequestsTest, TeamsAreKeptHoweverLongTheirFormIs) {
    OrderedMap<std::string, RestApiManager::Tids> teams;
    for (int i = 1; i <= 200; ++i) teams.Set("Stage_" + std::to_string(i), {"CH_vidovi_01", "", "CH_noa_01"});
    ASSERT_TRUE(Await(Session().SetOrganization(teams)));
    ASSERT_TRUE(Await(
        Session().SetOrganization(OrderedMap<std::string, NamedTeam>{{"Pvp_1", {"Mine", {"CH_noa_01"}}}})));
    SignInAgain();
    EXPECT_THAT(State().OrganizationInfo.GetTeam("Stage_200")->ExportTids(),
                testing::ElementsAre("CH_vidovi_01", "", "CH_noa_01"));
    EXPECT_EQ(State().OrganizationInfo.GetTeam("Pvp_1")->GetTid(0), "CH_noa_01");
}

TEST_F(UserDataRequestsTest, AbilitiesCostThePointsOfLevelsAndAResetGivesThemBack) {
    RefusalOf(Session().AbilityActive({"ability_red_01"}));
    Edit([](server::Player& player) { player.AddAccountExp(300); });
    RefusalOf(Session().AbilityActive({"ability_red_02"}));
    ASSERT_TRUE(Await(Session().AbilityActive({"ability_red_01", "ability_red_02"})));
    EXPECT_EQ(State().AbilityInfo.AbilityPoint, 0);
    ExpectSameAfterSignIn();

    ASSERT_TRUE(Await(Session().AbilityReset()));
    EXPECT_EQ(State().AbilityInfo.AbilityPoint, 2);
    EXPECT_FALSE(State().AbilityInfo.CanReset());
    ExpectSameAfterSignIn();
}

TEST_F(UserDataRequestsTest, TicketsGetDearerAndTakeFreeCashFirst) {
    Edit([](server::Player& player) {
        player.Pay("i_cash", player.Amount("i_cash") - 50);
        player.Grant("i_cash", 300);
    });
    ASSERT_TRUE(Await(Session().RequestUserPurchaseTicket("buy_i_pvp_ticket", 3)));
    EXPECT_EQ(State().GetCurrency("i_free_cash"), 0);
    EXPECT_EQ(State().GetCurrency("i_cash"), 350 - 30 - 40 - 50);
    EXPECT_EQ(State().GetAmount("i_pvp_ticket"), 8);
    EXPECT_EQ(RefusalOf(Session().RequestUserPurchaseTicket("buy_i_pvp_ticket", 3)),
              "You can't buy so many today.");
    ExpectSameAfterSignIn();
}

TEST_F(UserDataRequestsTest, ActionPointsComeBackWithTimeUpToTheLimitOfTheLevel) {
    Edit([](server::Player& player) { player.Pay("i_action_point", player.Amount("i_action_point")); });
    Skip(TimeSpan::FromMinutes(17));
    world.NotifyPaused(true);
    world.NotifyPaused(false);
    Settle();
    EXPECT_EQ(State().GetAmount("i_action_point"), 3);
    Skip(TimeSpan::FromHours(9));
    ASSERT_TRUE(Await(Session().ActionPointAdd()));
    EXPECT_EQ(State().GetAmount("i_action_point"), 62);
}

TEST_F(UserDataRequestsTest, AnAdvertisementPaysOnlySoOftenADay) {
    ASSERT_TRUE(Await(Session().RequestAccountGetAdsReward("draw", 1, "ticket", "{}")));
    EXPECT_FALSE(State().AccountInfo.IsEnableAds("ad_gacha"));
    RefusalOf(Session().RequestAccountGetAdsReward("draw", 1, "ticket", "{}"));
    ExpectSameAfterSignIn();
}

TEST_F(UserDataRequestsTest, TheSeasonsOfTheTablesAreOpen) {
    ASSERT_TRUE(Await(Session().RequestLeaderboardUpdate({LEADERBOARDID::PvP, LEADERBOARDID::Trial})));
    EXPECT_TRUE(State().Leaderboards.IsCanEnter(LEADERBOARDID::Trial));
    const SeasonData& arena = *State().SeasonInfo.GetSeasonInfo(LEADERBOARDID::PvP);
    EXPECT_EQ(arena.Season, State().Leaderboards.GetSetting(LEADERBOARDID::PvP)->Version);
    EXPECT_EQ(arena.TrophyIds.Get(arena.Season), "trophy_pvp");
}

TEST_F(UserDataRequestsTest, WhatNoScreenAsksIsAcknowledgedAndChangesNothing) {
    RestApiManager& session = Session();
    // One after the other, as the client gives up at forty in one second.
    const std::function<RestRequest()> requests[] = {
        [&] { return session.ReCallSetResetTime(); },
        [&] { return session.RequestCustomRefreshTime(1); },
        [&] { return session.MonsterLevelUp("soul_MN_dongjasam_01"); },
        [&] { return session.UpdateQuesAdmin("quest_daily_02", 3); },
        [&] { return session.UpdateStageBSTest("stage_main_01_01", 1); },
        [&] { return session.RequestDungeonRefresh({"manjang"}); },
        [&] { return session.RequestRewardGetAccountLevelReward({}); },
        [&] { return session.RequestRewardRefreshData(); },
        [&] { return session.RequestRewardGetKkaebiLimit({}); },
        [&] { return session.RequestRewardGetKkaebiSeasonReward({}); },
        [&] { return session.aaaaaaRequestUpdateCouponData(); },
        [&] { return session.RequestGetUserCoupons(); },
        [&] { return session.RequestCheckCouponVerification("x", [](int) {}); },
        [&] { return session.RequestPostGetCustomData(); },
        [&] { return session.RequestPostCheckCustomPost({}); },
        [&] {
            return session.RequestPostAddCustomPost("post_notice", "reward_gold_1", "3", "2026-06-04",
                                                    "00:00:00");
        },
        [&] { return session.RequestLeaderboardGetData(); },
        [&] { return session.RequestRefreshSeason(); },
        [&] { return session.AddScore(LEADERBOARDID::PvP, 1); },
        [&] { return session.RefreshLeaderboard(LEADERBOARDID::PvP); },
        [&] { return session.DeleteAll(); },
        [&] { return session.DeleteUser(LEADERBOARDID::PvP, "x"); },
        [&] { return session.CreateTable(); },
        [&] { return session.CreateTableTarget(); },
        [&] { return session.ClearTable(); },
        [&] { return session.DeleteAllTable(); },
        [&] { return session.DescribeTable(); },
        [&] { return session.RequestSeasonUpdate(); },
        [&] { return session.RequestSeasonCreate(); },
        [&] { return session.RequestSeasonRefresh(); },
        [&] { return session.GetOrganization(); },
        [&] { return session.TutorialCheck("a", "b"); },
        [&] { return session.AddAbility(5); },
        [&] { return session.TestUserExpAdd(); },
        [&] { return session.FoodCheck("total", [](bool) {}); },
        [&] { return session.RequestUserGetRewardAds(); },
        [&] { return session.RequestUserRefreshAds(); },
        [&] { return session.TestButton3(); }};
    for (const auto& send : requests) EXPECT_TRUE(Await(send())) << &send - requests;
    for (int id = ToInt(LEADERBOARDID::PvP); id <= ToInt(LEADERBOARDID::Infinity); ++id)
        EXPECT_TRUE(Await(session.CreateLeaderboard(static_cast<LEADERBOARDID>(id))));
    ExpectSameAfterSignIn();
}

}  // namespace
