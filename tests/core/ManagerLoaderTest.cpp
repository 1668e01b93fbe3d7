/*
 * Brings up the managers under several load types and checks when their instances exist, how long
 * a manual load takes, and what a log-out keeps or renews. The fixture fills an inactive object
 * and then activates it, after which the tests move time on by frames and look at the managers
 * through their static Instance and IsInstance. The last test stands outside the fixture, because
 * it needs a new world for each combination of load type and left-out manager.
 */
#include "core/ManagerLoader.h"

#include "app/Registration.h"
#include "core/AnalyticsManager.h"
#include "core/GameManager.h"
#include "core/LevelPlayManager.h"
#include "core/QNPlayerPrefs.h"
#include "core/ResourceManager.h"
#include "core/TimerManager.h"
#include "core/WindowScreenModeChecker.h"
#include "engine/content/Assets.h"
#include "engine/object/ComponentClass.h"
#include "engine/object/World.h"
#include "engine/window/Screen.h"
#include "net/RestApiManager.h"
#include "state/GameInfoManager.h"
#include "state/RedDotManager.h"
#include "support/Play.h"

#include <gtest/gtest.h>

namespace {

class ManagerLoaderTest : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterGame(); }
    void SetUp() override { ASSERT_TRUE(Assets::Current().OpenFolder("content")); }

    // A hidden object, so that its loader wakes only when all managers are there.
    Object& MakeManagers(ManagerLoadType type) {
        Object& managers = Object::Create("Managers");
        managers.SetActive(false);
        // The type has to be set while the object is still inactive, since the loader goes by it
        // from the moment it wakes.
        managers.Add<ManagerLoader>()._managerLoadType = type;
        managers.Add<RestApiManager>();
        managers.Add<ResourceManager>();
        managers.Add<GameManager>();
        managers.Add<GameInfoManager>();
        managers.Add<TimerManager>();
        managers.Add<LevelPlayManager>();
        managers.Add<WindowScreenModeChecker>();
        managers.SetActive(true);
        return managers;
    }

    World world;
};

TEST_F(ManagerLoaderTest, ManagersWaitForTheManualLoad) {
    MakeManagers(ManagerLoadType::Manual);
    EXPECT_FALSE(GameManager::IsInstance());
    bool loaded = false;
    ManagerLoader::Instance()->ManualLoad([&] { loaded = true; });
    // After 1.5 seconds the load is under way but not over: the session manager is there, while
    // the callback has yet to come.
    Pass(1.5f);
    EXPECT_TRUE(RestApiManager::IsInstance());
    EXPECT_FALSE(loaded);
    Pass(8);
    EXPECT_TRUE(loaded);
    EXPECT_TRUE(ManagerLoader::Instance()->IsLoadEnd);
    EXPECT_TRUE(GameManager::Instance()->IsLoadComplete());
}

TEST_F(ManagerLoaderTest, SlowFramesDoNotLengthenTheLoad) {
    MakeManagers(ManagerLoadType::Manual);
    ManagerLoader::Instance()->ManualLoad({});
    // Fifty frames make 2 seconds, the long one 2.5 and thirty more 3.7, just short of 3.75; the
    // last three reach 3.82. Time left over when a pause ends inside a frame must count towards
    // the next pause, or the load would end too late for this margin.
    Frames(50, 0.04f);
    Frames(1, 0.5f);
    Frames(30, 0.04f);
    EXPECT_FALSE(ManagerLoader::Instance()->IsLoadEnd) << "its pauses take 3.75 seconds";
    Frames(3, 0.04f);
    EXPECT_TRUE(ManagerLoader::Instance()->IsLoadEnd);
}

TEST_F(ManagerLoaderTest, ASecondLoaderLeavesTheFirstAlone) {
    MakeManagers(ManagerLoadType::FullLoad);
    const ManagerLoader* first = ManagerLoader::Instance();
    const GameManager* game = GameManager::Instance();
    MakeManagers(ManagerLoadType::FullLoad);
    // The frame gives work that the second set has put off a chance to run before the instances
    // are compared.
    world.Frame(0.01f);
    EXPECT_EQ(ManagerLoader::Instance(), first);
    EXPECT_EQ(GameManager::Instance(), game);
}

TEST_F(ManagerLoaderTest, SimpleStartsDoWithoutThePlayersState) {
    MakeManagers(ManagerLoadType::Simple);
    EXPECT_TRUE(GameManager::IsInstance());
    EXPECT_FALSE(GameInfoManager::IsInstance());
}

