#include "app/Registration.h"
#include "core/GameManager.h"
#include "core/LocalizeManager.h"
#include "core/ManagerLoader.h"
#include "core/QNPlayerPrefs.h"
#include "engine/content/Assets.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/ui/EventSystem.h"
#include "engine/window/Window.h"
#include "scenes/intro/UILanguageSetting.h"
#include "support/TestWindow.h"
#include "ui/SceneManager.h"
#include "ui/UIManager.h"
#include "ui/dialogs/UITouchtoStart.h"

#include <gtest/gtest.h>

namespace {

// The shipped game, from its start on.
class IntroTest : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterGame(); }
    IntroTest() {
        Device::SetLanguage(SystemLanguage::French);
        Assets::Current().OpenFolder("content");
        world.LoadScene("IntroScene");
    }

    void Pass(float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.05f) world.Frame(0.05f);
    }
    template <class Condition>
    bool WaitFor(Condition condition, float longest = 20) {
        for (float passed = 0; passed < longest && !condition(); passed += 0.05f) world.Frame(0.05f);
        return condition();
    }
    bool Tap(std::string_view name) {
        Object* object = world.Find(name);
        return object && EventSystem::Current()->Tap(*object);
    }

    World world;
};

TEST_F(IntroTest, ANewPlayerChoosesALanguageTouchesAndEntersTheLobby) {
    ASSERT_TRUE(WaitFor([&] { return world.FindComponent<UILanguageSetting>() != nullptr; }));
    Pass(0.5f);
    ASSERT_TRUE(Tap("Texts/Japanese") || Tap("Japanese"));
    ASSERT_TRUE(Tap("OnClickOk"));
    EXPECT_EQ(QNPlayerPrefs::GetInt("SystemLanguage"), ToInt(SystemLanguage::Japanese));

    ASSERT_TRUE(WaitFor([&] { return ManagerLoader::Instance()->IsLoadEnd; }));
    EXPECT_EQ(LocalizeManager::Instance()->CurrnetLanguage(), SystemLanguage::Japanese);
    ASSERT_TRUE(WaitFor([&] { return world.Find("touch") != nullptr; }));
    ASSERT_TRUE(Tap("GameStart"));
    ASSERT_TRUE(WaitFor([&] { return world.ActiveScene().Name() == "LobbyScene"; }));
    Pass(3);
    EXPECT_EQ(SceneManager::Instance()->sceneState, SceneState::LobbyScene);

    ManagerLoader::Instance()->Clear();
    Pass(8);
    SceneManager::Instance()->ChangeSceneState(SceneState::IntroScene);
    EXPECT_TRUE(WaitFor([&] { return world.Find("touch") != nullptr; }));
    EXPECT_FALSE(world.FindComponent<UILanguageSetting>());
}

}  // namespace
