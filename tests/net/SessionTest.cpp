/*
 * Runs the client's session against a test server that keeps its accounts in a temporary folder,
 * and checks signing in, mail accounts, resent results and what is left on disk. A test usually
 * sends requests through Session(), lets Settle or Await carry them to their end, and then
 * compares the client's State(), the requests kept by peer and the account files. Several tests
 * replace the server on the same folder or move the folder away, so the order of restart, sign-in
 * and check matters. Without peer->Listen the requests don't go over HTTP; the tests that need
 * real connections call it before they sign in.
 */
#include "core/ManagerLoader.h"
#include "core/QNPlayerPrefs.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Clock.h"
#include "engine/content/Files.h"
#include "net/ServerCanvas.h"
#include "state/account/AccountInfo.h"
#include "state/events/MiniGameInfo.h"
#include "state/heroes/CharacterInfo.h"
#include "state/progress/DungeonInfo.h"
#include "state/ranking/RankerConfigs.h"
#include "support/TempFolder.h"
#include "support/game/SignedInTest.h"
#include "tables/BaseTable.h"
#include "ui/UIPopupAlert.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <thread>

namespace {

using testing::HasSubstr;
using testing::Not;

// Unlike a plain SignedInTest, this fixture starts the game on a folder of its own and signs
// nobody in, so each test chooses when and how the first login happens.
class SessionTest : public SignedInTest {
protected:
    void SetUp() override { StartGame(accounts.Folder()); }

    // Puts a new server on the same folder while the client keeps its session and state. Whatever
    // the old server held only in memory is gone, and so are hooks set on the old peer, such as
    // GoBetween.
    void RestartServer() {
        // The old server must let go of the folder first. Assigning the new one directly would
        // construct it while the old one still lives, and a second server on a folder in use
        // throws AccountsInUse.
        peer.reset();
        peer = std::make_unique<TestServer>(accounts.Folder());
    }
    // Depends on the public key of the current session, so a test that deletes the account or
    // forgets the player has to take the path beforehand.
    std::filesystem::path AccountFile() const { return accounts.Folder() / (Session().publicKey + ".json"); }

    // The number that a request of the e-mail screens reports.
    template <class Send>
    std::int64_t CodeOf(Send send) {
        // Stays -1 if the callback never comes, which no expected code equals, so an unanswered
        // request can't pass for a reported one.
        std::int64_t reported = -1;
        send([&](std::int64_t code, JToken) { reported = code; });
        // The callback writes to a local variable by reference, so the request has to be over
        // before this method returns.
        Settle();
        return reported;
    }
    // Signs in as on a device that knows nothing of the player. Returns false when the login is
    // refused, so tests use it for wrong passwords too; the previous session is given up in either
    // case.
    bool SignInByMail(const std::string& address, const std::string& password) {
        ForgetPlayer();
        Session().Login(address, LoginType::EMAIL, password, {}, {}, true);
        Settle();
        ServerCanvas::Current()->InitServerCanvas();
        return Session().isInit;
    }

