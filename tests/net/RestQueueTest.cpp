/*
 * Tests the queue that sends the client's requests one at a time, and how it meets faults, an
 * expired session, a missing network, slow replies, floods and a log-out. The fixture sits between
 * client and server through peer->GoBetween, where it can spoil a reply or hold it back, and
 * peer->Sent shows what went out and in which order. A request can end without being answered, so
 * the tests check the two apart. Time is moved by the tests themselves, through Frames, Pass and
 * Skip.
 */
#include "core/ManagerLoader.h"
#include "core/QNPlayerPrefs.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Clock.h"
#include "engine/device/Device.h"
#include "net/ServerCanvas.h"
#include "support/game/SignedInTest.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/UIPopupAlert.h"

namespace {

using ExtensionMethod::ToTableText;
using testing::ElementsAre;

class RestQueueTest : public SignedInTest {
protected:
    void SetUp() override {
        SignedInTest::SetUp();
        // Signing in has sent requests of its own, which Paths() would otherwise list before those
        // of the test.
        peer->Sent.clear();
        Device::QuitAsked().Add([this] { hasQuit = true; });
    }

    // The server answers one path like this, so many times.
    void AnswerWith(std::string path, HttpReply reply, int times = 1000) {
        // Path, reply and count are copied, since the lambda outlives this call, and it is mutable
        // to count down. Times falls just for the matching path. A spoiled request isn't passed to
        // Ask, so the server does nothing for it.
        peer->GoBetween = [=, this](const server::Request& request, TestServer::Answer answer) mutable {
            answer(request.path == path && times-- > 0 ? reply : peer->Ask(request));
        };
    }
    // Nothing is answered until the test does it.
    void HoldReplies() {
        peer->GoBetween = [this](const server::Request& request, TestServer::Answer answer) {
            // Holds one request, the latest, which is enough while the queue sends one at a time.
            // The server is asked when held() is called and not before; calling it with nothing
            // held throws.
            held = [=, this] { answer(peer->Ask(request)); };
        };
    }
    std::vector<std::string> Paths() const {
        std::vector<std::string> paths;
        for (const server::Request& request : peer->Sent) paths.push_back(request.path);
        return paths;
    }
    // With a finger, so that nothing may lie over the pop-up.
    static void PressOk() {
        // A frame of zero seconds updates the screen without moving any timeout.
        Frames(1, 0);
        ASSERT_TRUE(Tap("OnClickOk"));
    }
    static bool IsBlocked() { return UIManager::Instance()->IsInSight("UIBlock"); }

