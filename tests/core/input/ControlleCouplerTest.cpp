/*
 * Drives the controls as a battle would: send key, axis or touch events, run one frame, then
 * compare the words that the bound actions left in a log. Use picks a controller type and binds
 * actions to its key groups, so it has to run before Frame can report anything. Frame reads the
 * walk before the skills, hence "stop" or "move" stands first in the log. The direction of the
 * walk is kept beside it.
 */
#include "core/input/ControlleCoupler.h"

#include "app/Registration.h"
#include "core/ResourceManager.h"
#include "core/input/Joystick.h"
#include "engine/content/Assets.h"
#include "engine/input/Input.h"
#include "engine/object/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/window/Screen.h"

#include <gtest/gtest.h>

namespace {

using PadAxis = InputEvents::PadAxis;

// A battle with the shipped controls, which notes what they make it do.
class ControlleCouplerTest : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterGame(); }
    // The world is the first member, so it stands before this body creates objects and is
    // destroyed after the coupler.
    ControlleCouplerTest() {
        EXPECT_TRUE(Assets::Current().OpenFolder("content"));
        Object::Create("resources").Add<ResourceManager>().InitializeDirect();
        Object::Create("canvas").Add<Canvas>();
        joystick = &Object::Create("joystick", world.Find("canvas")).Add<Joystick>();
        RectTransform::Of(joystick->GetObject()).SetSizeDelta({200, 200});
        joystick->_handle = &RectTransform::Of(Object::Create("handle", &joystick->GetObject()));
    }

    // A key group gets a pair of actions, one for going down and one for coming up. The dash has
    // none for coming up, so letting its key go leaves no word.
    void Use(ControllerType type) {
        coupler.InitControllerType(type);
        const ControllerData* keys = coupler.SelectControllerData();
        ASSERT_TRUE(keys);
        const auto note = [this](const std::string& text) { return [this, text] { log += text + " "; }; };
        coupler.SetControllerType(
            joystick, {.OnStop = note("stop"), .OnMove = note("move"), .OnSwap = note("swap")},
            {{keys->_skill1, {note("attack"), note("rest")}}, {keys->_dash, {note("dash"), {}}}});
    }
    // What the controls did in one frame.
    std::string Frame() {
        log.clear();
        world.Frame(0.1f);
        direction = coupler.InputUpdate();
        coupler.SkillInput2();
        coupler.SkillInput1();
        return log;
    }

    World world;
    Joystick* joystick = nullptr;
    ControlleCoupler coupler;
    glm::vec2 direction{0};
    std::string log;
};

TEST_F(ControlleCouplerTest, KeysAndTheStickOnTheScreenWalk) {
    Use(ControllerType::Keyboard);
    EXPECT_EQ(Frame(), "stop ");
    for (const KeyCode key : {KeyCode::W, KeyCode::D, KeyCode::A}) InputEvents::Key(key, true);
    EXPECT_EQ(Frame(), "move ");
    // D wins over A although both are held. The direction is not cut to length one, but the
    // handle's way is: half of 200 times 0.707 gives 70.7.
    EXPECT_EQ(direction, glm::vec2(1, 1));
    EXPECT_NEAR(joystick->_handle->AnchoredPosition().x, 70.7f, 0.1f);
    for (const KeyCode key : {KeyCode::W, KeyCode::D, KeyCode::A}) InputEvents::Key(key, false);
    EXPECT_EQ(Frame(), "stop ");
    EXPECT_EQ(joystick->_handle->AnchoredPosition(), glm::vec2(0));

    PointerEvent thumb;
    thumb.position = glm::vec2(joystick->GetTransform().Position()) + glm::vec2(0, -5000);
    joystick->OnPointerDown(thumb);
    EXPECT_EQ(Frame(), "move ");
    EXPECT_EQ(direction, glm::vec2(0, -1));
    joystick->OnPointerUp(thumb);
    EXPECT_EQ(Frame(), "stop ");

    Use(ControllerType::Mouse);
    InputEvents::Key(KeyCode::W, true);
    EXPECT_EQ(Frame(), "") << "the mouse walks nowhere";
}

TEST_F(ControlleCouplerTest, KeysRunWhatTheBattleBoundToThem) {
    Use(ControllerType::Keyboard);
    const ControllerData& keys = *coupler.SelectControllerData();
    InputEvents::Key(keys._skill1.KeyCode1, true);
    EXPECT_EQ(Frame(), "stop attack ");
    InputEvents::Key(keys._skill1.KeyCode1, false);
    InputEvents::Key(keys._dash.KeyCode1, true);
    InputEvents::Key(keys._skill2.KeyCode1, true);
    EXPECT_EQ(Frame(), "stop rest dash ");
    // The dash key is still held from the frame before and doesn't run its action again.
    InputEvents::Key(keys._skill1.KeyCode1, true);
    EXPECT_EQ(Frame(), "stop attack ");
    for (const bool down : {false, true}) InputEvents::Key(keys._skill1.KeyCode1, down);
    EXPECT_EQ(Frame(), "stop rest attack ") << "pressed anew within a slow frame";
    // The key is down when this begins. The state at the end settles the order of the words: still
    // down means rest before attack, as above, and up again means attack before rest. Of the two
    // releases here just one is told.
    for (const bool down : {false, true, false}) InputEvents::Key(keys._skill1.KeyCode1, down);
    EXPECT_EQ(Frame(), "stop attack rest ");

    log.clear();
    // Runs the action without a key event and without Frame, which is why the log is cleared by
    // hand. KeyCode::None runs nothing.
    coupler.SkillEventForceActive(keys.GetKeyGroup("dash")->MainKey());
    coupler.SkillEventForceActive(KeyCode::None);
    EXPECT_EQ(log, "dash ");
    EXPECT_EQ(keys.GetKeyGroup("linkskill2"), &keys._linkSkill2);
    EXPECT_EQ(keys.GetKeyGroup("skill12"), nullptr);
}