    // Handed to StartGame and to RestartServer alike, which is how accounts outlast a single
    // server.
    TempFolder accounts;
};

TEST_F(SessionTest, ANewGuestGetsTheStartingAccount) {
    SignIn();
    const server::Request& login = peer->Last("account/login");
    EXPECT_THAT(KeysOf(login.headers), testing::ElementsAre("loginkey", "requestid"));
    // A client without a stored key sends this fixed word in its place, and the server answers
    // with a new account.
    EXPECT_EQ(login.headers.Get("loginkey"), "NewUser");
    EXPECT_EQ(login.form, (RestApiManager::Fields{{"logintype", "GUEST"}}));
    EXPECT_EQ(Session().CompletedCount(), 28);
    EXPECT_EQ(Session().InitCount(), 0);
    EXPECT_TRUE(State().CharacterInfo.HasSarn("CH_noa_01"));
    EXPECT_GT(State().GetAmount("i_gold"), 0);
    // The test clock starts at noon on Wednesday, 3 June 2026. The next daily reset is therefore
    // the midnight that begins 4 June, and the weekly one the midnight that begins Monday, 8 June.
    EXPECT_EQ(State().DailyResetTime, DateTime(2026, 6, 4));
    EXPECT_EQ(State().WeeklyResetTime, DateTime(2026, 6, 8));
    EXPECT_EQ(QNPlayerPrefs::GetString("_selectedLanguage", "", true), "ko");
    ExpectSameAfterSignIn();
}

TEST_F(SessionTest, TheWholeLogInOverHttpTakesUnderASecondOfFrames) {
    // Has to come before the login, or the requests would not take the way over HTTP whose frames
    // are counted here.
    peer->Listen();
    Session().Login(LoginType::GUEST, {});
    const double begun = Clock::UnscaledTime();
    Settle();
    EXPECT_TRUE(Session().isInit);
    // A request takes one frame, and the game draws sixty in a second.
    EXPECT_LT((Clock::UnscaledTime() - begun) / TestFrameSeconds, 60);
}

TEST_F(SessionTest, ALoadOnANewDayEndsOnceAndKeepsOneHeartbeat) {
    SignIn();
    // Eight days lead from 3 June to 11 June, past both the daily reset of the 4th and the weekly
    // one of the 8th, so the load has to renew the stores on its way.
    Skip(TimeSpan::FromDays(8));
    // Drops the requests of the first sign-in, so that the counts below belong to the second load
    // alone.
    peer->Sent.clear();
    Session().Login(LoginType::GUEST, {});
    Settle();
    EXPECT_EQ(peer->CountOf("store/allrefreshstore"), 1);
    EXPECT_EQ(Session().InitCount(), 0);
    EXPECT_EQ(peer->CountOf("account/completedlogin"), 1);

    // The heartbeat has to go on while the game's own time stands still. One period later the
    // count is 2: one from the load and one from the heartbeat. A heartbeat left over from the
    // first sign-in would make it 3.
    Clock::SetTimeScale(0);
    Frames(State().CheckLoginPeriod + 5, 1);
    EXPECT_EQ(peer->CountOf("account/completedlogin"), 2);
}

TEST_F(SessionTest, ARefusedPartOfTheLoadDoesNotKeepThePlayerOut) {
    peer->Refuse("base/gettime");
    Session().Login(LoginType::GUEST, {});
    Settle();
    // The refusal shows an alert, and the load goes on once the player has confirmed it.
    ServerCanvas::Current()->OpenAlert()->OnClickOk();
    Settle();
    EXPECT_TRUE(Session().isInit);
}

TEST_F(SessionTest, AnUnknownKeyIsTurnedAwayWithoutALoad) {
    // The stored key has the form of a path, not of a key that the server has given out. It must
    // be answered like any other unknown key, with code 300.
    QNPlayerPrefs::SetString("loginkey", "../../etc/passwd");
    std::int64_t reported = 0;
    Session().Login(LoginType::GUEST, {}, [&](std::int64_t code) { reported = code; });
    Settle();
    EXPECT_EQ(reported, 300);
    EXPECT_FALSE(Session().isLogin);
    // The login being the last request sent shows that no part of the load followed it.
    EXPECT_EQ(peer->Sent.back().path, "account/login");
    // Without a login the request is over as soon as it is made, with no Settle in between.
    EXPECT_TRUE(Session().SetAbout("never sent").Ended());
}

TEST_F(SessionTest, ASecondDeviceOustsTheFirst) {
    SignIn();
    // Asks the server directly with the same login key, so the client knows nothing of the second
    // login and keeps its old token. Its next request then brings the message about the duplicate
    // login.
    peer->Ask({"account/login", {{"loginkey", Session().GetLoginKey()}}, {{"logintype", "GUEST"}}});
    Session().RequestTalkGetData();
    Settle();
    EXPECT_EQ(ServerMessage(), ExtensionMethod::ToTableText("str_ui_duplication_login_01"));
}

// Covers both ways in which an answer can fail to arrive: the request never reached the server, or
// the server did the work and only its reply was lost. The client can't tell them apart, so it has
// to send the results again, and the server must not count a repeated one twice.
TEST_F(SessionTest, ResultsCountOnceAlsoWhenThePlayerQuitsBeforeTheServerAnswers) {
    SignIn();
    constexpr const char* stage = "stage_main_01_01";
    // Reads the count from the server's own player rather than from the client's state, which
    // could be ahead of it.
    const auto wins = [&](std::string_view tid) {
        int count = 0;
        peer->Server().Edit(Session().publicKey,
                            [&](const server::Player& player) { count = player.ClearCount(tid); });
        return count;
    };
    const auto highScore = [] { return State().MiniGameInfo.GetMiniGameData("flappybird")->HighScore; };
    for (const bool isReplyLost : {false, true}) {
        SCOPED_TRACE(isReplyLost);
        const int before = wins(stage);
        const char* guide = isReplyLost ? "guide_CH_shion_01" : "guide_CH_noa_01";  // each rewards once
        peer->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
            // In the second pass the server carries out the request and its reply is thrown away;
            // in the first it never sees the request. The client gets the same empty answer both
            // times.
            if (isReplyLost) peer->Ask(request);
            answer({});
        };
        Session().RequestStageClear({ResultType::Victory, {1, 1, 1}, 1, stage});
        // The score rises with each pass, because the stage has been won once more by then. If the
        // first pass sends 9, the second sends 10, so a lost second result would show as the old
        // high score.
        Session().RequestMiniGameResult("minigame_flappybird", 9 + before);
        Session().RequestGuideClear(guide);
        Settle();
        ServerCanvas::SetUp();
        // The new peer has no GoBetween, so from here on requests are answered normally.
        RestartServer();
        // The first sign-in delivers what was left over. The second shows that nothing is
        // delivered again afterwards.
        for (int signIns = 0; signIns < 2; ++signIns) {
            SignInAgain();
            EXPECT_EQ(wins(stage), before + 1);
            EXPECT_EQ(wins(guide), 1);
            EXPECT_EQ(highScore(), 9 + before);
        }
    }
}

