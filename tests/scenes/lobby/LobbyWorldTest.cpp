/*
 * Checks the 3D side of the lobby: the hero and its gestures, the set behind it, and the camera
 * that other pages borrow. Presets decide what stands there, so the helper SavePreset fills a slot
 * and refreshes the lobby before the scene is inspected. Touches are aimed at points in the world
 * and sent through the main camera, which lets screens in between stop them. Where a page takes
 * over the hero or the camera, the test notes the state beforehand and compares it after the page
 * has given them back.
 */
#include "combat/figures/Figure.h"
#include "core/ResourceManager.h"
#include "core/input/InputManager.h"
#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "scenes/lobby/LobbyController.h"
#include "scenes/lobby/UILobby.h"
#include "scenes/lobby/hero/UICharacterModelViewer.h"
#include "scenes/lobby/plaza/LobbyBackground.h"
#include "scenes/lobby/presets/CustomLobbyManager.h"
#include "story/tutorial/UITutorial.h"
#include "support/Play.h"
#include "support/game/LobbyTest.h"
#include "tables/TableManager.h"
#include "tables/screens/Lobby_Table.h"
#include "ui/UIManager.h"

#include <glm/geometric.hpp>

namespace {

CustomLobbyManager& Presets() { return *CustomLobbyManager::Instance(); }
LobbyController& LobbyWorld() { return *LobbyController::Instance(); }
std::string HeroGesture() {
    return std::string(LobbyWorld().Character()->Get<Animator>()->CurrentState().name);
}

void SavePreset(int slot, const std::string& row, const std::string& hero) {
    // The slot is chosen first, because none of the later calls names one. Background and hero
    // then go into the working copy, which must be saved before the refresh. An empty hero is
    // passed for rows that are to stand without one.
    Presets().SetSelectIndex(slot);
    Presets().ActiveTableData(*TableManager::Instance()->Lobby_Table().GetData(row));
    Presets().ActiveCharacter(hero);
    Presets().SaveLobbyData();
    Presets().RefreshLobby();
}

void TouchWorldAt(glm::vec3 point) {
    // The point has to be in the main camera's view, since the touch goes to its place on the
    // screen. The short wait lets a gesture begin before the caller asks for it.
    InputEvents::Mouse(Camera::Main()->WorldToScreen(point));
    PressKey(KeyCode::Mouse0);
    Pass(0.4f);
}

}  // namespace

TEST_F(LobbyTest, TheHeroGreetsAndAnswersTouchesUnlessAScreenIsInTheWay) {
    ASSERT_TRUE(WaitFor([&] { return world.Find("talkBox") != nullptr; }));
    EXPECT_EQ(LobbyWorld().Character()->Name(), "FAB_MODEL_CH_noa_01");
    // The greeting has to be over and the hero idle, or a gesture seen below could be left over
    // from it.
    ASSERT_TRUE(WaitFor([&] { return !world.Find("talkBox") && HeroGesture() == "Idle"; }));

    Figure& figure = *LobbyWorld().Character()->GetInChildren<Figure>();
    for (const auto& [joint, gesture] : {std::pair{"Head", "Touch01"}, {"Hips", "Touch02"}}) {
        TouchWorldAt(figure.Joint(joint)->GetTransform().Position());
        EXPECT_EQ(HeroGesture(), gesture);
        EXPECT_TRUE(world.Find("talkBox"));
        // Four seconds let the hero finish before the next joint is touched.
        Pass(4);
    }
    UIManager::Instance()->Show("UIHelperCollection");
    Pass(1);
    // The same spot is touched as before, now with the help screen above it, so the hero must stay
    // idle. The tutorial below must block the touch as well, even when it is given nothing to
    // point at.
    TouchWorldAt(figure.Joint("Head")->GetTransform().Position());
    EXPECT_EQ(HeroGesture(), "Idle");
    UIManager::Instance()->GoHome();
    UIManager::Instance()->Show<UITutorial>()->SetActiveTouch({});
    Pass(1);
    TouchWorldAt(figure.Joint("Head")->GetTransform().Position());
    EXPECT_EQ(HeroGesture(), "Idle");
}

