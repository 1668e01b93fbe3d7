/*
 * Feeds raw events into InputEvents and asks Input what a frame makes of them. The steps are push,
 * frame, ask: an event counts only once the frame after it has begun, so a check without that
 * frame still sees the old state. The tests cover keys, focus, touches that act as the mouse, and
 * pad axes with their smoothing. Key names are parsed without a frame.
 */
#include "engine/input/Input.h"

#include "engine/object/World.h"

#include <gtest/gtest.h>

namespace {

using PadAxis = InputEvents::PadAxis;

class InputTest : public testing::Test {
protected:
    // 0.01 seconds a frame, so the loops of 100 frames below give the smoothed axis one whole
    // second to settle.
    void Frame() { world.Frame(0.01f); }

    World world;
};

TEST_F(InputTest, KeysTellWhatHappenedInThisFrame) {
    InputEvents::Key(KeyCode::F, true);
    EXPECT_FALSE(Input::KeyHeld(KeyCode::F)) << "what happens now counts from the next frame on";
    Frame();
    EXPECT_TRUE(Input::KeyDown(KeyCode::F) && Input::KeyHeld(KeyCode::F) && !Input::KeyUp(KeyCode::F));

    InputEvents::Key(KeyCode::F, true);  // the keyboard repeats
    Frame();
    EXPECT_TRUE(!Input::KeyDown(KeyCode::F) && Input::KeyHeld(KeyCode::F));

    InputEvents::Key(KeyCode::F, false);
    InputEvents::Key(KeyCode::Escape, true);
    InputEvents::Key(KeyCode::Escape, false);
    Frame();
    EXPECT_TRUE(Input::KeyUp(KeyCode::F) && !Input::KeyHeld(KeyCode::F));
    EXPECT_TRUE(Input::KeyDown(KeyCode::Escape) && Input::KeyUp(KeyCode::Escape)) << "a tap within one frame";
    // Whoever consumes a key hides it from those who ask later in the same frame.
    Input::Consume(KeyCode::Escape);
    EXPECT_FALSE(Input::KeyDown(KeyCode::Escape));
    EXPECT_FALSE(Input::KeyHeld(KeyCode::None) || Input::KeyHeld(static_cast<KeyCode>(100'000)));
}

TEST_F(InputTest, AMouseButtonIsUpOnceAnotherWindowHasTheKeyboard) {
    InputEvents::Key(KeyCode::Mouse1, true);
    Frame();
    // No release of the button is sent here; losing the focus has to count as one.
    InputEvents::Focus(false);
    Frame();
    EXPECT_TRUE(Input::MouseUp(1) && !Input::MouseHeld(1));
}

TEST_F(InputTest, ReadsKeyNamesAndNumbers) {
    EXPECT_EQ(ParseKeyCode("i"), KeyCode::I);
    EXPECT_EQ(ParseKeyCode("escape"), KeyCode::Escape);
    EXPECT_EQ(ParseKeyCode("105"), KeyCode::I);
    EXPECT_EQ(ParseKeyCode("?"), std::nullopt);
    EXPECT_EQ(NameOf(static_cast<KeyCode>(102)), "F");
    EXPECT_EQ(NameOf(static_cast<KeyCode>(330)), "JoystickButton0");
    // Twenty buttons a pad fit these values: 330 + 8 * 20 + 10 = 500.
    EXPECT_EQ(NameOf(static_cast<KeyCode>(500)), "Joystick8Button10");
}

TEST_F(InputTest, TheFirstFingerMovesTheMouse) {
    InputEvents::TouchDown(7, {10, 20});
    InputEvents::TouchDown(8, {30, 40});
    Frame();
    EXPECT_EQ(Input::Touches().size(), 2u);
    EXPECT_TRUE(Input::MouseDown(0));
    InputEvents::TouchMoved(7, {15, 20});
    Frame();
    EXPECT_EQ(Input::Touches()[0].phase, TouchPhase::Moved);
    EXPECT_EQ(Input::Touches()[0].moved, glm::vec2(5, 0));
    EXPECT_EQ(Input::Touches()[1].phase, TouchPhase::Resting);
    EXPECT_EQ(Input::MousePosition(), glm::vec2(15, 20));
    InputEvents::TouchUp(7);
    InputEvents::TouchUp(8);
    Frame();
    // A lifted finger stays in the list for one more frame, so that its end can be seen.
    EXPECT_EQ(Input::Touches()[0].phase, TouchPhase::Ended);
    EXPECT_TRUE(Input::MouseUp(0));

    Input::SetMultiTouch(false);
    InputEvents::TouchDown(1, {0, 0});
    InputEvents::TouchDown(2, {0, 0});
    Frame();
    EXPECT_EQ(Input::Touches().size(), 1u);
    InputEvents::TouchUp(1);
    // Finger 1 may still be listed as ended, hence back(). The new finger takes over the mouse.
    InputEvents::TouchDown(3, {5, 5});
    Frame();
    EXPECT_EQ(Input::Touches().back().id, 3) << "a finger may follow another one within a frame";
    EXPECT_TRUE(Input::MouseHeld(0));
    EXPECT_EQ(Input::MousePosition(), glm::vec2(5, 5));
}

TEST_F(InputTest, PadAxesAreExactAtRestAndAtTheirEnds) {
    const std::string stick = "JoyStick_LeftStick_Horizontal_Combat";
    InputEvents::Pad(0, "Pad");
    // Near rest and near the ends the value snaps, so these comparisons may be exact.
    for (const auto& [given, raw] :
         {std::pair(0.05f, 0.0f), std::pair(0.97f, 1.0f), std::pair(-0.99f, -1.0f)}) {
        InputEvents::Axis(PadAxis::LeftX, given);
        Frame();
        EXPECT_EQ(Input::RawAxis(stick), raw);
    }
    EXPECT_GT(Input::Axis(stick), -1) << "the smoothed value is still on its way";
    for (int i = 0; i < 100; ++i) Frame();
    EXPECT_EQ(Input::Axis(stick), -1);

    InputEvents::Pad(0, "");
    for (int i = 0; i < 100; ++i) Frame();
    // The place stays in the list with an empty name.
    EXPECT_EQ(Input::JoystickNames(), std::vector<std::string>{""});
    EXPECT_EQ(Input::Axis(stick), 0) << "a pad that is gone pushes nothing";
    EXPECT_EQ(Input::RawAxis("no such axis"), 0);
}

TEST_F(InputTest, OfSeveralPadsTheOneThatIsPushedFarthestCounts) {
    const std::string stick = "JoyStick_LeftStick_Horizontal_Combat";
    for (const int place : {0, 1}) InputEvents::Pad(place, "Pad");
    const auto push = [&](int place, float value) {
        InputEvents::Axis(PadAxis::LeftX, value, place);
        Frame();
        return Input::RawAxis(stick);
    };
    EXPECT_EQ(push(1, -1), -1);
    // The distance from zero decides, not the sign: 1 beats 0.3.
    EXPECT_EQ(push(0, 0.3f), -1) << "it lies on the table and trembles";
    // Pad 0 still reports its 0.3, which counts as soon as pad 1 lets go.
    EXPECT_GT(push(1, 0), 0);
    EXPECT_EQ(push(1, -1), -1);
    InputEvents::Pad(1, "");
    EXPECT_EQ(push(0, 0), 0) << "it was pulled out while its stick was pushed";
}

}  // namespace