// A result is kept and sent again at the next start, but one that the server fails on each time
// must be given up at some point, or the player could never get past the load.
TEST_F(SessionTest, AResultThatTheServerNeverTakesKeepsNobodyOutForEver) {
    SignIn();
    peer->GoBetween = [this](const server::Request& request, const TestServer::Answer& answer) {
        const bool isResult = request.path == "userdata/stageclear";
        // Only the stage result fails with status 500. The login and the rest of the load are
        // answered by the real server, so nothing else can hold the start up.
        answer(isResult ? HttpReply{500, R"({"message": "Broken"})"} : peer->Ask(request));
    };
    Session().RequestStageClear({ResultType::Victory, {1, 1, 1}, 1, "stage_main_01_01"});
    int starts = 0;
    do {
        Settle();
        ServerCanvas::SetUp();
        ForgetPlayer();
        Session().Login(LoginType::GUEST, {});
        // The counter rises only after a start that failed. Three failures make it 3, the fourth
        // start gets in and ends the loop before the increment, and so 3 is expected below. The
        // limit of 10 ends the loop if no start succeeds.
        Settle();
    } while (!Session().isInit && ++starts < 10);
    EXPECT_EQ(starts, 3);
}

TEST_F(SessionTest, WhatWasAnsweredOutlivesTheServer) {
    SignIn();
    ASSERT_TRUE(Await(Session().SetAbout("still here")));
    const std::string file = ReadWholeFile(AccountFile()).value_or("");
    // Neither the login key nor the token may stand in the file as they are, since either would
    // let a reader of the file act as the player.
    EXPECT_THAT(file, Not(HasSubstr(Session().GetLoginKey())));
    EXPECT_THAT(file, Not(HasSubstr(Session().GetToken())));
    using enum std::filesystem::perms;
    // Compares the whole set of permissions, so a single extra bit for the group or for others
    // fails the test.
    EXPECT_EQ(std::filesystem::status(AccountFile()).permissions(), owner_read | owner_write);

    RestartServer();
    // Sent with the token from before the restart and without a new login: the new server has to
    // know the session from the folder alone.
    EXPECT_TRUE(Await(Session().RequestTalkGetData()));
    ExpectSameAfterSignIn();
    EXPECT_EQ(State().AccountInfo.About, "still here");
}

TEST_F(SessionTest, WhatCannotBeWrittenIsDoneOnceWhenItCan) {
    peer->Listen();
    SignIn();
    const int boxes = State().GetAmount("i_box_gold_01");
    const std::filesystem::path away = accounts.Path() + ".away";
    // With its folder gone the server can't write the account. A change that can't be written must
    // not be reported as done, so the request stays open behind an alert.
    std::filesystem::rename(accounts.Folder(), away);
    const RestRequest opening = Session().RequestRewardUseRandomBox("i_box_gold_01", 1, true);
    Settle();
    EXPECT_THAT(ServerMessage(), testing::Optional(HasSubstr("저장할 수 없습니다")));
    EXPECT_FALSE(opening.Ended());
    // One request leads to three failed writes before the player is told. Taking these errors from
    // the log here keeps them apart from the message expected next.
    EXPECT_EQ(TestLog::TakeErrors("the account can't be written"), 3);
    TestLog::ExpectError("No such file");

    // The folder has to be back before the alert is answered, since the answer sends the waiting
    // request again.
    std::filesystem::rename(away, accounts.Folder());
    ServerCanvas::Current()->OpenAlert()->OnClickCancel();
    EXPECT_TRUE(Await(opening));
    // One box fewer, not two or four: the attempts that could not be written must leave no trace
    // in the server's memory either.
    EXPECT_EQ(State().GetAmount("i_box_gold_01"), boxes - 1);
    ExpectSameAfterSignIn();
}

