/*
 * Sends key, touch and pad events to a game with its screens set up, lets some time pass, and
 * checks which screen opens, where the stick points and where the cursor goes. Opened presses a
 * key and names the screen it led to; it also serves tests that just need one full press. The pad
 * tests build on the same setup with a pad plugged in, whose left stick moves a cursor. Positions
 * assume a screen of 1920 by 1080 unless a test resizes it.
 */
#include "core/input/InputManager.h"

#include "combat/battle/CombatControllerBase.h"
#include "core/input/Joystick.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "ui/ScreenFixture.h"

namespace {

using PadAxis = InputEvents::PadAxis;

class InputManagerTest : public ScreenTest {
protected:
    // The base runs first, since the scenes used below come from it. Tests start in the lobby on
    // Android and change what they need.
    void SetUp() override {
        ScreenTest::SetUp();
        Device::SetPlatform(DevicePlatform::Android);
        input = InputManager::Instance();
        input->SettingDirect();
        scenes->sceneState = SceneState::LobbyScene;
    }

    // The screen that a key opens. It may not exist yet; then the log names it.
    std::string Opened(KeyCode key) {
        TestLog::TakeText();
        InputEvents::Key(key, true);
        Pass(0.05f);
        InputEvents::Key(key, false);
        Pass(0.05f);
        // Has to be read before the loop below, because closing the pause screen lets the battle
        // go on.
        wasPaused = GameManager::CurrentBattle() && GameManager::CurrentBattle()->IsPause();
        std::string opened;
        const std::string log = TestLog::TakeText();
        TestLog::TakeErrors("there is no");
        // Each screen in the list that exists is closed, so the next press starts without it, but
        // the first name that matches is returned. If none matches, the answer is empty.
        for (const std::string name : {"UIMenu", "UIPause", "UIPopupGameClose", "UIInventory"}) {
            UIBase* screen = screens->GetUIByName(name);
            if (screen) screen->Close();
            if (opened.empty() && (screen || log.find("no screen \"" + name) != log.npos)) opened = name;
        }
        return opened;
    }

    // Something to use in the middle of the screen.
    template <class T>
    T& AddWidget() {
        Object& object = Object::Create("widget", &screens->GetCanvas(Consts::UICanvasType::UI)->GetObject());
        // Around the middle at (960, 540) this reaches from 860 to 1060 and from 440 to 640. A
        // stick of this size takes 100 as a full push.
        RectTransform::Of(object).SetSizeDelta({200, 200});
        object.Add<Image>();
        return object.Add<T>();
    }

