/*
 * Checks joining, founding, running and leaving clans against the test server, and what clans
 * change elsewhere, such as supplies, arena names and the screen the player is led to. Some
 * requests that can't be met are answered rather than refused: the reply names a state such as
 * NoPermission or Kick, which Checked stores for the tests to compare. Others are refused outright
 * and read with RefusalOf. Applications and new members take time, so the tests skip minutes or
 * days, often signing in again to see them.
 */
#include "server/ServerTables.h"
#include "server/routes/People.h"
#include "state/clan/ClanInfo.h"
#include "state/ranking/PvpBattleData.h"
#include "state/ranking/PvpInfo.h"
#include "support/TestLog.h"
#include "support/game/LobbyTest.h"
#include "tables/PlainTables.h"
#include "tables/TableManager.h"
#include "tables/items/Supplies_Table.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"

#include <boost/json/value.hpp>

namespace {

using ExtensionMethod::Member;
using testing::ElementsAre;
using testing::HasSubstr;

class ClanRequestsTest : public OverHttpTest {
protected:
    static constexpr const char* OpenClan = "clan_moonwalk";
    static constexpr const char* ClosedClan = "clan_daybreak";

    static ClanInfo& Clans() { return State().ClanInfo; }
    static ClanData& Own() { return *Clans().MyClanData; }
    static ClanConfig& Entry() { return *Clans().UserClanData->ClanConfig; }

    // Passes the reply on as the screens do, and keeps its state; "" when there is none.
    RestApiManager::OnReply Checked() {
        // Each checked reply overwrites state, while requests sent without Checked leave the old
        // value standing. The fixture is captured, so the callback mustn't outlive it.
        return [this](JToken reply) {
            const JToken named = Member(Member(reply, "result"), "state");
            state = named ? ExtensionMethod::PlainText(named) : "";
            Session().CheckIsEmptyResult(reply, {});
        };
    }
    RestRequest Join(const std::string& id) {
        return Session().RequestClanJoin(id, Clans().GetUserClanConfig().get(), Checked());
    }
    RestRequest Found(const std::string& name) {
        return Session().RequestClanCreate(name, Clans().GetUserClanConfig().get(), Checked());
    }
    RestRequest Submit(const EditClanData& settings) {
        return Session().RequestClanSetSettings(Own().Id, settings, Checked());
    }