TEST_F(LobbyTest, PresetsAreWalkedInACircleAndOutliveTheSession) {
    // Nothing has been saved so far, so a step forward ends where it began, at slot 0.
    Presets().NextLobbyData();
    EXPECT_EQ(Presets().SelectIndex(), 0);
    SavePreset(2, "lobby_bg_forest", "CH_canna_01");
    SavePreset(4, "lobby_illust_threads", "");
    EXPECT_TRUE(world.Find("FAB_illust_threads") && !LobbyWorld().Character());

    // Slots 0, 2 and 4 are filled, and the empty ones between them are passed over. One step on
    // from 4 leads round to 0, and two steps back lead through 4 to 2.
    Presets().NextLobbyData();
    Frames(1);
    EXPECT_TRUE(world.Find("Valley") && !world.Find("FAB_illust_threads"));
    Presets().PreLobbyData();
    Presets().PreLobbyData();
    Frames(1);
    EXPECT_TRUE(world.Find("MainCamera/Picture") && !world.Find("Valley"));

    // The current slot is 2, so deleting 4 must not move the choice. Signing in again shows that
    // both the choice and the deletion were kept.
    Presets().DeleteCustomLobbyData(4);
    SignInAgain();
    EXPECT_EQ(Presets().SelectIndex(), 2);
    EXPECT_EQ(Presets().GetCharacterTid(2), "CH_canna_01");
    EXPECT_FALSE(Presets().HasData(4));
}

TEST_F(LobbyTest, WithoutAUsablePresetTheDefaultOneIsShown) {
    // The working copy is made first and its slot deleted afterwards. Activating the copy then has
    // no saved lobby behind it and must end at slot 0 with lobby_default.
    Presets().CreatTempData(0);
    Presets().DeleteCustomLobbyData(0);
    Presets().ActiveLobbyData(CustomLobbyManager::WorkingCopy);
    EXPECT_EQ(Presets().SelectIndex(), 0);
    EXPECT_EQ(Presets().GetTableTid(0), "lobby_default");
}

TEST_F(LobbyTest, TheSetLeavesWhileTheLobbyIsCovered) {
    UILobby& lobby = *UIManager::Instance()->GetUI<UILobby>();
    lobby.Hide();
    EXPECT_FALSE(world.Find("Valley"));
    lobby.Display();
    EXPECT_TRUE(world.Find("Valley"));
}

TEST_F(LobbyTest, ThePlazaTurnsByADragAndItsHeroesAnswerATap) {
    SavePreset(1, "lobby_bg_plaza", "");
    // After six seconds the pieces of the portal should have settled on a ring, each 1.1 from its
    // centre.
    Pass(6);
    const Object& portal = *world.Find("Portal")->Children()[0];
    for (const Object* stone : portal.Find("Pieces")->Children())
        EXPECT_NEAR(glm::length(stone->GetTransform().LocalPosition()), 1.1f, 0.02f);

    LobbyCharacter& hero = *world.Find("Heroes")->GetInChildren<LobbyCharacter>();
    hero.GetTransform().SetPosition({0, 0, 0});  // before all others
    // The hero's position is at its feet, so the touch goes one unit higher to meet the body.
    TouchWorldAt(hero.GetTransform().Position() + glm::vec3(0, 1, 0));
    EXPECT_TRUE(hero.IsEmotion());
    EXPECT_TRUE(WaitFor([&] { return !hero.IsEmotion(); }, 4));

    const glm::vec3 middle = world.FindComponent<LobbyBackground>()->GetTransform().Position();
    const glm::vec3 before = Camera::Main()->GetTransform().Position();
    // The button is held while the mouse moves 100 pixels, which makes this a drag and not a tap.
    InputEvents::Key(KeyCode::Mouse0, true);
    Frames(1);
    InputEvents::Mouse(Input::MousePosition() + glm::vec2(100, 0));
    Pass(2);
    const glm::vec3 after = Camera::Main()->GetTransform().Position();
    EXPECT_GT(glm::distance(before, after), 1);
    // An unchanged distance from the middle shows that the camera moved along a circle, and the
    // check before it that it moved at all.
    EXPECT_NEAR(glm::distance(middle, after), glm::distance(middle, before), 0.01f);
}