    InputManager* input = nullptr;
    bool wasPaused = false;  // while that screen was open
};

TEST_F(InputManagerTest, TheBackKeyAsksBeforeTheGameEnds) {
    EXPECT_EQ(Opened(KeyCode::Escape), "UIPopupGameClose");
    EXPECT_EQ(Opened(KeyCode::I), "UIInventory");
    Device::SetPlatform(DevicePlatform::Desktop);
    EXPECT_EQ(Opened(KeyCode::Escape), "UIMenu");

    input->SetIsTutorialing(true);
    EXPECT_EQ(Opened(KeyCode::Escape), "");
    input->SetIsTutorialing(false);
    // Switching off is counted: two times off and one time on still leave the input off.
    for (const bool enable : {false, false, true}) input->SetEnableInput(enable);
    EXPECT_EQ(Opened(KeyCode::Escape), "");
    input->InitEnableCount();
    for (const bool enable : {true, false}) input->SetEnableInput(enable);
    EXPECT_EQ(Opened(KeyCode::Escape), "") << "what comes too late gives the next one nothing";
    input->InitEnableCount();
    scenes->sceneState = SceneState::MapScene;
    EXPECT_EQ(Opened(KeyCode::Escape), "");
}

TEST_F(InputManagerTest, TheBackKeyClosesWhatIsOnTop) {
    UIBase* popup = screens->Show("UIPopupNoti");
    ASSERT_TRUE(popup);
    EXPECT_EQ(Opened(KeyCode::Escape), "");
    EXPECT_FALSE(popup->ActiveSelf());
    EXPECT_TRUE(AudioManager::Instance()->GetAudioPoolData("sfx_ui_back_01"));
}

TEST_F(InputManagerTest, TheBackKeyPausesABattle) {
    scenes->sceneState = SceneState::CombatScene;
    auto& battle = Object::Create("battle").Add<CombatControllerBase>();
    EXPECT_EQ(Opened(KeyCode::Escape), "UIPause");
    EXPECT_TRUE(wasPaused);
    EXPECT_FALSE(battle.IsPause());
    EXPECT_FALSE(AudioManager::Instance()->GetAudioPoolData("sfx_ui_back_01"));
    // Takes the battle away while the scene is still the combat scene, so the key finds nothing to
    // pause.
    GameManager::Instance()->Clear();
    EXPECT_EQ(Opened(KeyCode::Escape), "") << "there is no battle yet";
}

TEST_F(InputManagerTest, APalmBesideTheThumbLeavesTheStickWhereItIs) {
    Input::SetMultiTouch(true);
    auto& joystick = AddWidget<Joystick>();
    const auto direction = [&] {
        Pass(0.05f);
        return joystick.Direction();
    };
    constexpr int thumb = 0, palm = 1;
    // This is 50 to the right of the middle, half of the 100 to the rim, hence 0.5.
    InputEvents::TouchDown(thumb, {1010, 540});
    EXPECT_EQ(direction(), glm::vec2(0.5f, 0));
    // The second finger lands on the stick too, but the stick follows the one that took it first.
    // When that one is lifted, the palm can't take over by moving.
    InputEvents::TouchDown(palm, {900, 500});
    EXPECT_EQ(direction(), glm::vec2(0.5f, 0));
    InputEvents::TouchUp(thumb);
    EXPECT_EQ(direction(), glm::vec2(0));
    InputEvents::TouchMoved(palm, {900, 540});
    EXPECT_EQ(direction(), glm::vec2(0));
    InputEvents::TouchDown(thumb, {960, 590});
    EXPECT_EQ(direction(), glm::vec2(0, 0.5f));
    InputEvents::TouchUp(palm);
    EXPECT_EQ(direction(), glm::vec2(0, 0.5f));

    // A story hides the battle's widgets for a while.
    joystick.SetActive(false);
    EXPECT_EQ(direction(), glm::vec2(0));
    joystick.SetActive(true);
    // The thumb was never lifted, so moving it pushes the stick again without a new touch.
    InputEvents::TouchMoved(thumb, {1010, 540});
    EXPECT_EQ(direction(), glm::vec2(0.5f, 0));
}

TEST_F(InputManagerTest, AThumbThatWasThereBeforeTheStickPushesIt) {
    auto& joystick = AddWidget<Joystick>();
    Object& other = AddWidget<Button>().GetObject();
    const glm::vec2 onIt(1010, 540), beside(1200, 540), beyond(1100, 540);
    // The button lies in the same place and is shown when the finger comes down, while the stick
    // is hidden. The stick then appears and takes the finger over if it went down within the
    // stick, is still down and isn't held by a widget that stays. At 1010 the push is 0.5; at 1100
    // it would be 1.4 and is cut to 1.
    const struct {
        const char* what;
        glm::vec2 down, moved;
        bool lifts, otherStays;
        float pushed;
    } cases[] = {{"put down in its place", onIt, onIt, false, false, 0.5f},
                 {"and slid beyond its rim", onIt, beyond, false, false, 1},
                 {"put down beside it", beside, onIt, false, false, 0},
                 {"lifted meanwhile", onIt, onIt, true, false, 0},
                 {"holding something else", onIt, onIt, false, true, 0}};
    for (const auto& [what, down, moved, lifts, otherStays, pushed] : cases) {
        joystick.SetActive(false);
        other.SetActive(true);
        InputEvents::TouchDown(1, down);
        Pass(0.05f);
        InputEvents::TouchMoved(1, moved);
        if (lifts) InputEvents::TouchUp(1);
        Pass(0.05f);
        other.SetActive(otherStays);
        joystick.SetActive(true);
        Pass(0.1f);
        EXPECT_EQ(joystick.Direction(), glm::vec2(pushed, 0)) << what;
        // Hiding and showing the stick again must not change the answer, also for a finger it did
        // not take before.
        for (const bool isShown : {false, true}) {
            joystick.SetActive(isShown);
            Pass(0.1f);
        }
        EXPECT_EQ(joystick.Direction(), glm::vec2(pushed, 0)) << what << ", and the stick was away once more";
        InputEvents::TouchUp(1);
        Pass(0.05f);
        EXPECT_EQ(joystick.Direction(), glm::vec2(0)) << what;
    }
}

TEST_F(InputManagerTest, TheGameDoesNotAnswerWhatIsTyped) {
    auto& field = AddWidget<InputField>();
    ASSERT_TRUE(EventSystem::Current()->Tap(field.GetObject()));
    InputEvents::Key(KeyCode::I, true);
    InputEvents::Text("i");
    EXPECT_EQ(Opened(KeyCode::Return), "") << "also if the field was left in the same frame";
    EXPECT_EQ(field.GetText(), "i");
    EXPECT_FALSE(field.Selected());
    InputEvents::Key(KeyCode::I, false);
    EXPECT_EQ(Opened(KeyCode::I), "UIInventory");
    ASSERT_TRUE(EventSystem::Current()->Tap(field.GetObject()));
    // Escape is answered even while the field is in use.
    EXPECT_EQ(Opened(KeyCode::Escape), "UIPopupGameClose");
}

TEST_F(InputManagerTest, AKeyKeepsItsActionWhileTheOwnerLives) {
    std::string log;
    Ref<Object> owner(&Object::Create("owner"));
    input->AddKeyEvent(KeyCode::M, owner, [&] { log += "first "; });
    // The key already has an action, so this one is turned away. Destroying the owner frees the
    // key, as the later "second" shows.
    input->AddKeyEvent(KeyCode::M, input, [&] { log += "refused "; });
    Opened(KeyCode::M);
    owner->DestroyNow();
    Opened(KeyCode::M);
    input->AddKeyEvent(KeyCode::M, input, [&] {
        log += "second ";
        // The action takes itself off while it runs, so the fourth press adds nothing.
        input->RemoveKeyEvent(KeyCode::M);
    });
    Opened(KeyCode::M);
    Opened(KeyCode::M);
    EXPECT_EQ(log, "first second ");
}

class PadTest : public InputManagerTest {
protected:
    void SetUp() override {
        InputManagerTest::SetUp();
        input->StartControllerCheck();
        Plug("Pad");
    }
    // An empty name pulls the pad out. The wait gives the controller check time to notice the
    // change.
    void Plug(const std::string& pad) {
        InputEvents::Pad(0, pad);
        Pass(1.1f);
    }
    static ControllerType Controller() { return GameManager::Instance()->Controller.Value(); }
    // Pushes a stick for a while.
    void Push(PadAxis axis, float value, float seconds) {
        InputEvents::Axis(axis, value);
        Pass(seconds);
        InputEvents::Axis(axis, 0);
        Pass(0.2f);
    }
    // The pad's cursor takes the place of the system pointer, so it counts as shown while that
    // pointer is hidden.
    static bool IsCursorShown() { return !Screen::PointerShown(); }
};

TEST_F(PadTest, APadTakesOverUntilItIsPulledOut) {
    EXPECT_EQ(Controller(), ControllerType::XBoxPad);
    EXPECT_EQ(input->GetInteractionKey().first, KeyCode::JoystickButton6);
    EXPECT_EQ(Opened(KeyCode::JoystickButton7), "UIPopupGameClose");
    EXPECT_EQ(Opened(KeyCode::JoystickButton6), "UIMenu");
    Push(PadAxis::LeftX, 1, 0.2f);
    EXPECT_TRUE(IsCursorShown());

    GameManager::Instance()->SetUseVibration(true);
    input->PadVibration(0.15f, true);
    const auto shake = InputEvents::TakePadShake();
    ASSERT_TRUE(shake);
    EXPECT_EQ(shake->right, 0.75f);

    Plug("");
    EXPECT_EQ(Controller(), ControllerType::Keyboard);
    EXPECT_EQ(input->GetInteractionKey().first, KeyCode::F);
    EXPECT_FALSE(IsCursorShown());
    // Vibration is still switched on here, but without a pad there is no shake.
    input->PadVibration(0.15f, true);
    EXPECT_FALSE(InputEvents::TakePadShake());
}

TEST_F(PadTest, TheCursorComesAndGoesWithThePad) {
    EXPECT_FALSE(IsCursorShown());
    Push(PadAxis::LeftX, 1, 0.5f);
    EXPECT_TRUE(IsCursorShown());
    EXPECT_GT(input->MousePosition().x, 1200);
    EXPECT_EQ(input->MousePosition().y, 540);
    // Up stays pushed while the right edge stops the cursor, which must still climb past 1000.
    InputEvents::Axis(PadAxis::LeftY, 1);
    Push(PadAxis::LeftX, 1, 2);
    EXPECT_GT(input->MousePosition().x, 1800) << "it goes along the edge";
    EXPECT_LT(input->MousePosition().x, 1920);
    EXPECT_GT(input->MousePosition().y, 1000);
    InputEvents::Axis(PadAxis::LeftY, 0);

    // Nine idle seconds leave the cursor in place, and two more make it go. A very short push
    // brings it back.
    Pass(9);
    EXPECT_TRUE(IsCursorShown());
    Pass(2);
    EXPECT_FALSE(IsCursorShown());
    Push(PadAxis::LeftX, -1, 0.05f);
    EXPECT_TRUE(IsCursorShown());
    InputEvents::Mouse({5, 5});
    Pass(0.05f);
    EXPECT_FALSE(IsCursorShown());
    EXPECT_EQ(input->MousePosition(), glm::vec2(5, 5));

    input->SetIsUseCursor(false);
    Push(PadAxis::LeftX, 1, 0.2f);
    EXPECT_FALSE(IsCursorShown());
}

TEST_F(PadTest, TheCursorComesBackIntoAWindowThatHasShrunk) {
    Screen::SetSize(2560, 1080);
    // Two seconds to the right carry the cursor beyond 1920. After the window has shrunk it must
    // go on from the new edge, which puts it below 1920 but still far from the middle at 960.
    Push(PadAxis::LeftX, 1, 2);
    Screen::SetSize(1920, 1080);
    Push(PadAxis::LeftX, -1, 0.2f);
    EXPECT_LT(input->MousePosition().x, 1920);
    EXPECT_GT(input->MousePosition().x, 1500);
}

TEST_F(PadTest, TheCursorClicksAndDrags) {
    int clicks = 0;
    auto& button = AddWidget<Button>();
    button.OnClick.Add([&] { ++clicks; });
    // Button 1 clicks nothing and button 0 does, so the two presses make one click.
    Opened(KeyCode::JoystickButton1);
    Opened(KeyCode::JoystickButton0);
    EXPECT_EQ(clicks, 1);
    // After eleven idle seconds the cursor is hidden, yet a press must still click the button
    // under it, exactly once.
    for (const bool wasShown : {true, false}) {
        Pass(wasShown ? 1 : 11);
        EXPECT_EQ(IsCursorShown(), wasShown);
        clicks = 0;
        for (const bool down : {true, false}) InputEvents::Key(KeyCode::JoystickButton0, down);
        Pass(0.05f);
        EXPECT_EQ(clicks, 1) << "a quick press begins and ends within a frame";
    }
    // Clears the middle of the screen for the stick that is added next.
    button.GetObject().Destroy();

    auto& joystick = AddWidget<Joystick>();
    InputEvents::Axis(PadAxis::RightX, 1);
    Pass(0.3f);
    EXPECT_EQ(joystick.Direction(), glm::vec2(1, 0));
    EXPECT_EQ(input->MousePosition(), glm::vec2(960, 540)) << "the right stick leaves the cursor alone";
    InputEvents::Axis(PadAxis::RightX, 0);
    Pass(0.2f);
    EXPECT_EQ(joystick.Direction(), glm::vec2(0));
}

}  // namespace