TEST_F(ControlleCouplerTest, AClickOnAWidgetIsNoBlow) {
    Use(ControllerType::KeyboardMouse);
    Object::Create("button", world.Find("canvas")).Add<Image>();
    // The image lies over the middle of the screen, so a click there belongs to it. The corner at
    // (5, 5) is free, and the click strikes.
    for (const auto& [place, blow] :
         {std::pair(Screen::Size() / 2.0f, ""), std::pair(glm::vec2(5), "attack ")}) {
        InputEvents::Mouse(place);
        InputEvents::Key(KeyCode::Mouse0, true);
        EXPECT_EQ(Frame(), std::string("stop ") + blow);
        InputEvents::Key(KeyCode::Mouse0, false);
        // Uses up the release, whose "rest" would otherwise turn up in the next round.
        Frame();
    }
}

TEST_F(ControlleCouplerTest, AnAddedGroupNeverHidesAnother) {
    Use(ControllerType::Keyboard);
    auto& keys = const_cast<ControllerData&>(*coupler.SelectControllerData());
    // Both names are added twice. The built-in dash is still the one found, and of the two waves
    // it is the first, with W.
    for (const KeyCode key : {KeyCode::W, KeyCode::S})
        for (const char* name : {"dash", "wave"}) keys.AddKeyGroup(name, {key});
    EXPECT_EQ(keys.GetKeyGroup("dash"), &keys._dash);
    EXPECT_EQ(keys.GetKeyGroup("wave")->MainKey(), KeyCode::W);
}

TEST_F(ControlleCouplerTest, ASecondKeyDoesTheSame) {
    Use(ControllerType::Keyboard);
    // The first key is None and must not keep the second from being asked. The group comes from no
    // controller data, and neither a stick nor walk actions are needed to bind it.
    const KeyCodeGroup group{KeyCode::None, KeyCode::JoystickButton1};
    coupler.SetControllerType(nullptr, {}, {{group, {[this] { log += "second"; }, {}}}});
    InputEvents::Key(KeyCode::JoystickButton1, true);
    world.Frame(0.1f);
    coupler.SkillInput(group);
    EXPECT_EQ(log, "second");
}

// A trigger is a key that goes down at its very end and up when it is let go.
TEST_F(ControlleCouplerTest, TheRightStickPicksOneHeroWhileTheTriggerIsHeld) {
    Use(ControllerType::XBoxPad);
    // Axes keep their value from step to step. The stick is already pushed when the trigger
    // reaches 1, so that is a swap, but letting the stick go and pushing it again under the same
    // pull gives none. After the trigger has been back at 0, the next full pull swaps again.
    const std::pair<std::pair<PadAxis, float>, const char*> steps[] = {
        {{PadAxis::RightX, 1}, "stop "},
        {{PadAxis::LeftTrigger, 0.5f}, "stop "},
        {{PadAxis::LeftTrigger, 1}, "stop swap "},
        {{PadAxis::RightX, 0}, "stop "},
        {{PadAxis::RightX, 1}, "stop "},
        {{PadAxis::LeftTrigger, 0.5f}, "stop "},
        {{PadAxis::LeftTrigger, 0}, "stop "},
        {{PadAxis::LeftTrigger, 1}, "stop swap "},
        {{PadAxis::LeftY, 1}, "move "},
    };
    for (const auto& [input, expected] : steps) {
        InputEvents::Axis(input.first, input.second);
        EXPECT_EQ(Frame(), expected) << input.second;
    }
}

TEST_F(ControlleCouplerTest, BesideAPadTheKeyboardAndTheStickOnTheScreenGoOnWorking) {
    Use(ControllerType::XBoxPad);
    InputEvents::Key(KeyCode::W, true);
    InputEvents::Key(KeyCode::J, true);
    EXPECT_EQ(Frame(), "move attack ");
    EXPECT_EQ(direction, glm::vec2(0, 1));
    // The keys are let go and a frame uses up their release, so the direction below comes from the
    // stick on the screen alone.
    for (const KeyCode key : {KeyCode::W, KeyCode::J}) InputEvents::Key(key, false);
    Frame();
    PointerEvent thumb;
    thumb.position = glm::vec2(joystick->GetTransform().Position()) + glm::vec2(5000, 0);
    joystick->OnPointerDown(thumb);
    Frame();
    EXPECT_EQ(direction, glm::vec2(1, 0));
}

TEST_F(ControlleCouplerTest, EveryControllerCanDoEverything) {
    for (const ControllerType type : ValuesOf<ControllerType>()) {
        coupler.InitControllerType(type);
        const ControllerData* keys = coupler.SelectControllerData();
        ASSERT_TRUE(keys) << NameOf(type);
        for (const char* name : {"skill1", "skill2", "skill3", "skill4", "linkskill1", "linkskill2",
                                 "linkskill3", "linkskill4", "dash", "theWorld", "auto"})
            EXPECT_NE(keys->GetKeyGroup(name)->KeyCode1, KeyCode::None) << NameOf(type) << " " << name;
        EXPECT_EQ(keys->_skill6.MainKey(), KeyCode::None) << "the blow of a swap comes only with a swap";
    }
}

}  // namespace
