/*
 * Plays three minigames through the same windows, keys and touches a player uses, and checks what
 * can be seen, what is scored and what reaches the test server. A fixture goes to the lobby and
 * moves the calendar to the week of the wanted game. A test then starts a run, waits out the start
 * animation and lets simulated time pass until a condition holds. The server's answers can be
 * replaced through the peer, and a test that does so gives the link back before it checks the
 * recovery. Two further tests need no lobby and work directly on the tile field of the snake.
 */
#include "core/input/InputManager.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"
#include "engine/render/WorldCover.h"
#include "engine/window/Screen.h"
#include "minigames/flappy/FlappyBirdControl.h"
#include "minigames/flappy/FlappyBlock.h"
#include "minigames/flappy/FlappyBlockControl.h"
#include "minigames/flappy/FlappyItemCandy.h"
#include "minigames/host/MinigamePlayer.h"
#include "minigames/shaft/ShaftBlockManager.h"
#include "minigames/shaft/ShaftCharacterControl.h"
#include "minigames/shaft/ShaftGameManager.h"
#include "minigames/snake/SnakeGameManager.h"
#include "minigames/snake/SnakeMapControl.h"
#include "minigames/snake/SnakeMapGenerator.h"
#include "minigames/snake/UISnakeGame.h"
#include "net/ServerCanvas.h"
#include "state/events/MiniGameInfo.h"
#include "state/progress/RewardInfo.h"
#include "support/game/TapsTest.h"
#include "ui/SceneManager.h"
#include "ui/UIPopupAlert.h"