// Otherwise each would write over what the other has won.
TEST_F(SessionTest, TwoGamesNeverShareTheirAccounts) {
    EXPECT_THROW(TestServer(accounts.Folder()), server::AccountsInUse);
    // Shows that the folder is given free with its server, so that a later start isn't locked out.
    RestartServer();
    SignIn();
}

TEST_F(SessionTest, WhatIsSentCannotSpoilTheAccountsFile) {
    SignIn();
    const InfinityConfig config{.Name = "Me", .Team = {"CH_noa_01"}, .Levels = {1}};
    ASSERT_TRUE(Await(Session().RequestDungeonClear({ResultType::Victory, "con_road_001"}, &config)));
    // Begins with a request that the server has accepted and changes only some fields, so the
    // session's own headers stay valid.
    server::Request request = peer->Last("userdata/dungeonclear");
    request.form.Set("stageTid", "con_road_002");
    // Sixty brackets opened and closed again make well-formed JSON that is merely nested very
    // deep, in a field whose content would be kept with the account.
    request.form.Set("infinityConfig", R"({"Team": )" + std::string(60, '[') + std::string(60, ']') + "}");
    request.headers.Remove("requestid");
    EXPECT_EQ(peer->Ask(request).status, 401);
    // Forces the account to be read back from its file. The floor cleared before has to be there
    // still.
    RestartServer();
    SignIn();
    EXPECT_TRUE(State().DungeonInfo.IsClear(Consts::CONTENTS_TYPE_ID::infinity, "con_road_001"));
}

// As a browser opens them ahead.
TEST_F(SessionTest, SilentConnectionsHoldNobodyUp) {
    peer->Listen();
    SignIn();
    const std::string& url = ManagerLoader::Url;
    sockaddr_in address{.sin_family = AF_INET};
    // Takes the port from behind the last colon, as the first one belongs to the scheme. The port
    // and the address have to be in network byte order for connect.
    address.sin_port = htons(static_cast<std::uint16_t>(std::stoi(url.substr(url.rfind(':') + 1))));
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    std::vector<int> silent;
    for (int i = 0; i < 4; ++i) {
        silent.push_back(socket(AF_INET, SOCK_STREAM, 0));
        ASSERT_EQ(connect(silent.back(), reinterpret_cast<const sockaddr*>(&address), sizeof(address)), 0);
    }
    std::this_thread::sleep_for(std::chrono::milliseconds(100));  // until the server has taken them
    EXPECT_TRUE(Await(Session().RequestTalkGetData()));
    char byte;
    for (const int one : silent) {
        // With MSG_DONTWAIT, -1 means that nothing has come and the connection is still open,
        // while 0 would mean that the server has closed it. The request above was thus answered
        // with all four still waiting.
        EXPECT_EQ(recv(one, &byte, 1, MSG_DONTWAIT), -1) << "answered only after this one was given up";
        close(one);
    }
}

// Each write has to leave the state before it at hand. If the file itself can't be read or is
// gone, the account goes back by one change instead of being lost.
TEST_F(SessionTest, ADamagedOrMissingAccountIsAsBeforeItsLastChange) {
    SignIn();
    const std::string account = Session().publicKey, damaged = R"({"M": {"datainfo": )";
    const auto changes = [this] {
        // Two changes in a row, so that the state one change back is known to be "before". The
        // ASSERT leaves only this lambda when it fails, not the test.
        for (const char* about : {"before", "last"}) ASSERT_TRUE(Await(Session().SetAbout(about)));
    };
    changes();
    accounts.Write(AccountFile().filename(), damaged);
    const std::filesystem::path copy = accounts.Folder() / "copy" / AccountFile().filename();
    // The same cut-off text under the same file name, but one folder further down, where the
    // server must not look for accounts.
    accounts.Write("copy" / AccountFile().filename(), damaged);
    RestartServer();
    TestLog::ExpectError("damaged");
    EXPECT_TRUE(std::filesystem::exists(copy)) << "a player's own copies are left alone";
    // The unreadable file is kept under another name with its content unchanged, so it can still
    // be examined.
    EXPECT_EQ(ReadWholeFile(AccountFile() += ".damaged"), damaged);
    SignInAgain();
    EXPECT_EQ(Session().publicKey, account);
    EXPECT_EQ(State().AccountInfo.About, "before");

    changes();
    // This time the file is missing rather than unreadable, and the same state has to come back.
    std::filesystem::remove(AccountFile());
    RestartServer();
    SignInAgain();
    EXPECT_EQ(Session().publicKey, account);
    EXPECT_EQ(State().AccountInfo.About, "before");
}

