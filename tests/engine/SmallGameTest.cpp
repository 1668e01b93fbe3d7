/*
 * Plays a tiny game from its content files to the picture on the window, so that the engine's
 * parts are checked together. The test writes the files, opens the folder, loads the scene and
 * taps the button. The tap calls Go(), the path follower moves the unit, its collider enters the
 * gate's trigger, and the gate changes the sign. Animation events and a routine count along the
 * way. Components must be registered before the content that names them is read.
 */
#include "engine/animation/AnimationComponents.h"
#include "engine/animation/Animator.h"
#include "engine/content/Template.h"
#include "engine/navigation/NavMesh.h"
#include "engine/navigation/PathFollower.h"
#include "engine/object/Registration.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/PhysicsComponents.h"
#include "engine/physics/SphereCollider.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderComponents.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiComponents.h"
#include "engine/window/Window.h"
#include "support/ContentFolder.h"
#include "support/TestWindow.h"

#include <gtest/gtest.h>

namespace {

// A game in small: a unit walks to a gate as soon as the player presses "Go", and the gate says so.
class SmallGame : public Component {
public:
    void Go() {
        follower->SetDestination({6, 0, 0});
        follower->SearchPath();
        // Through the slot a second press replaces the counter instead of adding another one.
        _walk.Restart(*this, CountSteps());
    }
    void Step() { ++steps; }
    Routine CountSteps() {
        // Has no end of its own; it stops when the slot is restarted or the object is hidden.
        for (;;) {
            co_await Seconds(0.1f);
            ++ticks;
        }
    }

    Ref<PathFollower> follower;
    // Raised by the event in the walk animation, whereas ticks is raised by the routine, so each
    // proves a different path.
    int steps = 0;
    int ticks = 0;
    FIELDS(SmallGame, follower)
    OPERATIONS(SmallGame, Go, Step)

private:
    RoutineSlot _walk;
};

class Gate : public Component {
public:
    Ref<Text> sign;
    FIELDS(Gate, sign)
    void OnTriggerEntered(Collider&) override { sign->SetText("Welcome"); }
};

class SmallGameTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        RegisterRenderComponents();
        RegisterPhysicsComponents();
        RegisterAnimationComponents();
        RegisterUiComponents();
        REGISTER_COMPONENT(SmallGame, Component);
        REGISTER_COMPONENT(Gate, Component);
    }

    ContentFolder folder;
};

TEST_F(SmallGameTest, PlaysFromTheButtonToTheGate) {
    folder.Write("catalogue.json", R"({ "folders": {
        "scenes": { "type": "Scene" }, "templates": { "type": "Template" }, "animators": { "type": "AnimatorController" } } })");
    // The event sits at the very end of a looping state and calls Step by its name on the walker.
    folder.Write("animators/WalkerMoves.json", R"({ "layers": [{ "start": "Walk", "states": [
        { "name": "Walk", "length": 0.5, "loop": true, "events": [{ "time": 0.5, "operation": "Step" }] }] }] })");
    // The "." points the follower reference at the walker itself. The body is kinematic, so the
    // follower moves it and not the forces.
    folder.Write("templates/Walker.json", R"({ "position": [-6, 0, 0], "components": {
        "SmallGame": { "follower": "." }, "PathFollower": { "maxSpeed": 6 }, "MeshRenderer": { "mesh": "Capsule" },
        "Body": { "kinematic": true }, "SphereCollider": {}, "Animator": { "controller": "WalkerMoves" } } })");
    // Objects refer to each other by name, even to ones further down: the gate names the sign,
    // which is listed after it. The gate is 1 wide at x = 4, so the trigger begins at 3.5, and the
    // unit on its way from -6 to 6 has to pass it.
    folder.Write("scenes/Field.json", R"({ "objects": [
        { "name": "Ground", "tag": "Ground", "position": [0, -0.5, 0], "components": {
            "BoxCollider": {}, "MeshRenderer": { "colour": "#305030" } }, "scale": [30, 1, 30] },
        { "name": "Camera", "tag": "MainCamera", "position": [0, 12, -12], "rotation": [45, 0, 0], "components": { "Camera": {} } },
        { "name": "Events", "components": { "EventSystem": {}, "PointerModule": {} } },
        { "name": "Mesh", "components": { "NavMesh": {} } },
        { "from": "Walker", "name": "Unit" },
        { "name": "Gate", "position": [4, 0, 0], "components": {
            "BoxCollider": { "size": [1, 4, 4], "trigger": true }, "Gate": { "sign": "Sign" } } },
        { "name": "Canvas", "layer": 5, "components": { "Canvas": {} }, "children": [
            { "name": "Go", "components": { "RectTransform": { "anchoredPosition": [0, -200], "sizeDelta": [200, 80] },
                "Image": {}, "Button": { "OnClick": [{ "target": "Unit", "operation": "Go" }] } } },
            { "name": "Sign", "components": { "RectTransform": { "anchoredPosition": [0, 200], "sizeDelta": [600, 80] },
                "Text": { "text": "…", "size": 48, "alignment": "MiddleCenter" } } } ] } ] })");
    ASSERT_TRUE(Assets::Current().OpenFolder(folder.Path()));
    Window* window = TestWindow(640, 360);
    ASSERT_TRUE(window);

    World& world = folder.world;
    world.LoadScene("Field");
    // A scene isn't there as soon as LoadScene() returns; it takes frames to build.
    for (int i = 0; i < 5; ++i) world.Frame(0.02f);
    ASSERT_TRUE(folder.Problems().empty());
    auto& game = *world.FindComponent<SmallGame>();
    auto& sign = *world.Find("Sign")->Get<Text>();
    // Both texts begin alike, so the longer one is wider only if the letters are really measured.
    EXPECT_GT(sign.PreferredSize("Welcome").x, sign.PreferredSize("Well").x);

    ASSERT_TRUE(EventSystem::Current()->Tap(*world.Find("Go")));
    // At most 3 seconds. From -6 to 3.5 are 9.5 units, which take about 1.6 seconds at speed 6.
    for (int i = 0; i < 150 && sign.GetText() != "Welcome"; ++i) world.Frame(0.02f);
    EXPECT_EQ(sign.GetText(), "Welcome");
    EXPECT_GT(game.steps, 0);
    EXPECT_GT(game.ticks, 0);

    // The white unit is seen where it stands.
    const glm::vec3 screen =
        Camera::Main()->WorldToScreen(game.GetTransform().Position() + glm::vec3(0, 0.5f, 0));
    const auto picture = window->Read();
    // The screen counts its height from the bottom, the picture its rows from the top. In a
    // picture of 640 by 360 the point (320, 90) is pixel 320 + 640 * 270 = 173120.
    const int pixel =
        static_cast<int>(screen.x) + picture->width * (picture->height - static_cast<int>(screen.y));
    // Four bytes make a pixel. The ground's colour has 0x30, which is 48, in its first channel, so
    // more than 100 tells the unit from it.
    EXPECT_GT(picture->Pixels()[static_cast<std::size_t>(pixel) * 4], 100);

    const int ticks = game.ticks;
    game.SetActive(false);
    // 0.4 seconds would bring about four more ticks if the routine were still running.
    for (int i = 0; i < 20; ++i) world.Frame(0.02f);
    EXPECT_EQ(game.ticks, ticks);

    // A class without a file can be made as well.
    Object* made = Assets::Current().Instantiate("Gate");
    // Made from the name of the class alone, and yet its sign must be filled in.
    ASSERT_TRUE(made && made->Get<Gate>());
    EXPECT_TRUE(made->Get<Gate>()->sign);
}

}  // namespace
