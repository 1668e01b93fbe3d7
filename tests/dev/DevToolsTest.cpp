#include "app/Registration.h"
#include "core/ResourceManager.h"
#include "core/input/InputManager.h"
#include "dev/ChatingController.h"
#include "dev/DebugDrawMesh.h"
#include "dev/TestComponents.h"
#include "dev/UICheat.h"
#include "engine/object/World.h"
#include "engine/render/Renderer.h"
#include "state/GameInfoManager.h"
#include "tables/TableManager.h"
#include "tables/items/Item_Table.h"
#include "ui/SceneManager.h"

#include <gtest/gtest.h>

namespace {

class DevToolsTest : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterGame(); }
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
    shape->DrawBox(shapes, 0, {2, 5, 4});
    const auto mesh = shape->Get<MeshRenderer>()->MadeMesh();
    EXPECT_EQ(mesh->vertices[0].position, glm::vec3(-1, 0, -2));
    EXPECT_EQ(mesh->vertices[3].position, glm::vec3(1, 0, 2));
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

}  // namespace
