/*
 * Runs the game from its intro scene in a temporary folder, with a test server that keeps its
 * accounts there too. Start builds the world, and the tests then move on by waiting for objects or
 * scenes and tapping names: language, title, lobby. Because the folder outlives a world, a second
 * Start within a test plays the next launch on the same device.
 */
#include "app/Registration.h"
#include "core/DeepLinkManager.h"
#include "core/GameManager.h"
#include "core/LocalizeManager.h"
#include "core/ManagerLoader.h"
#include "core/QNPlayerPrefs.h"
#include "engine/content/Assets.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/storage/Storage.h"
#include "engine/ui/EventSystem.h"
#include "scenes/intro/UILanguageSetting.h"
#include "support/Play.h"
#include "support/TempFolder.h"
#include "support/game/TestServer.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/dialogs/UIPopupGameClose.h"

#include <gtest/gtest.h>

#include <memory>

namespace {

// The shipped game on a new device, from its start on.
class IntroTest : public testing::Test {
protected:
    // The registration is done once for the suite, before the first world is made.
    static void SetUpTestSuite() { RegisterGame(); }
    void SetUp() override { Start(); }
    void Start() {
        if (world) world->NotifyQuit();
        // The old world goes before the new one is built; assignment alone would construct the new
        // world while the old one still existed.
        world.reset();
        world = std::make_unique<World>();
        Storage::Open(folder.Folder());
        // The device speaks French and the tests choose Japanese, so a Japanese result can't come
        // from the device's own setting.
        Device::SetLanguage(SystemLanguage::French);
        Assets::Current().OpenFolder("content");
        server = std::make_unique<TestServer>(folder.Folder() / "accounts");
        world->LoadScene("IntroScene");
    }

    bool Asks() const { return world->FindComponent<UILanguageSetting>() != nullptr; }
    bool IsTitleReady() {
        return WaitFor([&] { return world->Find("touch") != nullptr; });
    }
    void ChooseJapanese() {
        ASSERT_TRUE(WaitFor([&] { return Asks(); }));
        Pass(0.5f);
        ASSERT_TRUE(Tap("Japanese"));
        ASSERT_TRUE(Tap("OnClickOk"));
    }
    void EnterLobby() {
        ASSERT_TRUE(IsTitleReady());
        // The tap itself is the condition: it is tried again until the button can be hit, and the
        // first hit ends the wait.
        ASSERT_TRUE(WaitFor([&] { return Tap("GameStart"); }));
        ASSERT_TRUE(WaitFor([&] { return world->ActiveScene().Name() == "LobbyScene"; }));
        Pass(3);
    }

    // Members are destroyed from the last to the first, so server and world are gone before the
    // folder that they use is removed.
    TempFolder folder;
    std::unique_ptr<World> world;
    std::unique_ptr<TestServer> server;
};

TEST_F(IntroTest, ANewPlayerChoosesALanguageAndEntersTheLobby) {
    ChooseJapanese();
    EnterLobby();
    EXPECT_TRUE(ManagerLoader::Instance()->IsLoadEnd);
    EXPECT_EQ(LocalizeManager::Instance()->CurrnetLanguage(), SystemLanguage::Japanese);
    EXPECT_EQ(SceneManager::Current(), SceneState::LobbyScene);
}

TEST_F(IntroTest, ALogOutLeadsBackToTheTitleInTheNewLanguage) {
    ChooseJapanese();
    EnterLobby();
    QNPlayerPrefs::SetInt("SystemLanguage", ToInt(SystemLanguage::English), true);
    // Game time stands still from here on, and the log out has to get through all the same.
    Clock::SetTimeScale(0);
    // The scene may change only after this routine has ended, so its handle is kept and watched.
    const RoutineHandle clearing = ManagerLoader::Instance()->Clear();
    ASSERT_TRUE(WaitFor([&] { return !clearing.Running(); }));
    SceneManager::Instance()->ChangeSceneState(SceneState::IntroScene);
    ASSERT_TRUE(WaitFor([&] { return world->ActiveScene().Name() == "IntroScene"; }));
    EXPECT_FALSE(Asks());
    EnterLobby();
    EXPECT_EQ(LocalizeManager::Instance()->CurrnetLanguage(), SystemLanguage::English);
}

TEST_F(IntroTest, TheNextStartKnowsTheDevice) {
    ChooseJapanese();
    ASSERT_TRUE(IsTitleReady());
    GameManager::Instance()->SetFrame(0);
    GameManager::Instance()->SetScreenMode(false);
    // Nothing but the folder carries over, so language, frame and screen mode have to come from
    // what was stored.
    Start();
    ASSERT_TRUE(IsTitleReady());
    EXPECT_EQ(LocalizeManager::Instance()->CurrnetLanguage(), SystemLanguage::Japanese);
    EXPECT_EQ(GameManager::Instance()->Frame(), 0);
    EXPECT_FALSE(GameManager::Instance()->ScreenMode());
}

TEST_F(IntroTest, TheBackKeyAsksBeforeTheGameEnds) {
    ChooseJapanese();
    ASSERT_TRUE(IsTitleReady());
    // Tells whether the question is open after the key press, so the results alternate: open,
    // closed, open.
    const auto pressBack = [&] {
        InputEvents::Key(KeyCode::Escape, true);
        InputEvents::Key(KeyCode::Escape, false);
        Pass(0.5f);
        return UIManager::Instance()->GetUI<UIPopupGameClose>() != nullptr;
    };
    EXPECT_TRUE(pressBack());
    EXPECT_FALSE(pressBack()) << "a second time takes the question back";
    EXPECT_TRUE(pressBack());
    // The reference is taken while the window is open, so that its state can be read after the
    // click beside it.
    const auto& question = *UIManager::Instance()->GetUI<UIPopupGameClose>();
    InputEvents::Mouse({50, 50});  // beside the window
    InputEvents::Key(KeyCode::Mouse0, true);
    InputEvents::Key(KeyCode::Mouse0, false);
    Pass(0.5f);
    EXPECT_FALSE(question.ActiveInHierarchy());
}

TEST_F(IntroTest, ALinkWaitsForTheEndOfABattle) {
    ChooseJapanese();
    EnterLobby();
    // Only the recorded state says battle; the lobby scene stays loaded, which makes a later
    // change of scene easy to see.
    SceneManager::Instance()->sceneState = SceneState::CombatScene;
    Device::LinkOpened().Raise("sarn://sarn/any?adplatform=x&y=1");
    Pass(5);
    // The link's parameters are read at once, here adplatform=x, while the return to the intro
    // waits for the state to change.
    EXPECT_EQ(DeepLinkManager::Instance()->AdPlatform, "x");
    EXPECT_EQ(world->ActiveScene().Name(), "LobbyScene");
    SceneManager::Instance()->sceneState = SceneState::LobbyScene;
    EXPECT_TRUE(WaitFor([&] { return world->ActiveScene().Name() == "IntroScene"; }));
}

}  // namespace