    std::function<void()> held;
    bool hasQuit = false;
};

// With replies held back, the second request must wait for the first. The input stays blocked
// between them and is freed after the last reply.
TEST_F(RestQueueTest, SendsOneAtATimeAndBlocksTheInputUntilTheLastReply) {
    HoldReplies();
    std::vector<int> order;
    Session().RequestTalkGetData([&] { order.push_back(1); });
    Session().RequestCouponGetData([&] { order.push_back(2); });
    Frames(3);
    EXPECT_THAT(Paths(), ElementsAre("talk/getdata"));
    EXPECT_EQ(peer->Sent[0].headers.Get("publickey"), Session().publicKey);
    EXPECT_FALSE(peer->Sent[0].headers.Contains("loginkey"));

    held();
    Frames(1);
    EXPECT_TRUE(IsBlocked());
    held();
    Frames(1);
    EXPECT_THAT(order, ElementsAre(1, 2));
    EXPECT_FALSE(IsBlocked());

    // This request runs without blocking the input. One that does block must do so as soon as it
    // is queued, even while it waits behind this one, so two replies are needed before the input
    // is free.
    Session().ActionPointAdd();
    EXPECT_FALSE(IsBlocked());
    Session().RequestTalkGetData();
    EXPECT_TRUE(IsBlocked()) << "before its turn has come";
    held();
    Frames(1);
    held();
    Frames(1);
    EXPECT_FALSE(IsBlocked());
}

TEST_F(RestQueueTest, EndsTheGameAfterThreeFailuresOfAnyKindButARefusal) {
    // Each row is a reply, the message shown for it and how often the request is sent before the
    // game gives up. Three is the default; the 401 with code 9999 ends it at the first attempt.
    const struct {
        HttpReply reply;
        std::string message;
        int attempts = 3;
    } cases[] = {{{500, R"({"message": "Broken", "code": 17})"}, "Broken : 17"},
                 {{0, ""}, ToTableText("str_ui_server_down")},
                 {{200, ""}, ""},
                 {{200, "<html>a proxy's page</html>"}, ""},
                 {{200, "[1, 2]"}, ""},
                 {{404, R"({"message": "Gone"})"}, ToTableText("str_ui_server_closed")},
                 {{401, R"({"code": 9999})"}, ToTableText("str_ui_duplication_login_01"), 1}};
    for (const auto& [reply, message, attempts] : cases) {
        SCOPED_TRACE(reply.body);
        peer->Sent.clear();
        AnswerWith("talk/getdata", reply);
        const RestRequest request = Session().RequestTalkGetData([] { ADD_FAILURE(); });
        // Waits behind the failing request and must not be sent, so Paths() holds nothing but the
        // first one's attempts.
        Session().RequestCouponGetData();
        Settle();
        EXPECT_EQ(ServerMessage(), message);
        EXPECT_EQ(Paths(), std::vector<std::string>(attempts, "talk/getdata"));
        EXPECT_FALSE(request.Answered());
        // A 404 also stops the game's clock, which is why it is set back to 1 before the next
        // case.
        EXPECT_EQ(Clock::TimeScale(), reply.status == 404 ? 0 : 1);
        PressOk();
        // Reads the flag and clears it, so the next case can't pass on this one's quit.
        EXPECT_TRUE(std::exchange(hasQuit, false));

        Clock::SetTimeScale(1);
        // The sign-in for the next case must reach the server unspoiled.
        peer->GoBetween = {};
        SignInAgain();
    }
}

// What a request carries, a won battle above all, outlives a fault of the server.
TEST_F(RestQueueTest, AfterAFaultThePlayerCanHaveItTriedAgain) {
    // Each pop-up comes after three attempts, so two pop-ups use up six faults. The seventh meets
    // the first attempt of the third round, and the one after it succeeds without another pop-up.
    AnswerWith("userdata/stageclear", {503, R"({"message": "Broken"})"}, 7);
    int wins = 0;
    const RestRequest win = Session().RequestStageClear(
        {ResultType::Victory, {1, 1, 1}, 1, "stage_main_01_01"}, [&](JToken) { ++wins; });
    const RestRequest next = Session().RequestTalkGetData();
    for (int faults = 0; faults < 2; ++faults) {
        Settle();
        EXPECT_EQ(ServerMessage(), "Broken");
        EXPECT_FALSE(win.Ended() || next.Ended());
        Frames(1, 0);
        ASSERT_TRUE(Tap("OnClickCancel"));
    }
    EXPECT_TRUE(Await(next) && win.Answered());
    // The win is reported once, however many attempts it took.
    EXPECT_EQ(wins, 1);
    EXPECT_FALSE(hasQuit);
    ExpectSameAfterSignIn();
}

// The connection breaks after the server has done what it was asked.
TEST_F(RestQueueTest, ALostReplyMakesNoSecondOrder) {
    Give({{"i_box_equip_01", 5}});
    for (const HttpReply& damage :
         {HttpReply{}, HttpReply{200, "{\"resu"}, HttpReply{401, R"({"message": "Verification Failed."})"}}) {
        const int boxes = State().GetAmount("i_box_equip_01");
        bool isLost = false;
        // The server is asked first and the reply spoiled afterwards, so the order has been
        // carried out when the client sees a failure. Just the first order is hit. Renewals are
        // left out, as they would otherwise use up the one loss. The lambda refers to locals of
        // the loop and is cleared below before anything else is sent.
        peer->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
            const HttpReply reply = peer->Ask(request);
            const bool isOrder = request.path != "account/renewal";
            answer(isOrder && !std::exchange(isLost, true) ? damage : reply);
        };
        EXPECT_TRUE(Await(Session().RequestRewardUseRandomBox("i_box_equip_01", 1, true)));
        // One box is gone and not two, although the order was sent again.
        EXPECT_EQ(State().GetAmount("i_box_equip_01"), boxes - 1);
    }
    peer->GoBetween = {};
    ExpectSameAfterSignIn();
}