namespace {

// The tests begin in a week of the flight; the shaft comes a week later, then the snake.
class MinigamesTest : public TapsTest {
protected:
    // The base class sets up first, as the way to the lobby builds on it. A fatal failure here
    // keeps the test body from running.
    void SetUp() override {
        TapsTest::SetUp();
        ASSERT_TRUE(GoToLobby());
        Rest();
    }
    // The weeks count from the present moment of the test, not from its beginning: two calls with
    // 1 lead from the flight to the shaft and on to the snake, and 3 leads round to the flight
    // again. The minigame's window is open afterwards, so StartRun can follow directly. An ASSERT
    // that fails in here ends only this helper, not the test.
    void OpenWeek(int weeksLater) {
        Skip(TimeSpan::FromDays(7 * weeksLater));
        SignInAgain();
        ASSERT_TRUE(GoToLobby());
        Rest();
        Taps({"OnClickMinigame"});
    }
    // Roots of the active scene are searched first and the UI tree after them, because parts of a
    // game may live in either. The first match wins, so with several blocks in play the caller
    // gets just one of them.
    template <class T>
    static T& InWorld() {
        T* found = nullptr;
        for (Object* root : World::Current().ActiveScene().Roots())
            if (!found) found = root->GetInChildren<T>(false);
        if (!found) found = UIManager::Instance()->GetObject().GetInChildren<T>(false);
        EXPECT_TRUE(found);
        return *found;
    }
    // Input counts only when the start animation is over. The 2.6 seconds cover it, so a key
    // pressed right after this call already belongs to the run.
    void StartRun() {
        Taps({"OnClickStartButton"});
        Pass(2.6f);
    }
    // Reads the client's own state, so a run's result has to be settled before the call, which is
    // why callers Rest first.
    int BestScore(const std::string& group) { return State().MiniGameInfo.GetMiniGameData(group)->HighScore; }
};

TEST_F(MinigamesTest, AFlightIsPlayedPausedLeftAloneAndCounted) {
    Taps({"OnClickMinigame"});
    EXPECT_TRUE(InSight("UIMiniGame_flappybird"));
    StartRun();
    EXPECT_TRUE(World::Current().FindComponent<WorldCover>()) << "nobody sees the lobby behind it";
    EXPECT_TRUE(EventSystem::TopHit({960, 540})) << "nor touches its hero";
    auto& game = InWorld<FlappyBirdControl>();
    // The same pad button opens the pause in the first round and closes it in the second.
    for (const bool isPaused : {true, false}) {
        PressKey(KeyCode::JoystickButton7);
        EXPECT_EQ(InSight("UIMinigamePause_flappybird"), isPaused);
    }
    Pass(1);
    EXPECT_EQ(game.ActivatedWallCount(), 0) << "it waits for the first jump";
    PressKey(KeyCode::Space);
    EXPECT_TRUE(WaitFor([&] { return game.ActivatedWallCount() == 1; }, 1));

    PressKey(KeyCode::Escape);
    EXPECT_TRUE(InSight("UIMinigamePause_flappybird"));
    EXPECT_EQ(Clock::TimeScale(), 0);
    // The notice comes while the pause is open. The first Escape may close only the notice, and it
    // takes the second one to resume, which sets the time scale back to 1.
    ServerCanvas::Current()->ShowServerAlert({.message = "The night will be short."});
    PressKey(KeyCode::Escape);
    EXPECT_FALSE(ServerMessage());
    EXPECT_TRUE(InSight("UIMinigamePause_flappybird")) << "the key was for the notice before it";
    PressKey(KeyCode::Escape);
    Frames(2);
    EXPECT_FALSE(InSight("UIMinigamePause_flappybird"));
    EXPECT_EQ(Clock::TimeScale(), 1);

    // Nobody flaps any more, so the flight ends by itself. The pauses in between must not add to
    // the play count, which is 1.
    EXPECT_TRUE(WaitFor([] { return InSight("UIMinigameResult_flappybird"); }));
    Rest();
    EXPECT_EQ(State().MiniGameInfo.GetMiniGameData("flappybird")->PlayCount, 1);
    Taps({"OnClickExit"});
    EXPECT_TRUE(InSight("UIMiniGame_flappybird"));
    Taps({"OnClickMissionButton", "OnClickRewardReceive"});
    EXPECT_FALSE(State().RewardInfo.IsReceivable(RewardType::flappybird, "minigame_flappybird_play_01"));
}

TEST_F(MinigamesTest, APadMayComeAndGoDuringARun) {
    InputManager::Instance()->StartControllerCheck();
    // After the change 1.1 seconds pass, so that the controller check started above has time to
    // notice it.
    const auto plug = [](const std::string& pad) {
        InputEvents::Pad(0, pad);
        Pass(1.1f);
    };
    // Pushes the stick aside for 0.2 seconds and lets it go again, so that no deflection is left
    // for the next step. A hidden system pointer is taken as the sign that the stick moves the
    // cursor.
    const auto movesCursor = [] {
        InputEvents::Axis(InputEvents::PadAxis::LeftX, 1);
        Pass(0.2f);
        InputEvents::Axis(InputEvents::PadAxis::LeftX, 0);
        return !Screen::PointerShown();
    };
    Taps({"OnClickMinigame"});
    // In the first round the pad is there before the run starts, in the second it comes while the
    // run is on. The stick must be kept from the cursor either way.
    for (const bool comesLate : {false, true}) {
        if (!comesLate) plug("Pad");
        StartRun();
        if (comesLate) plug("Pad");
        EXPECT_FALSE(movesCursor()) << "the stick is for the game";
        plug("");
        // Escape opens the pause and U gives the run up. Back in the game's window the stick has
        // to move the cursor again.
        PressKey(KeyCode::Escape);
        PressKey(KeyCode::U);
        ASSERT_TRUE(InSight("UIMiniGame_flappybird"));
        plug("Pad");
        EXPECT_TRUE(movesCursor());
        plug("");
    }
}

TEST_F(MinigamesTest, AFlightBeginsAnewOrIsGivenUpFromItsPause) {
    Taps({"OnClickMinigame", "OnClickStartButton"});
    PressKey(KeyCode::Space);
    auto& game = InWorld<FlappyBirdControl>();
    EXPECT_EQ(game.ActivatedWallCount(), 0) << "taps count when the start animation is over";
    Pass(2.6f);
    // K begins the run anew, so the second round finds a fresh flight to pause. U then gives that
    // one up, and the window of the game is back.
    for (const KeyCode answer : {KeyCode::K, KeyCode::U}) {
        PressKey(KeyCode::Space);
        EXPECT_TRUE(WaitFor([&] { return game.ActivatedWallCount() == 1; }, 1));
        PressKey(KeyCode::Escape);
        PressKey(answer);
        EXPECT_EQ(Clock::TimeScale(), 1);
        EXPECT_FALSE(InSight("UIMinigamePause_flappybird"));
        Pass(2.6f);
    }
    EXPECT_TRUE(InSight("UIMiniGame_flappybird"));
    // Neither the flight begun anew nor the one given up may be reported as a result.
    EXPECT_EQ(peer->CountOf("userminigame/result"), 0);
    PressKey(KeyCode::Escape);
    Rest();
    EXPECT_TRUE(InSight("UILobby"));
}

TEST_F(MinigamesTest, MissionsAreClaimedOnceAndStayOpenWhenRefused) {
    const auto isOpen = [](const char* mission) {
        return State().RewardInfo.IsReceivable(RewardType::flappybird, mission);
    };
    // The result is reported by a plain request, which spares the test a flight of that score.
    ASSERT_TRUE(Await(Session().RequestMiniGameResult("minigame_flappybird", 30)));
    Taps({"OnClickMinigame", "OnClickMissionButton"});
    // The refused claim must leave the missions open, or the claims further down would have
    // nothing to receive.
    peer->Refuse("userminigame/getreward");
    Taps({"OnClickReceiveAll", "OnClickOk"});
    peer->GoBetween = nullptr;

    const int jade = State().GetAmount("i_free_cash");
    EXPECT_TRUE(Tap("OnClickRewardReceive"));
    // The second tap comes before the first claim has settled, and its own outcome is left open.
    // What matters is the amount: the reward of 10 is added once, not twice.
    Tap("OnClickRewardReceive");
    Rest();
    EXPECT_EQ(State().GetAmount("i_free_cash"), jade + 10);
    PressKey(KeyCode::Escape);
    Rest();
    // The count is taken after the single claim, so the check below sees just the requests of the
    // button for all. One request has to cover all missions that are left.
    const int claims = peer->CountOf("userminigame/getreward");
    Taps({"OnClickReceiveAll"});
    EXPECT_EQ(peer->CountOf("userminigame/getreward"), claims + 1);
    for (const char* mission :
         {"minigame_flappybird_play_01", "minigame_flappybird_score_01", "minigame_flappybird_score_02"})
        EXPECT_FALSE(isOpen(mission)) << mission;
    ExpectSameAfterSignIn();

    OpenWeek(3);  // of the flight again
    // The new flight week knows nothing of the old one: the score of 30 is gone, and a mission
    // that was claimed is open again.
    EXPECT_EQ(BestScore("flappybird"), 0);
    EXPECT_TRUE(isOpen("minigame_flappybird_play_01"));
}

TEST_F(MinigamesTest, WhoAimsAtThePassagesScoresInTheFlight) {
    Taps({"OnClickMinigame"});
    StartRun();
    // A fixed seed before the first jump makes the walls come in the same order each time, so the
    // simple pilot below meets the same course.
    Random::Seed(3);
    PressKey(KeyCode::Space);
    auto& game = InWorld<FlappyBirdControl>();
    Object& bird = InWorld<FlappyCharacterControl>().GetObject();
    // With the first wall comes a candy that is out of reach.
    EXPECT_TRUE(WaitFor([&] { return game.ActivatedWallCount() == 1; }, 1));
    auto& candy = *UIManager::Instance()->GetObject().GetInChildren<FlappyItemCandy>();
    InWorld<FlappyBlock>().SetBlock(0.5f, 0.4f, &candy);
    // The candy is moved far up, so that the bird, which stays near the passages, misses it. It
    // has to be taken away with its wall and not linger.
    RectTransform::Of(candy.GetObject()).SetAnchoredPosition({0, 480});
    // Gives the height of the lower wall's upper edge at the next passage. A block counts until it
    // is more than 100 behind the bird, as the bird must not sink while still inside. With blocks
    // at -150, -50 and 300 from the bird, the first is skipped, the second is taken and the third
    // is farther than the second. Without a block the bird's own height is returned, so the pilot
    // flaps and stays up.
    const auto passage = [&] {
        float nearest = 1e9f, height = bird.GetTransform().Position().y;
        for (FlappyBlock* block : UIManager::Instance()->GetObject().GetAllInChildren<FlappyBlock>(false)) {
            const Object& edge = *block->GetObject().Find("Bottom");
            const float ahead = edge.GetTransform().Position().x - bird.GetTransform().Position().x;
            if (ahead < -100 || ahead > nearest) continue;
            nearest = ahead;
            height = RectTransform::Of(const_cast<Object&>(edge)).WorldCorners()[1].y;
        }
        return height;
    };
    // 3000 frames of 0.02 seconds limit the flight to a minute, so a pilot that neither scores nor
    // crashes can't hang the test.
    for (int frame = 0; frame < 3000 && game.Score() < 8 && !InSight("UIMinigameResult_flappybird");
         ++frame) {
        // Flaps as soon as the bird is less than 70 above the edge: with the edge at 400 it flaps
        // at 469 but not at 470.
        if (bird.GetTransform().Position().y < passage() + 70) PressKey(KeyCode::Space);
        Frames(1, 0.02f);
    }
    EXPECT_GE(game.Score(), 8);
    EXPECT_FALSE(candy.ActiveSelf()) << "a missed candy comes back with another wall";
}

TEST_F(MinigamesTest, AFlapLiftsAsFarInAWindowOfAnyShape) {
    Taps({"OnClickMinigame"});
    StartRun();
    PressKey(KeyCode::Space);
    const Transform& bird = InWorld<FlappyCharacterControl>().GetTransform();
    // The sizes differ in width but are all 1080 high, so one divisor serves for all. A lift of
    // 0.065 is about 70 pixels, and the tolerance allows roughly 59 to 81.
    for (const glm::ivec2 size : {glm::ivec2(1920, 1080), glm::ivec2(1440, 1080), glm::ivec2(2560, 1080)}) {
        Screen::SetSize(size.x, size.y);
        Frames(1, 0.01f);
        const float start = bird.Position().y;
        // The key stays down for all 40 frames, 0.4 seconds, so what is measured is the rise from
        // a single press.
        InputEvents::Key(KeyCode::Space, true);
        float highest = start;
        for (int frame = 0; frame < 40; ++frame) {
            Frames(1, 0.01f);
            highest = std::max(highest, bird.Position().y);
        }
        InputEvents::Key(KeyCode::Space, false);
        EXPECT_NEAR((highest - start) / 1080, 0.065f, 0.01f) << size.x;
    }
}

TEST_F(MinigamesTest, TheShaftKeepsABestScoreAndLeavesNothingBehind) {
    OpenWeek(1);
    EXPECT_TRUE(InSight("UIMiniGame_shaft"));
    StartRun();
    auto& game = InWorld<ShaftGameManager>();
    EXPECT_EQ(game.State(), ShaftGameManager::GameState::Waiting);
    EXPECT_EQ(game.Hp(), 3);
    // The first direction turns Waiting into Playing. No other key follows, so the character is
    // left to its fate and the result must open within the time given.
    PressKey(KeyCode::RightArrow);
    EXPECT_EQ(game.State(), ShaftGameManager::GameState::Playing);
    EXPECT_TRUE(WaitFor([] { return InSight("UIMinigameResult_shaft"); }, 60));
    Rest();
    EXPECT_GE(BestScore("shaft"), 10);

    Taps({"OnClickRetry"});
    Pass(2.6f);
    PressKey(KeyCode::LeftArrow);
    // Leaves in the middle of the second run, without pause or result, so the way home itself has
    // to clear the shaft out of the scene.
    UIManager::Instance()->GoHome();
    Rest();
    EXPECT_TRUE(InSight("UILobby"));
    for (Object* root : World::Current().ActiveScene().Roots()) {
        const auto* shaft = root->GetInChildren<ShaftGameManager>(false);
        EXPECT_FALSE(shaft) << root->Name();
    }
}

TEST_F(MinigamesTest, ButtonsOfTheShaftCountAsLongAsTheyAreHeld) {
    OpenWeek(1);
    StartRun();
    const Body& character = *InWorld<ShaftCharacterControl>().Get<Body>();
    const glm::vec2 left{170, 170}, right{1750, 170};
    // Three frames let a touch reach the character's body before its sideways speed is read. Below
    // zero is left, above is right.
    const auto pace = [&] {
        Frames(3);
        return character.Velocity().x;
    };
    InputEvents::TouchDown(0, left);
    EXPECT_LT(pace(), 0);
    // Both buttons held cancel each other out. Lifting the left finger must then let the right one
    // count without a new press.
    InputEvents::TouchDown(1, right);
    EXPECT_EQ(pace(), 0);
    InputEvents::TouchUp(0);
    EXPECT_GT(pace(), 0);
    PressKey(KeyCode::Escape);
    // The finger is lifted while the game is paused. If the release were missed, the character
    // would go on walking right after the resume.
    InputEvents::TouchUp(1);
    Frames(2);
    PressKey(KeyCode::Escape);
    EXPECT_EQ(pace(), 0);
}

TEST_F(MinigamesTest, AnimalsJoinTheLineUntilItMeetsTheEdge) {
    OpenWeek(2);
    StartRun();
    auto& game = InWorld<SnakeGameManager>();
    SnakeControl& line = game.Snake();
    SnakeField& field = *game.MapControl().Map();
    EXPECT_EQ(game.MapControl().AnimalCount(), 40);
    const glm::ivec2 start = line.Body().back();
    // An animal is put two tiles to the right of the head, which is the last element of the body,
    // so the line is sure to meet one on its way.
    field[start + glm::ivec2(2, 0)] = SnakeTile::Animal;
    PressKey(KeyCode::RightArrow);
    PressKey(KeyCode::LeftArrow);  // nobody turns back
    EXPECT_EQ(line.Direction(), glm::ivec2(1, 0));
    EXPECT_TRUE(WaitFor([&] { return line.Body().size() == 2; }, 2));
    EXPECT_EQ(game.Score(), 1);
    EXPECT_TRUE(WaitFor([] { return InSight("UIMinigameResult_snake"); }, 60));
    Rest();
    EXPECT_GE(BestScore("snake"), 1);
    Taps({"OnClickRetry"});
    EXPECT_EQ(game.Score(), 0);
    // The Ref may find the manager gone or merely switched off after going home. The check below
    // accepts both, but not one that is still active.
    const Ref<SnakeGameManager> left = &game;
    UIManager::Instance()->GoHome();
    Rest();
    EXPECT_TRUE(InSight("UILobby"));
    EXPECT_FALSE(left && left->ActiveInHierarchy());
}

TEST_F(MinigamesTest, TwoQuickTurnsOfTheSnakeTakeAStepEach) {
    using enum KeyCode;
    // Each pair holds the keys and the head's way after two steps, with the line moving right
    // before. Up and Left give (0, 1) and (-1, 0), together (-1, 1). In the last case Down comes
    // before a step upward was made, so it replaces Up instead of being dropped as a turn back,
    // and both steps go down.
    const std::pair<std::vector<KeyCode>, glm::ivec2> cases[] = {
        {{UpArrow, LeftArrow}, {-1, 1}},
        {{UpArrow, RightArrow}, {1, 1}},
        {{UpArrow, DownArrow}, {0, -2}},  // a slip
    };
    OpenWeek(2);
    StartRun();
    SnakeControl& line = InWorld<SnakeGameManager>().Snake();
    for (const auto& [keys, way] : cases) {
        PressKey(RightArrow);
        const glm::ivec2 before = line.Body().back();
        // The keys come one frame apart and stay down, so the second arrives while the first still
        // waits for its step.
        for (const KeyCode key : keys) {
            InputEvents::Key(key, true);
            Frames(1);
        }
        // A step is seen by the head changing its tile. Its place is captured anew for each round,
        // so two different steps are awaited.
        for (int step = 0; step < 2; ++step)
            WaitFor([&, last = line.Body().back()] { return line.Body().back() != last; }, 1);
        EXPECT_EQ(line.Body().back() - before, way) << NameOf(keys.back());
        for (const KeyCode key : keys) InputEvents::Key(key, false);
        // Each case needs a line without old turns. The reference taken before the loop is used
        // on, so a retry has to keep the same object.
        UIManager::Instance()->GetUI<MinigamePlayer>()->Retry();
        Pass(2.6f);
    }
}

// Obstacles keep a free ring, also around the start, and the outer tiles are free.
TEST(SnakeMapTest, EveryFreeTileCanBeReached) {
    for (int seed = 0; seed < 20; ++seed) {
        Random::Seed(static_cast<std::uint64_t>(seed));
        SnakeField field(25, 25);
        // The 3 by 3 square covers the tiles 11 to 13 both ways, the middle of the 25 by 25 field,
        // and keeps the start clear as one more object.
        field.PlaceObject({SnakeField::Square(3), SnakeTile::Obstacle, {11, 11}});
        SnakeMapGenerator::GenerateMap(field, 30, 8);
        EXPECT_GE(field.Objects().size(), 36u);
        for (const auto& [key, one] : field.Objects())
            for (const auto& [otherKey, other] : field.Objects()) {
                const glm::ivec2 from = one.Position(), to = other.Position();
                // Two objects need a whole free tile between them on at least one axis. One at x 0
                // with width 3 covers 0 to 2. A neighbour at 3 fails, since 3 > 3 is false, and
                // one at 4 passes with column 3 free.
                if (key != otherKey)
                    EXPECT_TRUE(from.x > to.x + other.Width() || to.x > from.x + one.Width() ||
                                from.y > to.y + other.Height() || to.y > from.y + one.Height());
            }
    }
}

TEST(SnakeMapTest, AnObjectOfAnyShapeIsStampedOnceAndTakenAway) {
    // Draws the field with the top row first, as y grows upward, and ends each row with a slash.
    // Whatever is not ground becomes a '#'.
    const auto rows = [](const SnakeField& field) {
        std::string text;
        for (int y = field.Height() - 1; y >= 0; --y, text += '/')
            for (int x = 0; x < field.Width(); ++x) text += field[{x, y}] == SnakeTile::Ground ? '.' : '#';
        return text;
    };
    SnakeField field(3, 3);
    // The shape is written with its top row first and the position is its lower left corner. So it
    // fills (1, 0), (2, 0) and (1, 1), and its zero leaves (2, 1) free, which is why a single tile
    // still fits there.
    const SnakeField::MapObject hook({{1, 0}, {1, 1}}, SnakeTile::Obstacle, {1, 0});
    EXPECT_FALSE(field.CollisionCheck(hook));
    EXPECT_TRUE(field.CollisionCheck(hook, {2, 0})) << "it would reach beyond the field";
    field.PlaceObject(hook);
    EXPECT_EQ(rows(field), ".../.#./.##/");
    EXPECT_TRUE(field.CollisionCheck(SnakeField::Square(2), {0, 0}));
    EXPECT_FALSE(field.CollisionCheck(SnakeField::Square(1), {2, 1}));

    field.PlaceObject({SnakeField::Square(2), SnakeTile::Animal, {0, 0}}, true);
    // The swap carries one tile of the hook from (1, 0) to (0, 2) and so leaves a trace. If the
    // hook were stamped a second time, the bottom row would read ".##" again.
    field.SwapTile({1, 0}, {0, 2});
    field.PlaceObject(hook);
    EXPECT_EQ(rows(field), "#../.#./..#/") << "neither one that doesn't fit nor one that is there already";
    EXPECT_EQ(field.GetObject(hook.Key())->Position(), glm::ivec2(1, 0));

    // An object that was never placed takes nothing away. Removing the hook clears the tiles of
    // its shape, while the tile swapped to (0, 2) is no longer among them and stays.
    field.RemoveObject({SnakeField::Square(3), SnakeTile::Obstacle});
    field.RemoveObject(hook);
    EXPECT_EQ(rows(field), "#../.../.../");
    EXPECT_FALSE(field.GetObject(hook.Key()));
}

TEST_F(MinigamesTest, AResultOpensWithoutTheServerWhichGetsTheScoreLater) {
    Taps({"OnClickMinigame"});
    StartRun();
    PressKey(KeyCode::Space);
    // Each request gets an empty answer at once and never reaches the peer, as if the server were
    // gone.
    peer->GoBetween = [](const server::Request&, const TestServer::Answer& answer) { answer({}); };
    EXPECT_TRUE(WaitFor([] { return InSight("UIMinigameResult_flappybird"); }, 5));
    EXPECT_TRUE(WaitFor([] { return ServerMessage().has_value(); }));
    Pass(1);
    PressKey(KeyCode::U);
    EXPECT_TRUE(InSight("UIMinigameResult_flappybird")) << "the server's message comes first";
    peer->GoBetween = {};
    // The link is back before the alert is closed, so the score that was held back can get
    // through. The play count of 1 shows that it did, and only once.
    ServerCanvas::Current()->OpenAlert()->OnClickCancel();
    Rest();
    EXPECT_EQ(State().MiniGameInfo.GetMiniGameData("flappybird")->PlayCount, 1);
    Taps({"OnClickRetry"});
    EXPECT_FALSE(InSight("UIMinigameResult_flappybird"));
}

TEST_F(MinigamesTest, NobodyLeavesAResultBeforeTheServerHasTheScore) {
    Taps({"OnClickMinigame"});
    StartRun();
    PressKey(KeyCode::Space);
    std::function<void()> reply;
    // Keeps the answer back until the test calls reply. The request and the answer are copied into
    // it, since the references end with this call, and the peer is asked only when reply runs.
    peer->GoBetween = [&](const server::Request& request, const TestServer::Answer& answer) {
        reply = [=, this] { answer(peer->Ask(request)); };
    };
    EXPECT_TRUE(WaitFor([] { return InSight("UIMinigameResult_flappybird"); }));
    // A fresh result ignores input for a moment anyway. After 2 seconds that is over, so the keys
    // below can be held up only by the missing answer.
    Pass(2);
    for (const KeyCode key : {KeyCode::U, KeyCode::Escape}) {
        PressKey(key);
        EXPECT_TRUE(InSight("UIMinigameResult_flappybird"));
    }
    peer->GoBetween = {};
    reply();
    Settle();
    PressKey(KeyCode::U);
    EXPECT_TRUE(InSight("UIMiniGame_flappybird"));
}

// A refusal, a server that is gone and a slow one alike.
TEST_F(MinigamesTest, ARunWaitsBehindWhatTheServerSays) {
    Taps({"OnClickMinigame"});
    StartRun();
    PressKey(KeyCode::Space);
    peer->GoBetween = [](const server::Request&, const TestServer::Answer& answer) { answer({}); };
    // The request has nothing to do with the flight, but its failure brings up the server's
    // message in the middle of the run.
    Session().RequestTalkGetData();
    EXPECT_TRUE(WaitFor([] { return ServerMessage().has_value(); }, 1));
    Pass(5);
    // In a pause U would give the run up. Here the message lies before the pause and has to take
    // the key, so the run can still be resumed afterwards.
    PressKey(KeyCode::U);
    EXPECT_TRUE(InSight("UIMinigamePause_flappybird"));
    peer->GoBetween = {};
    ServerCanvas::Current()->OpenAlert()->OnClickCancel();
    Rest();
    Taps({"OnClickResume"});
    EXPECT_EQ(Clock::TimeScale(), 1);
    EXPECT_EQ(peer->CountOf("userminigame/result"), 0);
}

TEST_F(MinigamesTest, NoRunBeginsAfterTheGameHasClosed) {
    Taps({"OnClickMinigame"});
    StartRun();
    PressKey(KeyCode::Space);
    EXPECT_TRUE(WaitFor([] { return InSight("UIMinigameResult_flappybird"); }));
    Rest();
    // The result is still open while the flight's week passes. Trying again must then lead to the
    // notice and not into a run of a game that has closed.
    Skip(TimeSpan::FromDays(7));
    State().InvokeResetTimeEvent(true);
    Settle();
    Taps({"OnClickRetry"});
    EXPECT_FALSE(InSight("MinigamePlayer"));
    EXPECT_TRUE(InSight("UIPopupAlert")) << "a new day has begun";
}

TEST_F(MinigamesTest, ANewDayIsToldWhenThePlayerLeavesTheGame) {
    Taps({"OnClickMinigame"});
    StartRun();
    PressKey(KeyCode::Space);
    // The event comes during the run, so the notice has to wait until the player goes back from
    // the result. The run itself still counts.
    State().InvokeResetTimeEvent(true);
    Settle();
    EXPECT_FALSE(InSight("UIPopupAlert"));
    EXPECT_TRUE(WaitFor([] { return InSight("UIMinigameResult_flappybird"); }));
    Rest();
    Taps({"OnClickExit"});
    EXPECT_TRUE(InSight("UIPopupAlert"));
    Taps({"OnClickOk"});
    EXPECT_TRUE(InSight("UILobby"));
    EXPECT_EQ(State().MiniGameInfo.GetMiniGameData("flappybird")->PlayCount, 1);
}

TEST_F(MinigamesTest, ALostSessionEndsTheRunAndLeavesTimeAlone) {
    OpenWeek(1);
    StartRun();
    PressKey(KeyCode::LeftArrow);
    // A 401 ends the session, whichever request it answers, and leads back to the intro while the
    // run is still on.
    peer->GoBetween = [](const server::Request&, const TestServer::Answer& answer) {
        answer({401, R"({"message": "Verification Failed.", "status": 401})"});
    };
    Session().RequestTalkGetData();
    EXPECT_TRUE(WaitFor([] { return SceneManager::Current() == SceneState::IntroScene; }));
    peer->GoBetween = {};
    EXPECT_TRUE(WaitFor([] { return !UIManager::Instance()->GetUIByName("MinigamePlayer"); }));
    // Time scale and multi-touch are global and would outlast the game, so the run has to give
    // both back even when it is torn down from outside.
    EXPECT_EQ(Clock::TimeScale(), 1);
    EXPECT_FALSE(Input::MultiTouch());
}

// The first direction after the pause begins the run.
TEST_F(MinigamesTest, ArrowKeysInAPauseStartNothing) {
    OpenWeek(1);
    StartRun();
    PressKey(KeyCode::Escape);
    PressKey(KeyCode::RightArrow);
    Taps({"OnClickResume"});
    auto& shaft = InWorld<ShaftGameManager>();
    EXPECT_EQ(shaft.State(), ShaftGameManager::GameState::Waiting);
    UIManager::Instance()->GoHome();
    Rest();

    // One week on from the shaft comes the snake.
    OpenWeek(1);
    StartRun();
    SnakeControl& line = InWorld<SnakeGameManager>().Snake();
    PressKey(KeyCode::Escape);
    PressKey(KeyCode::RightArrow);
    Taps({"OnClickResume"});
    // A direction of zero means the line has not set out yet, so the arrow pressed in the pause
    // was not kept for later.
    EXPECT_EQ(line.Direction(), glm::ivec2(0));
    PressKey(KeyCode::UpArrow);
    EXPECT_EQ(line.Direction(), glm::ivec2(0, 1));
}

TEST_F(MinigamesTest, TheTapOnThePauseIsNoJump) {
    Taps({"OnClickMinigame"});
    StartRun();
    auto& game = InWorld<FlappyBirdControl>();
    const auto touch = [](glm::vec2 place) {
        InputEvents::TouchDown(0, place);
        Frames(1);
        InputEvents::TouchUp(0);
        Frames(1);
    };
    // This place lies on the pause button in the upper right corner. No wall comes before the
    // first jump, so a count of 0 after the resume shows that the touch did not reach the bird.
    touch({1832, 1000});
    EXPECT_TRUE(InSight("UIMinigamePause_flappybird"));
    Taps({"OnClickResume"});
    EXPECT_EQ(game.ActivatedWallCount(), 0);
    touch({900, 300});
    EXPECT_EQ(game.ActivatedWallCount(), 1);
}

TEST_F(MinigamesTest, AThumbSlidesOverTheButtonsOfTheSnakeAndAnotherOneCountsBesideIt) {
    OpenWeek(2);
    StartRun();
    SnakeControl& line = InWorld<SnakeGameManager>().Snake();
    // Takes the place from the button's own rectangle, so the touches still hit when the pad is
    // laid out differently.
    const auto middleOf = [](const char* button) {
        const auto& rect = RectTransform::Of(*InWorld<UIDpad>().GetObject().Find(button));
        return glm::vec2(rect.GetTransform().TransformPoint({rect.Area().Centre(), 0}));
    };
    InputEvents::TouchDown(0, middleOf("Right"));
    Frames(1);
    EXPECT_EQ(line.Direction(), glm::ivec2(1, 0));
    // The finger moves on without being lifted, so the button it slides onto has to take over
    // without a new press.
    InputEvents::TouchMoved(0, middleOf("Up"));
    Frames(1);
    EXPECT_EQ(line.Direction(), glm::ivec2(0, 1));
    Pass(0.3f);
    InputEvents::TouchDown(1, middleOf("Left"));
    Frames(1);
    EXPECT_EQ(line.Direction(), glm::ivec2(-1, 0));
    Pass(0.3f);
    InputEvents::TouchUp(1);
    Frames(1);
    EXPECT_EQ(line.Direction(), glm::ivec2(0, 1)) << "the first one still holds";
    InputEvents::TouchUp(0);
}

TEST_F(MinigamesTest, ASlidingBlockStopsAtTheWallOfTheShaft) {
    OpenWeek(1);
    StartRun();
    auto& character = InWorld<ShaftCharacterControl>();
    EXPECT_TRUE(WaitFor([&] { return character.Ground() == ShaftCharacterControl::GroundState::Ground; }));
    // From 3 to either side the character is pushed outward by 4 in each of 40 frames, as a
    // sliding block would do it. It has to end up near 3.65, held by the wall.
    for (const float side : {-1.0f, 1.0f}) {
        character.GetTransform().SetLocalPosition({side * 3, 3, 1});
        for (int frame = 0; frame < 40; ++frame) {
            character.SetForceMovement({side * 4, 0, 0});
            Frames(1);
        }
        EXPECT_NEAR(character.GetTransform().Position().x, side * 3.65f, 0.2f);
    }
}

TEST_F(MinigamesTest, TheEndOfAGameIsToldByThePlayersOwnClock) {
    // With an offset of two hours the end reads 16:59, which is 14:59 without one.
    Clock::SetLocalOffset(TimeSpan::FromHours(2));
    Taps({"OnClickMinigame"});
    EXPECT_EQ(Says("UIMiniGame_flappybird", "remainTimeTmp"), "Until 2026-6-7 16:59");
}

TEST_F(MinigamesTest, AnotherFingerFlapsBesideOneThatRests) {
    Taps({"OnClickMinigame"});
    StartRun();
    const Body& bird = *InWorld<FlappyCharacterControl>().Get<Body>();
    InputEvents::TouchDown(0, {900, 300});
    // The first finger stays down while its flap wears off. The second one has to lift the bird
    // again though the first was never released.
    Pass(0.3f);
    const float before = bird.Velocity().y;
    InputEvents::TouchDown(1, {700, 300});
    Frames(1);
    EXPECT_GT(bird.Velocity().y, before);
    InputEvents::TouchUp(0);
    InputEvents::TouchUp(1);
}

TEST_F(MinigamesTest, WhoeverStillFlapsSeesTheResultFirst) {
    Taps({"OnClickMinigame"});
    StartRun();
    PressKey(KeyCode::Space);
    const auto isOpen = [] { return InSight("UIMinigameResult_flappybird"); };
    ASSERT_TRUE(WaitFor(isOpen));
    // Escape, Retry and Exit come at about 0, 0.3 and 0.6 seconds after the result opens and must
    // do nothing, as they may still be meant for the flight. The Retry after another 0.3 seconds
    // has to work.
    PressKey(KeyCode::Escape);
    Pass(0.3f);
    EXPECT_TRUE(Tap("OnClickRetry"));
    Pass(0.3f);
    EXPECT_TRUE(Tap("OnClickExit"));
    EXPECT_TRUE(isOpen());
    Pass(0.3f);
    EXPECT_TRUE(Tap("OnClickRetry"));
    EXPECT_FALSE(isOpen()) << "nobody waits for more than a second";
}

TEST_F(MinigamesTest, ARunThatIsLostIsCountedAndNotGivenUp) {
    // Tries both ways into the pause, the key and the button, and tells by the stopped time
    // whether one of them worked.
    const auto triesToLeave = [] {
        PressKey(KeyCode::Escape);
        Tap("pauseButton");
        return Clock::TimeScale() == 0;
    };
    Taps({"OnClickMinigame"});
    StartRun();
    PressKey(KeyCode::Space);
    ASSERT_TRUE(WaitFor([&] { return InWorld<FlappyBirdControl>().ActivatedWallCount() == 1; }, 1));
    auto& bird = InWorld<FlappyCharacterControl>();
    // Hands the bird a wall's collider directly, so the run is lost at once and the moment between
    // the hit and the result can be tested.
    for (auto* part : InWorld<FlappyBlock>().GetObject().GetAllInChildren<Collider>())
        if (part->GetObject().Tag() == "Wall") bird.OnTriggerEntered(*part);
    EXPECT_FALSE(triesToLeave());
    EXPECT_TRUE(WaitFor([] { return InSight("UIMinigameResult_flappybird"); }));
    UIManager::Instance()->GoHome();
    Rest();

    OpenWeek(1);
    StartRun();
    PressKey(KeyCode::RightArrow);
    // Three hits' worth of damage takes all the hp the character starts with.
    InWorld<ShaftCharacterControl>().Hit(3);
    EXPECT_FALSE(triesToLeave());
    EXPECT_TRUE(WaitFor([] { return InSight("UIMinigameResult_shaft"); }));
}

TEST_F(MinigamesTest, TheLaserStopsAJumpAndTheHeroBlinks) {
    OpenWeek(1);
    StartRun();
    auto& hero = InWorld<ShaftCharacterControl>();
    hero.GetTransform().SetLocalPosition({0, 4, 1});
    hero.Jump(14);
    // From 3 hp the laser takes one, and the heights are followed only from this moment on.
    // Without the stop the speed of 14 would carry him farther up.
    ASSERT_TRUE(WaitFor([&] { return hero.CurrentHp() == 2; }, 1));
    float highest = 0;
    int hidden = 0;
    for (int frame = 0; frame < 20; ++frame) {
        highest = std::max(highest, hero.GetTransform().Position().y);
        const auto poses = hero.GetObject().GetAllInChildren<SpriteRenderer>(false);
        // A frame counts as hidden when none of the hero's sprites is enabled. Of 20 frames 4 to
        // 16 may be hidden, so he neither stays visible throughout nor vanishes.
        hidden += std::ranges::none_of(poses, &SpriteRenderer::Enabled);
        Frames(1);
    }
    EXPECT_LT(highest, 6) << "he can be seen";
    EXPECT_GT(hidden, 3);
    EXPECT_LT(hidden, 17);
}

// Whoever does what the hint says, and nothing else, lands on a few blocks.
TEST_F(MinigamesTest, WalkingToAnySideBeginsARunInTheShaft) {
    OpenWeek(1);
    StartRun();
    for (const KeyCode side : {KeyCode::LeftArrow, KeyCode::RightArrow}) {
        auto& character = InWorld<ShaftCharacterControl>();
        InputEvents::Key(side, true);
        Pass(3);
        InputEvents::Key(side, false);
        EXPECT_EQ(character.State(), ShaftCharacterControl::CharacterState::Idle);
        EXPECT_EQ(character.CurrentHp(), 3);
        // Escape and K begin the run anew, so the other side is tried from the same start with
        // full hp.
        PressKey(KeyCode::Escape);
        PressKey(KeyCode::K);
        Pass(2.6f);
    }
}

TEST_F(MinigamesTest, ABlockCanBeSeenThoughTheRunBeforeEndedAsItAppeared) {
    OpenWeek(1);
    StartRun();
    const auto& blocks = InWorld<ShaftBlockManager>().ActivatedBlocks();
    // Switches the blocks on by hand and retries in the same moment, so the old run ends just as
    // they appear. Their sprites must not stay disabled in the new one.
    for (const auto& block : blocks) block->SetActive(true);
    UIManager::Instance()->GetUI<MinigamePlayer>()->Retry();
    for (const auto& block : blocks) EXPECT_TRUE(block->GetInChildren<SpriteRenderer>()->Enabled());
}

}  // namespace