TEST_F(SessionTest, SignsUpByMailAndSetsANewPassword) {
    peer->Listen();
    // The password holds characters that have a meaning in a form. If %41 were decoded once too
    // often it would become the letter A, a bare & would end the field, and a bare + would arrive
    // as a space.
    const std::string address = "Noa@valley.example", password = "p%41ss w&rd+1";
    EXPECT_EQ(CodeOf([&](auto told) { Session().EmailSignUp(address, password, told); }), 200);
    EXPECT_NE(CodeOf([&](auto told) { Session().EmailActive(address, "wrong", told); }), 200);
    EXPECT_FALSE(Session().isLogin) << "whoever looks up the code in his mail is thrown back to the intro";
    EXPECT_EQ(CodeOf([&](auto told) { Session().EmailActive(address, peer->LastCode(), told); }), 200);
    // Kept in a local variable because SignInByMail forgets the player, and the key is needed to
    // see that the same account comes back.
    const std::string publicKey = Session().publicKey;
    // The same address in lower case counts as taken, so letter case makes no second account.
    EXPECT_EQ(CodeOf([&](auto told) { Session().EmailSignUp("noa@valley.example", "other", told); }), 935501);
    EXPECT_THAT(ReadWholeFile(AccountFile()).value_or(""), Not(HasSubstr("w&rd")));

    EXPECT_FALSE(SignInByMail(address, "guess"));
    ASSERT_TRUE(SignInByMail(address, password));
    EXPECT_EQ(Session().publicKey, publicKey);
    EXPECT_EQ(QNPlayerPrefs::GetInt("loginType"), ToInt(LoginType::EMAIL));

    EXPECT_EQ(CodeOf([&](auto told) { Session().PassWardSetup(address, told); }), 200);
    EXPECT_EQ(
        CodeOf([&](auto told) { Session().AcivePassWardSetUp(address, peer->LastCode(), "new one", told); }),
        200);
    EXPECT_TRUE(SignInByMail(address, "new one"));
    // Neither the new password nor the session's token may appear in the log.
    EXPECT_THAT(TestLog::TakeText(),
                Not(testing::AnyOf(HasSubstr("new one"), HasSubstr(Session().GetToken()))));
}

TEST_F(SessionTest, AGuestLinksAnAddressWithinFiveTries) {
    SignIn();
    const std::string address = "guest@valley.example", publicKey = Session().publicKey;
    const auto confirm = [&](const std::string& number) {
        return CodeOf([&](auto told) { Session().ActiveLinkEmail(address, number, "secret12", told); });
    };
    EXPECT_EQ(CodeOf([&](auto told) { Session().LinkAccount(address, told); }), 200);
    // Five wrong guesses use the code up. The sixth try fails with a code of its own although the
    // number is right, so guessing on is of no use.
    for (int guess = 0; guess < 5; ++guess) EXPECT_EQ(confirm("guess"), 870002);
    EXPECT_EQ(confirm(peer->LastCode()), 870003);

    // The link is asked for with the session as it is after a renewal.
    Skip(TimeSpan::FromHours(2));
    // Asking again brings a new code with tries of its own; the right number is now accepted at
    // once.
    EXPECT_EQ(CodeOf([&](auto told) { Session().LinkAccount(address, told); }), 200);
    EXPECT_EQ(confirm(peer->LastCode()), 200);
    ASSERT_TRUE(SignInByMail(address, "secret12"));
    // Linking adds a way to sign in and leaves the account as it is, so the guest's public key
    // stays.
    EXPECT_EQ(Session().publicKey, publicKey);
}