TEST_F(ManagerLoaderTest, LoggingOutRenewsWhatKnowsTheAccount) {
    MakeManagers(ManagerLoadType::FullLoad);
    // Turns false once the manager it refers to is destroyed, which is how the test tells a
    // renewed GameManager from a kept one.
    const Ref<GameManager> game(GameManager::Instance());
    const LevelPlayManager* videos = LevelPlayManager::Instance();
    RestApiManager::Instance()->serverType = ServerType::QA;
    RestApiManager::Instance()->publicKey = "me";
    TimerManager::Instance()->StartStopwatchEvent("a", 100, nullptr);
    GameManager::Instance()->SetUseHpBar(false);
    GameManager::Instance()->SetScreenMode(false);
    GameManager::Instance()->SetResolutionPC(0);
    // Set after the resolution option, so a renewed GameManager that applied option 0 again would
    // change the size and fail the last check.
    Screen::SetSize(1500, 800);  // by the window's border
    // No frame has run yet, so the flag is set by hand instead of waiting out the load.
    ManagerLoader::Instance()->IsLoadEnd = true;
    // The log-out has to finish even while game time stands still, and must put the scale back to
    // 1.
    Clock::SetTimeScale(0);

    // The second round logs out from the state that the first one left behind.
    for (int again = 0; again < 2; ++again) {
        const RoutineHandle clearing = ManagerLoader::Instance()->Clear();
        Pass(8);
        EXPECT_FALSE(clearing.Running());
    }
    ASSERT_TRUE(GameManager::IsInstance());
    EXPECT_FALSE(game);
    EXPECT_EQ(Clock::TimeScale(), 1);
    EXPECT_EQ(LevelPlayManager::Instance(), videos);
    EXPECT_EQ(RestApiManager::Instance()->serverType, ServerType::QA);
    EXPECT_EQ(RestApiManager::Instance()->publicKey, "");
    // Only 16 of the 100 seconds have passed, so the timer was dropped and did not run out.
    EXPECT_TRUE(TimerManager::Instance()->IsEndTimer("a"));
    EXPECT_FALSE(GameManager::Instance()->UseHpBar());
    EXPECT_FALSE(GameManager::Instance()->ScreenMode());
    EXPECT_EQ(Screen::Size(), glm::vec2(1500, 800));
}

TEST_F(ManagerLoaderTest, LoggingOutBeforeTheManagersAreThereChangesNothing) {
    MakeManagers(ManagerLoadType::Manual);
    EXPECT_FALSE(ManagerLoader::Instance()->Clear().Running());
}

// Scenes for tests may carry only some of the managers.
TEST(IncompleteManagersTest, TheOthersComeUp) {
    RegisterGame();
    constexpr const char* names[] = {
        "RestApiManager",   "ResourceManager",     "GameManager",        "TableManager",
        "LocalizeManager",  "SceneManager",        "UIManager",          "AudioManager",
        "GameInfoManager",  "InputManager",        "TimerManager",       "RedDotManager",
        "AnalyticsManager", "DeviceRotateChecker", "CustomLobbyManager", "SteamworksManager",
        "LevelPlayManager", "TutorialManager",     "DeepLinkManager",    "WindowScreenModeChecker"};
    for (const auto type : {ManagerLoadType::Manual, ManagerLoadType::FullLoad})
        for (const std::string_view missing : names) {
            SCOPED_TRACE(missing);
            World world;
            Assets::Current().OpenFolder("content");
            Object& managers = Object::Create("Managers");
            managers.SetActive(false);
            managers.Add<ManagerLoader>()._managerLoadType = type;
            // Each name must be registered by RegisterGame, because the result of the lookup is
            // dereferenced at once.
            for (const std::string_view name : names)
                if (name != missing) managers.Add(*ComponentClass::Find(name));
            managers.SetActive(true);
            // Only a manual load reports its end through the callback; for a full load the test
            // just has to get through the frames.
            bool ended = type != ManagerLoadType::Manual;
            if (!ended) ManagerLoader::Instance()->ManualLoad([&] { ended = true; });
            // These frames make 10 seconds, well beyond the pauses of a manual load.
            for (int i = 0; i < 200; ++i) world.Frame(0.05f);
            EXPECT_TRUE(ended);
        }
}

}  // namespace
