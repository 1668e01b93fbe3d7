/*
 * Plays a minigame with random keys, taps, lost connections and day resets, then demands that the
 * way back to the lobby still works. SetUp signs in and starts a game, Step makes one random move,
 * and the test takes sixty steps before it waits for the lobby. The seed feeds both the game's
 * random source and the fixture's separate dice.
 */
#include "core/input/InputManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "support/game/TapsTest.h"

#include <random>

namespace {

// A player who presses anything in a minigame, while the server comes and goes and days begin. The parameter
// is his seed, and chooses the game.
class RandomRunsTest : public TapsTest, public testing::WithParamInterface<int> {
protected:
    void SetUp() override {
        TapsTest::SetUp();
        Random::Seed(static_cast<std::uint64_t>(GetParam()));
        Skip(TimeSpan::FromDays(7 * (GetParam() % 3)));
        SignInAgain();
        ASSERT_TRUE(GoToLobby());
        Rest();
        Taps({"OnClickMinigame", "OnClickStartButton"});
    }

    void Step() {
        constexpr KeyCode keys[] = {KeyCode::LeftArrow, KeyCode::RightArrow, KeyCode::UpArrow,
                                    KeyCode::DownArrow, KeyCode::Space,      KeyCode::Escape,
                                    KeyCode::I,         KeyCode::K,          KeyCode::U};
        constexpr const char* buttons[] = {"pauseButton",   "OnClickResume", "OnClickRetry",
                                           "OnClickGiveup", "OnClickExit",   "OnClickStartButton",
                                           "Left"};
        // 0 to 8 press a key, 9 to 15 tap a button (12 taps buttons[3], OnClickGiveup), 16 resets
        // the day, 17 loses the server, 18 and 19 find it. A longer array needs these bounds moved
        // too.
        const std::size_t chosen = Below(20);
        if (chosen < 9)
            PressKey(keys[chosen]);
        else if (chosen < 16)
            Tap(buttons[chosen - 9]);
        else if (chosen == 16)
            State().InvokeResetTimeEvent(true);
        else if (chosen == 17)
            LoseServer();
        else
            FindServer();
        Frames(static_cast<int>(Below(20)));
    }

    void LoseServer() {
        // Each request gets an empty answer until FindServer clears this hook; the one sent next
        // meets the loss at once.
        peer->GoBetween = [](const server::Request&, const TestServer::Answer& answer) { answer({}); };
        Session().RequestTalkGetData();
    }
    void FindServer() {
        peer->GoBetween = {};
        if (UIPopupAlert* question = ServerCanvas::Current()->OpenAlert()) question->OnClickCancel();
    }

private:
    std::size_t Below(std::size_t end) { return _dice() % end; }

    std::mt19937 _dice{static_cast<unsigned>(GetParam())};
};

TEST_P(RandomRunsTest, EndInTheLobby) {
    for (int step = 0; step < 60; ++step) Step();
    // Each call also moves one step homewards: the first button that takes a tap ends the turn,
    // and Escape is the last resort.
    const auto isHome = [this] {
        FindServer();
        if (InSight("UILobby") && UIManager::Instance()->IsDefault())
            return InputManager::Instance()->EnableInput();
        const bool isAnswered = Tap("OnClickOk") || Tap("OnClickExit") || Tap("OnClickGiveup");
        if (!isAnswered && !Tap("pauseButton")) PressKey(KeyCode::Escape);
        return false;
    };
    EXPECT_TRUE(WaitFor(isHome));
    EXPECT_EQ(Clock::TimeScale(), 1);
    EXPECT_FALSE(Input::MultiTouch());
}

INSTANTIATE_TEST_SUITE_P(Seeds, RandomRunsTest, testing::Range(0, 9));

}  // namespace
