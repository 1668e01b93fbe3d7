#include "core/TimeHelpers.h"
#include "engine/base/Clock.h"
#include "state/account/PostInfo.h"
#include "state/clan/ClanData.h"
#include "state/clan/ClanInfo.h"
#include "state/clan/HelperInfo.h"
#include "state/heroes/SarnInfo.h"
#include "state/ranking/PvPTeam.h"
#include "state/ranking/PvpInfo.h"
#include "state/ranking/RankerConfigs.h"
#include "support/game/SignedInTest.h"

namespace {

using testing::HasSubstr;

void CollectTimesAfter(DateTime moment, const server::Json& value, const std::string& place,
                       std::vector<std::string>& found) {
    if (const auto* members = value.if_object())
        for (const auto& member : *members)
            CollectTimesAfter(moment, member.value(), place + "/" + std::string(member.key()), found);
    const std::string_view text = value.is_string() ? std::string_view(value.get_string()) : "";
    const auto ticks = Parse<std::int64_t>(text);
    const auto time = ticks ? std::optional(DateTime(*ticks)) : DateTime::Parse(text);
    if (time && *time > moment) found.push_back(place + " " + time->ToString());
}

class WrongClockTest : public SignedInTest {
protected:
    // The server's clock stays right.
    void PutDeviceAhead(TimeSpan more) {
        _ahead = _ahead + more;
        Clock::FreezeUtc(Clock::UtcNow() + more);
        peer->GoBetween = [this](const server::Request& request, const TestServer::Answer& answer) {
            const DateTime device = Clock::UtcNow();
            Clock::FreezeUtc(device - _ahead);
            const HttpReply reply = peer->Ask(request);
            Clock::FreezeUtc(device);
            answer(reply);
        };
    }

private:
    TimeSpan _ahead;
};

// The device says 2028 for one evening, on which the player does all that has to wait for something.
TEST_F(WrongClockTest, AClockThatWasOnceAheadLocksNothingAndPaysNothingTwice) {
    const TimeSpan ahead = TimeSpan::FromDays(730);
    const auto attend = [this] {
        const int gold = State().GetAmount("i_gold");
        EXPECT_TRUE(Await(Session().RequestClanAttendance()));
        return State().GetAmount("i_gold") > gold;
    };
    const auto mails = [](const char* post) { return State().PostInfo.GetPostDatas().Get(post).size(); };

    Skip(ahead);
    Give({{"i_gold", 10'000}});
    ASSERT_TRUE(Await(Session().RequestClanCreate("Lanterns", State().ClanInfo.GetUserClanConfig().get())));
    SignInAgain();
    const std::string clan = State().ClanInfo.MyClanData->Id;
    const std::string heir = State().ClanInfo.MyClanData->JoinList[0]->PublicKey;
    ASSERT_TRUE(Await(Session().RequestClanJoinAccept(clan, heir)));
    ASSERT_TRUE(Await(Session().RequestClanSetGrade(heir, clan, 0, nullptr)));
    ASSERT_TRUE(Await(Session().RequestClanLeave(clan)));
    const TimeSpan untilTheNextClan = TimeSpan::FromHours(13);
    Skip(untilTheNextClan);
    SignInAgain();
    Win({"stage_main_01_01", "con_cave_001"});
    const PvpConfig team{.Name = "me", .Team = {"CH_noa_01"}, .Levels = {1}, .Positions = {0}};
    const auto hero = std::make_shared<HelperData>(std::string("CH_noa_01"));
    ASSERT_TRUE(Await(Session().RequestGetPvpList(1)));
    const std::string opponent = State().PvpInfo.BattleData->GetPublicKey(0);
    ASSERT_TRUE(Await(Session().RequesetPvpEnter()));
    ASSERT_TRUE(Await(Session().RequestPvpResult(team, nullptr, opponent, true, -1)));
    ASSERT_TRUE(Await(Session().RequestGetDefenceList()));
    ASSERT_TRUE(Await(Session().RequestClanJoin("clan_moonwalk", nullptr)));
    EXPECT_TRUE(attend());
    ASSERT_TRUE(Await(Session().RequestHelperUse("player_dalmuri", "data_1")));
    ASSERT_TRUE(Await(Session().RequestHelperSetData({{"data_0", hero}})));
    ASSERT_TRUE(Await(Session().SetUserName("Later")));
    ASSERT_TRUE(Await(Session().RequestSupplyUpdate({})));
    ASSERT_TRUE(Await(Session().RequestMiniGameResult("minigame_snake", 30)));

    Skip(TimeSpan() - ahead - untilTheNextClan);
    const std::size_t letters = mails("post_day"), stamps = mails("post_attendance");
    const int tickets = State().GetAmount("i_pvp_ticket");
    SignInAgain();
    EXPECT_EQ(State().GetAmount("i_pvp_ticket"), tickets);
    EXPECT_FALSE(attend());
    EXPECT_EQ(std::pair(mails("post_day"), mails("post_attendance")), std::pair(letters, stamps));

    std::vector<std::string> late;
    peer->Server().Edit(Session().publicKey, [&](server::Player& player) {
        CollectTimesAfter(Clock::UtcNow().AddDays(32), player.Document(), "", late);
    });
    EXPECT_THAT(late,
                testing::Each(testing::AnyOf(HasSubstr("eventinfo/M/event/"), HasSubstr("postinfo/M/PL/"))))
        << "only events and mails have their own ends";

    Edit([](server::Player& player) { player.Pay("i_action_point", player.Amount("i_action_point")); });
    const int points = State().GetAmount("i_action_point");
    Skip(TimeSpan::FromHours(1));
    ASSERT_TRUE(Await(Session().ActionPointAdd()));
    EXPECT_GT(State().GetAmount("i_action_point"), points);
    Skip(TimeSpan::FromHours(23));
    SignInAgain();
    EXPECT_GT(State().GetAmount("i_pvp_ticket"), tickets);
    EXPECT_TRUE(attend());
    EXPECT_GT(mails("post_day"), letters);
    EXPECT_GT(mails("post_attendance"), stamps);
}

// Nobody signs in meanwhile, so no day begins there.
TEST_F(WrongClockTest, AClockThatWasAheadWhileTheGameRanStopsNoVigour) {
    const TimeSpan ahead = TimeSpan::FromDays(400);
    Skip(ahead);
    ASSERT_TRUE(Await(Session().ActionPointAdd()));
    Skip(TimeSpan() - ahead);
    Edit([](server::Player& player) { player.Pay("i_action_point", player.Amount("i_action_point")); });
    ASSERT_TRUE(Await(Session().ActionPointAdd()));
    Skip(TimeSpan::FromHours(1));
    ASSERT_TRUE(Await(Session().ActionPointAdd()));
    EXPECT_GT(State().GetAmount("i_action_point"), 0);
}

TEST_F(WrongClockTest, AClockThatIsSetAnewWhileTheDeviceSleepsMovesNoCountdown) {
    for (const int hours : {2, 9, -2}) {
        const DateTime before = ExtensionMethod::ServerNow();
        world.NotifyPaused(true);
        PutDeviceAhead(TimeSpan::FromHours(hours));
        world.NotifyPaused(false);
        world.Frame(3 * 3600, 0.25f);
        Settle();
        EXPECT_NEAR((ExtensionMethod::ServerNow() - before).TotalSeconds(), 3 * 3600, 5) << hours;
    }
}

// A computer that takes its local time for UTC, say.
TEST_F(WrongClockTest, EveryCountdownGoesByTheServersClock) {
    const TimeSpan ahead = TimeSpan::FromHours(9);
    PutDeviceAhead(ahead);
    SignInAgain();
    const DateTime server = (Clock::UtcNow() - ahead).AddHours(9);
    EXPECT_LT(std::abs((ExtensionMethod::ServerNow() - server).TotalSeconds()), 5);
}

// The server is asked when the phone falls asleep, and its answer is read when the phone wakes up.
TEST_F(WrongClockTest, APhoneThatHasSleptKeepsTheTime) {
    const DateTime before = ExtensionMethod::ServerNow();
    world.NotifyPaused(true);
    world.Frame(3600, 0.25f);
    Settle();
    EXPECT_NEAR((ExtensionMethod::ServerNow() - before).TotalSeconds(), 3600, 5);
}

}  // namespace