TEST_F(LobbyTest, TheViewerBorrowsHeroCameraAndKeysAndGivesThemBack) {
    using enum CharacterMainMenuType;
    Camera& camera = *Camera::Main();
    const glm::vec3 home = camera.GetTransform().Position();
    auto& viewer =
        *ResourceManager::Instance()->Create("UICharacterModelViewer")->Get<UICharacterModelViewer>();
    const Transform& turn = world.Find("cameraPivotRot")->GetTransform();
    // The temporary mode begins before the viewer changes the model and ends after the viewer has
    // closed, so the lobby's own hero can be put back at the end.
    LobbyWorld().StartTempCharacterMode();
    viewer.CameraInitSetting();
    viewer.Show();
    viewer.ChangeModel("CH_canna_01");
    viewer.ChangeCameraSettingToTabType(Info, false, false);
    Frames(1);
    EXPECT_FLOAT_EQ(camera.fieldOfView, 45);

    // Drags in both directions go far beyond the limits and must be stopped there. Euler angles
    // are read from 0 to 360, so the lower limit of 273 is the same as -87.
    for (const auto& [drag, limit] : {std::pair{200.0f, 45.0f}, {-200.0f, 273.0f}}) {
        viewer.AddRotateToX(drag);
        Pass(1);
        EXPECT_NEAR(turn.EulerAngles().x, limit, 0.1f);
    }
    // The field of view starts at 45, and a zoom of 100 may widen it to no more than 60.
    viewer.AddZoom(100);
    EXPECT_FLOAT_EQ(camera.fieldOfView, 60);

    viewer.ChangeCameraSettingToTabType(Equip, true, false);
    // The change of tab locks input while the camera is moving. Closing in the middle of it must
    // release the keys and return the camera to its place.
    EXPECT_FALSE(InputManager::Instance()->EnableInput());
    viewer.Close();
    EXPECT_TRUE(InputManager::Instance()->EnableInput());
    EXPECT_LT(glm::distance(camera.GetTransform().Position(), home), 0.001f);
    LobbyWorld().InitCharacterPosition();
    LobbyWorld().EndTempCharacterMode();
    EXPECT_EQ(LobbyWorld().Character()->Name(), "FAB_MODEL_CH_noa_01");
}

TEST_F(LobbyTest, ThePageOfCostumesBorrowsTheCameraAndGivesItBackAsItWas) {
    Camera* own = Camera::Main();
    const glm::vec3 place = own->GetTransform().Position();
    // A value of the test's own is set here, so that getting it back can't be mistaken for a
    // return to some default.
    const float fieldOfView = own->fieldOfView = 35;
    LobbyWorld().SetCharacter("CH_canna_spring", true);
    LobbyWorld().SwithCamera(true);
    // Switching on twice must not note the borrowed state as the camera's own, or switching off
    // would restore the wrong values. Nor may the second call stack another camera.
    LobbyWorld().SwithCamera(true);
    EXPECT_EQ(LobbyWorld().Character()->Parent()->Name(), "skinCharacterPos");
    EXPECT_EQ(Camera::Main()->stack.size(), 1u);
    EXPECT_NE(own->fieldOfView, fieldOfView);
    LobbyWorld().SwithCamera(false);
    EXPECT_EQ(Camera::Main(), own);
    EXPECT_FALSE(own->overlay);
    EXPECT_EQ(own->GetTransform().Position(), place);
    EXPECT_EQ(own->fieldOfView, fieldOfView);
    EXPECT_FALSE(World::Current().Find("Halo")) << "the light of that page would stand in every battle";
}