    std::string state;
};

TEST_F(ClanRequestsTest, AMemberAttendsOnceADayAndWaitsAfterLeaving) {
    ASSERT_TRUE(Await(Session().RequestClanGetList()));
    ASSERT_EQ(Clans().ClanDatas.size(), 10);
    EXPECT_EQ(Clans().ClanDatas.back()->Name, "열두 그릇") << "the full one stands last";
    ASSERT_TRUE(Await(Session().RequestClanGetClanData(OpenClan, {}, false, false)));
    EXPECT_TRUE(State().IsKickedClan()) << "a clan that was only looked at is not his own";

    ASSERT_TRUE(Await(Join(OpenClan)));
    EXPECT_EQ(Clans().GetUserClanId(), OpenClan);
    EXPECT_EQ(Own().Configs.size(), 6);
    EXPECT_EQ(Own().GetClanMasterInfo()->PublicKey, "player_dalmuri");
    EXPECT_FALSE(Clans().NeedChangeMaster());

    const int gold = State().GetAmount("i_gold"), exp = Own().Exp;
    ASSERT_TRUE(State().IsBeforeDailyReset(DateTime(Entry().AttendanceTime)));
    // The second attendance on the same day is answered, too, but adds nothing: the points stay at
    // 50. The quest then brings 10, so the daily points and the clan's gain in experience both
    // come to 60.
    ASSERT_TRUE(Await(Session().RequestClanAttendance()));
    ASSERT_TRUE(Await(Session().RequestClanAttendance()));
    EXPECT_FALSE(State().IsBeforeDailyReset(DateTime(Entry().AttendanceTime)));
    EXPECT_GT(State().GetAmount("i_gold"), gold);
    EXPECT_EQ(Entry().Point, 50);
    ASSERT_TRUE(
        Await(Session().RequestQuestReward("quest_daily_01", Consts::QUEST_TYPE::daily, OpenClan, {})));
    EXPECT_EQ(Entry().DailyPoint, 60);
    EXPECT_EQ(Own().Exp, exp + 60);
    ExpectSameAfterSignIn();

    Skip(TimeSpan::FromDays(1));
    SignInAgain();
    // Yesterday's 60 daily points have moved to the week, and the new day starts at 0.
    EXPECT_EQ(std::pair(Entry().WeekPoint, Entry().DailyPoint), std::pair(60, 0));
    ASSERT_TRUE(Await(Submit({.Notice = "Mine now"})));
    EXPECT_EQ(state, "NoPermission");

    ASSERT_TRUE(Await(Session().RequestClanLeave(OpenClan)));
    EXPECT_FALSE(Clans().IsJoinClan());
    EXPECT_FALSE(State().CheckCanJoinClanTime(Clans().UserClanData.get(), false));
    EXPECT_THAT(RefusalOf(Join(OpenClan)), HasSubstr("just left"));
    ExpectSameAfterSignIn();
}

TEST_F(ClanRequestsTest, ANewWeekBeginsTheClansWeekForWhoStaysSignedIn) {
    ASSERT_TRUE(Await(Found("Night Owls")));
    ASSERT_TRUE(Await(Session().RequestClanAddExp(Own().Id, 50)));
    const auto pointsAfterDays = [this](int days) {
        Skip(TimeSpan::FromDays(days));
        // The reset event takes the place of a new sign-in, and Settle lets what it sets off
        // finish before the points are read.
        State().InvokeResetTimeEvent(false);
        Settle();
        // The sum stays the same when points move from the day to the week. One day must stay
        // within the week and 1 + 4 = 5 days must cross into the next, so the test depends on the
        // weekday it starts on.
        return Own().Configs.at(0)->WeekPoint + Own().Configs.at(0)->DailyPoint;
    };
    EXPECT_EQ(pointsAfterDays(1), 50);
    EXPECT_EQ(pointsAfterDays(4), 0);
}

TEST_F(ClanRequestsTest, AnApplicationCanBeTakenBackUntilItIsAccepted) {
    // This clan takes applications, so joining only puts the player on a list. In the second round
    // he has been accepted after ten minutes, and joining another clan is answered with
    // AlreadyJoin.
    ASSERT_TRUE(Await(Join(ClosedClan)));
    ASSERT_TRUE(Await(Session().RequestClanJoinDatas()));
    EXPECT_THAT(Clans().UserClanData->JoinList, ElementsAre(ClosedClan));
    EXPECT_EQ(Clans().UserClanData->JoinDatas.size(), 1);
    ASSERT_TRUE(Await(Session().RequestClanJoinCancel(ClosedClan, Checked())));
    EXPECT_TRUE(Clans().UserClanData->JoinList.empty() && Clans().UserClanData->JoinDatas.empty());

    ASSERT_TRUE(Await(Join(ClosedClan)));
    Skip(TimeSpan::FromMinutes(10));
    ASSERT_TRUE(Await(Join(OpenClan)));
    EXPECT_EQ(state, "AlreadyJoin");
    EXPECT_EQ(Own().Id, ClosedClan);
    const auto* alert = UIManager::Instance()->GetUI<UIPopupAlert>();
    ASSERT_TRUE(alert);
    EXPECT_THAT(alert->Message, HasSubstr("Daybreak"));
    ExpectSameAfterSignIn();
}

TEST_F(ClanRequestsTest, AFounderRunsHisClan) {
    const int gold = State().GetAmount("i_gold");
    ASSERT_TRUE(Await(Found("Daybreak")));
    EXPECT_EQ(state, "Overlapped");
    ASSERT_TRUE(Await(Found("Lanterns")));
    // The attempt with a name already in use cost nothing: only 10000 is gone after both.
    EXPECT_EQ(State().GetAmount("i_gold"), gold - 10000);
    const std::string id = Own().Id;
    ASSERT_EQ(Own().JoinList.size(), 2);
    // The keys are copied now, since accepting an applicant changes the list.
    const std::string first = Own().JoinList[0]->PublicKey, second = Own().JoinList[1]->PublicKey;

    ASSERT_TRUE(Await(Session().RequestClanJoinAccept(id, first)));
    // The founder and the accepted applicant make two; the third member is the other applicant,
    // who comes in when JoinType is set to 0. That is why the list of applications is empty
    // further down.
    ASSERT_TRUE(Await(Submit({.Name = "Beacons", .Notice = "Welcome", .JoinType = 0})));
    EXPECT_EQ(std::tuple(Own().Name, Own().Notice, Own().Configs.size()),
              std::tuple("Beacons", "Welcome", 3u));
    EXPECT_EQ(Own().Configs[1]->Point, 0) << "he has only just joined";
    ASSERT_TRUE(Await(Session().RequestPvpGetRanking(0, 99)));
    const std::vector<PvpConfig> fighters = State().PvpInfo.GetRankingConfigs();
    const auto mate = std::ranges::find(fighters, Own().Configs[1]->Name, &PvpConfig::Name);
    ASSERT_NE(mate, fighters.end());
    EXPECT_EQ(mate->ClanName, "Beacons");
    EXPECT_FALSE(State().EnableEditClanName());
    EXPECT_THAT(RefusalOf(Submit({.Name = "Embers"})), HasSubstr("recently"));
    EXPECT_THAT(RefusalOf(Submit({.SkillInfos = {{{"clan_skill_gold", 1}}}})), HasSubstr("points"));
    ASSERT_TRUE(Await(Session().RequestClanGetMemberJoinList(id, Checked())));
    EXPECT_EQ(state, "EmptyList");

    // The daily limit lets in 500 of each 9999, so two days bring 1000 besides what the members
    // add. That is enough for level 2 and one skill point.
    for (int day = 0; day < 2; ++day) {
        ASSERT_TRUE(Await(Session().RequestClanAddExp(id, 9999)));
        Skip(TimeSpan::FromDays(1));
        SignInAgain();
    }
    EXPECT_EQ(std::pair(Own().Level, Own().SkillPoint), std::pair(2, 1)) << "a day allows 500";
    EXPECT_GT(Own().Exp, 0) << "the members contribute, too";
    ASSERT_TRUE(Await(Submit({.SkillInfos = {{{"clan_skill_gold", 1}}}})));
    EXPECT_EQ(std::pair(Own().SkillInfos.Get("clan_skill_gold"), Own().SkillPoint), std::pair(1, 0));

    EXPECT_THAT(RefusalOf(Session().RequestClanDelete(id)), HasSubstr("members"));
    ASSERT_TRUE(Await(Session().RequestClanOut(id, second)));
    // Grade 0 hands over the lead, and with it the founder loses the right to set grades.
    ASSERT_TRUE(Await(Session().RequestClanSetGrade(first, id, 0, Checked())));
    EXPECT_FALSE(State().CheckEnableGrade(1));
    ExpectSameAfterSignIn();
    EXPECT_EQ(Own().MasterPublicKey, first);
    // Three members, plus one newcomer for each of the two days, less the one put out, make 4.
    EXPECT_EQ(Own().Configs.size(), 4) << "a new member comes every day";
}

TEST_F(ClanRequestsTest, AClanOutlivesItsFounderUnlessHeWasAlone) {
    // Founding costs 10000, so the gold is given first and the call can be repeated.
    const auto found = [&](const std::string& name) {
        Give({{"i_gold", 10'000}});
        EXPECT_TRUE(Await(Found(name)));
        return Own().Id;
    };
    const auto finds = [&](const std::string& name) {
        EXPECT_TRUE(Await(Session().RequestClanSearch(name, Checked())));
        // An empty state means that the search found something; otherwise it names the reason.
        return state.empty();
    };
    const std::string first = found("Lanterns");
    const std::string heir = Own().JoinList[0]->PublicKey;
    ASSERT_TRUE(Await(Session().RequestClanJoinAccept(first, heir)));
    ASSERT_TRUE(Await(Session().RequestClanSetGrade(heir, first, 0, Checked())));
    ASSERT_TRUE(Await(Session().RequestClanLeave(first)));
    EXPECT_TRUE(finds("Lanterns"));

    // Leaving or deleting a clan bars the way into another for some hours; 13 are enough.
    Skip(TimeSpan::FromHours(13));
    const std::string second = found("Beacons");
    EXPECT_NE(second, first);
    for (const auto& applicant : Own().JoinList) EXPECT_NE(applicant->PublicKey, heir) << "he has a clan";
    ASSERT_TRUE(Await(Session().RequestClanDelete(second)));
    EXPECT_FALSE(finds("Beacons"));

    Skip(TimeSpan::FromHours(13));
    ASSERT_TRUE(Await(Join(first)));
    Skip(TimeSpan::FromMinutes(6));
    SignInAgain();
    EXPECT_EQ(std::pair(Own().Id, Own().MasterPublicKey), std::pair(first, heir));
    ASSERT_TRUE(Await(Session().RequestClanGetList()));
    // The clan is led by someone else now, but it must still be in the list, and only once.
    EXPECT_EQ(std::ranges::count(Clans().ClanDatas, first, &ClanData::Id), 1);
}

TEST_F(ClanRequestsTest, AMembersPowerGrowsWithHisLevelAndCountsAllHisHeroes) {
    ASSERT_TRUE(Await(Join(OpenClan)));
    for (const auto& member : Own().Configs)
        if (member->Level > 20) EXPECT_GT(member->TotalPower, State().GetAllSarnTotalPower()) << member->Name;
}

TEST_F(ClanRequestsTest, WhatAMateHasDoneAddsUpDayByDayAndNeverFalls) {
    const server::ServerTables tables;
    // A Monday, so a new week begins whenever day % 7 is 0.
    const DateTime monday(2026, 6, 1);
    for (const auto& mate : tables.Account_Table().DataArray()) {
        server::ClanPoints before;
        for (int day = 0; day < 100; ++day) {
            const server::ClanPoints points =
                server::PointsFor(mate.tid, monday.AddDays(day), monday.AddDays(2));
            ASSERT_GE(points.day, 0) << mate.tid << " on day " << day;
            // The week counts the days before today, while the total counts today as well. With
            // 10, 0 and 30 points on days 0 to 2, day 3 has a week of 40, and day 7 starts at 0
            // again.
            ASSERT_EQ(points.week, day % 7 == 0 ? 0 : before.week + before.day);
            ASSERT_EQ(points.all, before.all + points.day);
            before = points;
        }
    }
}

TEST_F(ClanRequestsTest, WhatHasChangedBehindThePlayersBackLeadsHimOutOfTheClansScreens) {
    ASSERT_TRUE(GoToLobby());
    const auto isBackInLobby = [] {
        return UIManager::Instance()->GetUIByName("UILobby") &&
               !UIManager::Instance()->GetUIByName("UISetting");
    };
    ASSERT_TRUE(Await(Join(ClosedClan)));
    // In these ten minutes the application is accepted, so the withdrawal comes too late and is
    // answered with Join.
    Skip(TimeSpan::FromMinutes(10));
    UIManager::Instance()->Show("UISetting");
    ASSERT_TRUE(Await(Session().RequestClanJoinCancel(ClosedClan, Checked())));
    EXPECT_EQ(state, "Join");
    EXPECT_EQ(Clans().GetUserClanId(), ClosedClan);
    EXPECT_TRUE(isBackInLobby());

    // Takes the player out of the clan on the server only. The client goes on believing in his
    // membership until the leave request is answered with Kick.
    peer->Server().Edit(Session().publicKey, [](server::Player& player) {
        player.Section("private").Erase("clan");
        player.Section("claninfo")["config"].Set("ID", "");
    });
    UIManager::Instance()->Show("UISetting");
    ASSERT_TRUE(Await(Session().RequestClanLeave(ClosedClan, Checked())));
    EXPECT_EQ(state, "Kick");
    EXPECT_FALSE(Clans().IsJoinClan());
    EXPECT_TRUE(isBackInLobby());

    ASSERT_TRUE(Await(Session().RequestClanSearch("Nobody's", Checked())));
    EXPECT_EQ(state, "NotFound");
    EXPECT_EQ(Clans().ClanDatas.size(), 10u) << "he is offered the clans that there are";
    ExpectSameAfterSignIn();
}

TEST_F(ClanRequestsTest, AClansSkillsAddToTheSupplies) {
    Win({TableManager::Instance()->Supplies_Table()[0]->supplies_lv_condition});
    // Each call collects after one more hour, so the two amounts can be compared. The one without
    // a clan has to be taken before joining.
    const auto collectGold = [&] {
        Skip(TimeSpan::FromHours(1));
        const int before = State().GetAmount("i_gold");
        EXPECT_TRUE(Await(Session().RequestSupplyGetReward(Clans().GetUserClanId())));
        return State().GetAmount("i_gold") - before;
    };
    const int alone = collectGold();
    ASSERT_TRUE(Await(Join(OpenClan)));
    ASSERT_GT(Own().SkillInfos.Get("clan_skill_gold"), 0);
    EXPECT_GT(collectGold(), alone);
    ExpectSameAfterSignIn();
}

TEST_F(ClanRequestsTest, AMadeUpLeaderSpendsWhatHisClanEarns) {
    ASSERT_TRUE(Await(Join(ClosedClan)));
    Skip(TimeSpan::FromMinutes(6));
    SignInAgain();
    const int level = Own().Level;
    const auto skills = [] {
        int levels = 0;
        for (const auto& [skill, reached] : Own().SkillInfos) levels += reached;
        return levels;
    };
    const int before = skills();
    // Written straight into the server's record. The small request after it makes the clan's level
    // catch up.
    Edit([](server::Player& player) { player.Private("clan")["data"].Set("E", 1'000'000); });
    ASSERT_TRUE(Await(Session().RequestClanAddExp(Own().Id, 10)));
    ASSERT_GT(Own().Level, level);
    // Each level brings one point, and it is spent at once: four levels more mean four skill
    // levels more and no point left.
    EXPECT_EQ(skills() - before, Own().Level - level);
    EXPECT_EQ(Own().SkillPoint, 0);
}

TEST_F(ClanRequestsTest, TheClanHearsOfANewNameAndOpensFromTheMenu) {
    ASSERT_TRUE(Await(Join(OpenClan)));
    ASSERT_TRUE(Await(Session().SetUserName("Wanderer")));
    EXPECT_EQ(Entry().Name, "Wanderer");
    // The clan's screen opens from a callback, so the pending work has to finish before the screen
    // is looked for.
    State().CheckIsUpdateUserConfig([] { State().CheckClanConfig(); });
    Settle();
    EXPECT_TRUE(UIManager::Instance()->IsInSight("UIClanInfo"));
    EXPECT_EQ(State().GetMyClanCongfig()->Name, "Wanderer");
}

}  // namespace
