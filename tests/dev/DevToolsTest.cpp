/*
 * Runs developer helpers in a live world and checks what they leave behind: debug shapes, a cheat
 * window, a chat box, a post-processing panel and an aggro display. The fixture puts two managers
 * on one object, and a test that needs more finds that object and adds them. Tests call
 * world.Frame to let time pass and then read the components; the last one uses the arena fixture
 * and waits for a fight.
 */
#include "app/Registration.h"
#include "core/ResourceManager.h"
#include "core/input/InputManager.h"
#include "dev/ChatingController.h"
#include "dev/DebugDrawMesh.h"
#include "dev/TestComponents.h"
#include "dev/UICheat.h"
#include "dev/UnitProbes.h"
#include "engine/object/World.h"
#include "engine/render/Renderer.h"
#include "state/GameInfoManager.h"
#include "support/game/Arena.h"
#include "tables/TableManager.h"
#include "tables/items/Item_Table.h"
#include "ui/SceneManager.h"

#include <gtest/gtest.h>

namespace {

class DevToolsTest : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterGame(); }
    // The world member is built before this body runs, so the managers object is created while a
    // world exists.
    DevToolsTest() {
        Object& managers = Object::Create("managers");
        managers.Add<ResourceManager>().InitializeDirect();
        managers.Add<InputManager>().InitializeDirect();
    }

    World world;
};

TEST_F(DevToolsTest, ADebugShapeGoesBackAfterItsTime) {
    SkillDebugDraw shapes;
    shapes.Init();
    DebugDrawMesh* shape = shapes.Take();
    ASSERT_TRUE(shape);
    shape->GetObject().Add<MeshRenderer>();
    // The box is centred in x and z but starts at y = 0: size {2, 5, 4} puts vertex 0 at (-1, 0,
    // -2) and vertex 3 at (1, 0, 2).
    shape->DrawBox(shapes, 0, {2, 5, 4});
    const auto mesh = shape->Get<MeshRenderer>()->MadeMesh();
    EXPECT_EQ(mesh->vertices[0].position, glm::vec3(-1, 0, -2));
    EXPECT_EQ(mesh->vertices[3].position, glm::vec3(1, 0, 2));
    // After 19 frames of 0.1 s, 1.9 s have passed and the shape must still show; after three more,
    // at 2.2 s, it must be hidden and ready to be taken again.
    for (int i = 0; i < 19; ++i) world.Frame(0.1f);
    EXPECT_TRUE(shape->ActiveSelf());
    for (int i = 0; i < 3; ++i) world.Frame(0.1f);
    EXPECT_FALSE(shape->ActiveSelf());
    EXPECT_EQ(shapes.Take(), shape);
}

TEST_F(DevToolsTest, TheDevelopersWindowListsEverythingOnce) {
    Assets::Current().OpenFolder("content");
    Object& managers = *world.Find("managers");
    managers.Add<TableManager>().InitializeDirect();
    managers.Add<GameInfoManager>().InitializeDirect();
    auto& scenes = managers.Add<SceneManager>();
    scenes.InitializeDirect();
    auto* window = Assets::Current().Instantiate("UICheat")->Get<UICheat>();
    const auto entries = [&] {
        world.Frame(0.1f);
        return window->GetObject().GetAllInChildren<UICheatSampleObject>(false).size();
    };
    window->CheatOpenBtn();
    EXPECT_EQ(entries(), 0u);
    scenes.sceneState = SceneState::LobbyScene;
    // The second round must find the same count as the first, so opening the window again may not
    // add the entries twice.
    for (int again = 0; again < 2; ++again) {
        window->CheatOpenBtn();
        EXPECT_EQ(entries(),
                  TableManager::Instance()->Item_Table().GetDatas(Consts::ITEM_TYPE::currency).size());
    }
}

TEST_F(DevToolsTest, TheChatBoxDropsItsOldestLine) {
    Object* box = ResourceManager::Instance()->Create("ChatingController");
    ASSERT_TRUE(box);
    auto& chat = *box->Get<ChatingController>();
    world.Frame(0.1f);
    // The lines are numbered 0 to 101. At most 101 of the 102 may be left, and the last one found
    // must be the newest.
    for (int i = 0; i < 102; ++i) chat.TestChat();
    int shown = 0;
    std::string last;
    for (ChatObject* line : box->GetAllInChildren<ChatObject>(false)) {
        ++shown;
        last = line->GetInChildren<Text>()->GetText();
    }
    EXPECT_LE(shown, 101);  // the template may be seen, too
    EXPECT_EQ(last, "test : 101");
}

TEST_F(DevToolsTest, ThePostProcessingPanelSwitchesEffectsAndShadows) {
    Assets::Current().OpenFolder("content");
    Object& panel = *Assets::Current().Instantiate("Tespp");
    const auto profile = Assets::Current().Load<VolumeProfile>("GlobalVolumeProfile");
    auto& tester = *panel.Get<Tespp>();
    tester._profile = profile;
    tester._light = &panel.Add<Light>();
    world.Frame(0.1f);
    const auto click = [](Button& button) {
        button.Click();
        return button.GetInChildren<Text>()->GetText();
    };
    EXPECT_EQ(click(*tester._splitToningBt), "STOff");
    EXPECT_FALSE(profile->splitToning.active);
    EXPECT_EQ(click(*tester._splitToningBt), "STOn");
    // The fourth click shows that the modes go round; only "none" turns the light's shadows off.
    for (const std::string kind : {"hard", "soft", "none", "hard"}) {
        EXPECT_EQ(click(*tester._shadowBt), kind);
        EXPECT_EQ(tester._light->shadows, kind != "none");
    }
}

using UnitProbesTest = ArenaTest;

TEST_F(UnitProbesTest, TheAggroDisplayListsEnemiesForAsLongAsTheyAreKnown) {
    AIUnit& hero = Spawn("CH_shion_01");
    AIUnit& goblin = Spawn("MN_kkaebi_01", {0, 0, 3});
    const auto& display = hero.GetObject().Add<AggroDisplay>();
    // The entry is keyed by the goblin's name and has to appear before the goblin dies, or the
    // final wait for an empty list would prove nothing.
    ASSERT_TRUE(WaitFor([&] { return display.AggroDic.Get(goblin.Name()) > 0; }, 5));
    ASSERT_TRUE(WaitFor([&] { return goblin.IsDead(); }, 60));
    EXPECT_TRUE(WaitFor([&] { return display.AggroDic.empty(); }, 5));
}

}  // namespace