// Three requests are queued: one refused, one whose reply lacks what is needed, one sound. The
// first two must not run their callbacks, nor stop the third or end the game.
TEST_F(RestQueueTest, GoesOnAfterARefusalAndAfterAReplyThatCannotBeRead) {
    const RestRequest refused = Session().RequestUserDataSetNation("atlantis", [] { ADD_FAILURE(); });
    AnswerWith("base/gettime", {200, R"({"result": {}})"});
    const RestRequest unreadable = Session().RequestBaseGetTime([] { ADD_FAILURE(); });
    const RestRequest next = Session().RequestTalkGetData();

    EXPECT_EQ(RefusalOf(refused), "This is not known here.");
    EXPECT_TRUE(Await(next));
    EXPECT_TRUE(unreadable.Ended() && !unreadable.Answered());
    TestLog::ExpectError("base/gettime");
    EXPECT_FALSE(hasQuit);
}

// Two hours later the token has expired. The entry is turned down, the session renewed and the
// entry sent again with the new token. Meanwhile the status must stay at Wait, since a passing
// Failed would look like a refused entry.
TEST_F(RestQueueTest, RenewsAnExpiredSessionWithoutFailingAnEntry) {
    const std::string oldToken = Session().GetToken();
    Skip(TimeSpan::FromHours(2));
    State().EnterStatus = EnterStatus::Wait;
    const RestRequest entry = Session().RequestStageEnter("stage_main_01_01", {"CH_noa_01", ""});
    while (!entry.Ended()) {
        ASSERT_EQ(State().EnterStatus, EnterStatus::Wait);
        Frames(1);
    }
    EXPECT_EQ(State().EnterStatus, EnterStatus::Success);
    EXPECT_THAT(Paths(), ElementsAre("userdata/stageenter", "account/renewal", "userdata/stageenter"));
    EXPECT_NE(Session().GetToken(), oldToken);
    EXPECT_EQ(peer->Sent[2].headers.Get("token"), Session().GetToken());
    // The empty place in the team isn't sent.
    EXPECT_EQ(peer->Sent[2].Text("character"), R"(["CH_noa_01"])");

    RefusalOf(Session().RequestStageEnter("no_such_stage", {}));
    EXPECT_EQ(State().EnterStatus, EnterStatus::Failed);
}

TEST_F(RestQueueTest, ReturnsToTheIntroWhenTheSessionCannotBeRenewed) {
    // With a wrong login key the renewal can't succeed. The queue then ends both requests,
    // including the one not yet sent, and goes back to the intro, but leaves the stored key as it
    // is.
    QNPlayerPrefs::SetString("loginkey", "stale");
    Skip(TimeSpan::FromHours(2));
    const RestRequest first = Session().RequestTalkGetData(), second = Session().RequestCouponGetData();
    ASSERT_TRUE(WaitFor([] { return SceneManager::Current() == SceneState::IntroScene; }));
    EXPECT_TRUE(first.Ended() && second.Ended());
    EXPECT_FALSE(Session().isLogin);
    EXPECT_EQ(QNPlayerPrefs::GetString("loginkey"), "stale");
}

TEST_F(RestQueueTest, AsksThreeTimesForTheNetworkAndThenQuits) {
    Http::SetReachable(false);
    // The first alert is answered with OK, and the next try comes about a second later. Until then
    // the input stays blocked, and with the network back the request goes through.
    const RestRequest patient = Session().RequestTalkGetData();
    PressOk();
    EXPECT_TRUE(IsBlocked()) << "a second tap would order twice";
    Http::SetReachable(true);
    Pass(1.2f);
    EXPECT_TRUE(patient.Answered());

    Http::SetReachable(false);
    Session().RequestTalkGetData();
    for (int alert = 0; alert < 3; ++alert) {
        EXPECT_EQ(ServerMessage(), ToTableText("str_ui_network_error_dec_001"));
        PressOk();
        Pass(1.1f);
    }
    // The fourth alert has another text, and OK on it quits the game.
    EXPECT_EQ(ServerMessage(), ToTableText("str_ui_server_error_dec_02"));
    PressOk();
    EXPECT_TRUE(hasQuit);
}

