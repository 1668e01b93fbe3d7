#pragma once

#include "engine/object/World.h"
#include "net/RestApiManager.h"
#include "state/GameInfoManager.h"
#include "support/Play.h"
#include "support/TestLog.h"
#include "support/game/TestServer.h"

#include <gmock/gmock.h>

// The whole game on the shipped content, with all managers up and a new guest signed in at the game's own
// server. No scene is loaded. It is noon of a Wednesday on the server, and the calendar moves only with the
// frames.
//
//     TEST_F(MyTest, SellsAPellet) {
//         Give({{"i_gold", 500}});
//         ASSERT_TRUE(Await(Session().RequestStoreUseStore("goods_pellet", 1, "store")));
//         EXPECT_EQ(State().GetAmount("i_exp_pellet_01"), 30);
//         ExpectSameAfterSignIn();
//     }
class SignedInTest : public testing::Test {
protected:
    static void SetUpTestSuite();
    void SetUp() override;

    // The two halves of SetUp, for fixtures that have something to do in between, such as `peer->Listen()`.
    void StartGame(const std::filesystem::path& accountFolder = {});
    void SignIn();
    // Forgets all that the game knows of the player, as a new start would, and signs in with the saved key.
    void SignInAgain();
    void ForgetPlayer();

    static RestApiManager& Session() { return *RestApiManager::Instance(); }
    static GameInfoManager& State() { return *GameInfoManager::Instance(); }

    // Lets frames pass until no request is left, or until the server's pop-up is on the screen.
    void Settle();
    // The same, and says whether the request was answered.
    [[nodiscard]] bool Await(const RestRequest& request);
    // The same for a request that the server must refuse: closes the pop-up and gives its message.
    std::string RefusalOf(const RestRequest& request);
    // The message of the server's pop-up; none when there is none.
    static std::optional<std::string> ServerMessage();
    // How far a quest has come: an achievement by its group, any other by its id.
    static int QuestCount(const std::string& key);

    // These change the account behind the game's back, and then sign in again.
    void Edit(const std::function<void(server::Player&)>& change);
    void Give(const server::Goods& goods);
    // Wins stages with all stars, through the requests of the game, with action points and tickets to spare.
    void Win(const std::vector<std::string>& stageTids);
    // The same for a main stage, whose experience goes to the heroes of the last team.
    void WinWithTheTeam(const std::string& stageTid);
    // Moves the calendars of game and server; no frame passes.
    void Skip(TimeSpan time);

    // What the game has made of the replies so far must be what a new sign-in gives.
    void ExpectSameAfterSignIn();

    World world;
    std::unique_ptr<TestServer> peer;
    // Set it in a fixture's constructor to meet the prologue, the tutorials and all stories. Other players
    // have done the first two, and skip what else begins.
    bool isNewcomer = false;
};

// The same with real HTTP between game and server, for the tests of the requests themselves.
class OverHttpTest : public SignedInTest {
protected:
    void SetUp() override {
        StartGame();
        peer->Listen();
        SignIn();
    }
};