TEST_F(SessionTest, ADeletedAccountIsGoneAndItsAddressIsFree) {
    const std::string address = "noa@valley.example";
    const auto askForCode = [&] {
        return CodeOf([&](auto told) { Session().EmailSignUp(address, "secret12", told); });
    };
    EXPECT_EQ(askForCode(), 200);
    EXPECT_EQ(CodeOf([&](auto told) { Session().EmailActive(address, peer->LastCode(), told); }), 200);
    ASSERT_TRUE(SignInByMail(address, "secret12"));
    // Taken while the session still has its public key, from which the path is made.
    const auto file = AccountFile();
    ASSERT_TRUE(exists(file));
    ASSERT_TRUE(Await(Session().RequestAccountRevokeLogin(LoginType::EMAIL, "")));
    // The state kept from before the last change has to go too, or the account could come back
    // from it at the next start.
    for (const char* rest : {"", ".before"})
        EXPECT_FALSE(exists(std::filesystem::path(file.string() + rest)));
    EXPECT_FALSE(SignInByMail(address, "secret12"));
    // An address in use is answered with 935501, so 200 means that it can be registered again.
    EXPECT_EQ(askForCode(), 200);
}

TEST_F(SessionTest, ACodeStaysGoodUntilItsAccountIsWritten) {
    SignIn();
    const std::string address = "guest@valley.example";
    EXPECT_EQ(CodeOf([&](auto told) { Session().LinkAccount(address, told); }), 200);
    const std::filesystem::path away = accounts.Path() + ".away";
    std::filesystem::rename(accounts.Folder(), away);
    std::int64_t reported = 0;
    // Not asked through CodeOf, because the request is still open after the first Settle. The
    // variable has to live until the alert has been answered.
    Session().ActiveLinkEmail(address, peer->LastCode(), "secret12",
                              [&](std::int64_t code, JToken) { reported = code; });
    Settle();
    EXPECT_THAT(ServerMessage(), testing::Optional(HasSubstr("저장할 수 없습니다")));
    EXPECT_EQ(TestLog::TakeErrors("the account can't be written"), 3);
    TestLog::ExpectError("No such file");

    std::filesystem::rename(away, accounts.Folder());
    // Sends the same number again. Had the first, unwritten attempt used it up, the server would
    // refuse it now and the player would be stuck with a spent code.
    ServerCanvas::Current()->OpenAlert()->OnClickCancel();
    Settle();
    EXPECT_EQ(reported, 200);
}

TEST_F(SessionTest, WhoBeginsAnewMayTakeHisOldName) {
    for (int guest = 0; guest < 2; ++guest) {
        SignInAgain();
        ASSERT_TRUE(Await(Session().SetUserName("Wanderer")));
        EXPECT_EQ(State().AccountInfo.Name, "Wanderer");
        // Forgets the stored login key, so the next round gets a new account while the old one
        // still bears the name on the server.
        QNPlayerPrefs::DeleteAll();
    }
}

TEST_F(SessionTest, TypedControlCharactersAreNeverSent) {
    bool hasFailed = false;
    // Put into a header unchanged, the line break would end it and begin another one named token.
    // The address is therefore refused on the client.
    const RestRequest request = Session().EmailSignUp("a@b.example\r\ntoken: x", "password", {},
                                                      [&](std::int64_t, JToken) { hasFailed = true; });
    // Checked without a Settle: the failure is reported before the call returns.
    EXPECT_TRUE(hasFailed && request.Ended());
    EXPECT_TRUE(peer->Sent.empty());
}

TEST_F(SessionTest, TheIntroNeedsNoSessionAndAllElseDoes) {
    EXPECT_THAT(peer->Ask({"global/getserverversion"}).body, HasSubstr(R"("tutorial":"1")"));
    EXPECT_EQ(peer->Ask({"global/geturl"}).body, "{}");
    EXPECT_EQ(peer->Ask({"global/getmaintenance"}).body, R"({"result":{"M":{}}})");
    EXPECT_THAT(peer->Ask({"base/getnowtimenonecheck"}).body,
                HasSubstr(std::to_string(DateTime(2026, 6, 3, 12).Ticks())));
    SignIn();
    // The public key is the right one, so only the token can be what the server objects to, be it
    // empty or made up.
    for (const std::string token : {"", "guessed"})
        EXPECT_EQ(
            peer->Ask({"userdata/getdata", {{"publickey", Session().publicKey}, {"token", token}}}).status,
            401);
}

}  // namespace