TEST_F(RestQueueTest, GoesOnAfterTheFourthAlertOnceTheNetworkIsBack) {
    Http::SetReachable(false);
    const RestRequest request = Session().RequestTalkGetData();
    for (int alert = 0; alert < 3; ++alert) {
        PressOk();
        Pass(1.1f);
    }
    // The three alerts are used up and the fourth is showing. Cancel there tries once more instead
    // of quitting.
    Http::SetReachable(true);
    ASSERT_TRUE(Tap("OnClickCancel"));
    EXPECT_TRUE(Await(request));
}

TEST_F(RestQueueTest, WarnsOfASlowReplyAndStillTakesIt) {
    HoldReplies();
    const RestRequest slow = Session().RequestTalkGetData();
    // 25 frames of one second bring the first warning; further down, 42 seconds bring the second.
    // Neither gives the request up.
    Frames(25, 1);
    EXPECT_EQ(ServerMessage(), ToTableText("str_ui_server_error_dec_01"));
    held();
    Frames(30, 1);
    EXPECT_TRUE(slow.Answered());
    // The first warning is still open after the reply. OK must just close it, not quit.
    PressOk();
    EXPECT_FALSE(hasQuit);

    const RestRequest slower = Session().RequestTalkGetData();
    Frames(42, 1);
    EXPECT_EQ(ServerMessage(), ToTableText("str_ui_server_error_dec_02"));
    held();
    Frames(1);
    EXPECT_TRUE(slower.Answered());
    // The second warning goes away by itself when the reply comes.
    EXPECT_EQ(ServerMessage(), std::nullopt);
}

TEST_F(RestQueueTest, TimeInWhichThePhoneSleptDelaysNoReply) {
    HoldReplies();
    const auto answerSoon = [this] {
        Frames(3);
        // Takes the held reply out before calling it and leaves an empty function behind, so the
        // same reply can't be given twice.
        std::exchange(held, [] {})();
        Frames(3);
    };
    world.NotifyPaused(true);
    answerSoon();
    world.NotifyPaused(false);
    // The 60 is far beyond the 25 seconds that bring the first warning in the slow reply test, yet
    // no alert may appear.
    world.Frame(60, 0.25f);
    answerSoon();
    EXPECT_EQ(ServerMessage(), std::nullopt);
}

TEST_F(RestQueueTest, StopsAFloodOfRequestsButNotALogIn) {
    const auto runWithinOneSecond = [] {
        while (!Session().IsIdle() && !ServerMessage()) Frames(1, 0);
    };
    // Two seconds pass first, so that requests sent before the test don't count towards the flood.
    Frames(2, 1);
    for (int times = 0; times < 2; ++times) {
        // Two log-ins within the same second send several requests but must stay below the limit;
        // 40 requests of the player's own go over it. The frames take no time, so everything falls
        // into one second.
        Session().Login(LoginType::GUEST, {});
        runWithinOneSecond();
    }
    EXPECT_EQ(ServerMessage(), std::nullopt);

    for (int i = 0; i < 40; ++i) Session().RequestTalkGetData();
    runWithinOneSecond();
    EXPECT_EQ(ServerMessage(), ToTableText("str_ui_server_error_dec_03"));
}

TEST_F(RestQueueTest, LogsOutWhileTheServerIsSilentAndDropsTheLateReply) {
    HoldReplies();
    const RestRequest late = Session().RequestTalkGetData([] { ADD_FAILURE(); });
    // Logging out must finish while a reply is still outstanding. It ends the waiting request, and
    // when the reply comes after all, its callback must not run.
    const RoutineHandle logOut = ManagerLoader::Instance()->Clear();
    ASSERT_TRUE(WaitFor([&] { return !logOut.Running(); }));
    EXPECT_TRUE(late.Ended());
    held();
    Frames(2);
    // Unlike a failed renewal, logging out removes the stored login key.
    EXPECT_FALSE(QNPlayerPrefs::HasKey("loginkey"));
}

}  // namespace
