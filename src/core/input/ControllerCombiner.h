#pragma once

#include "engine/input/Input.h"

// What a pad does in the menus and in battles. Its buttons and the ends of its sticks are ordinary keys of
// `Input`.
class ControllerCombiner {
public:
    static constexpr KeyCode CursorKey = KeyCode::JoystickButton0;
    static constexpr KeyCode MenuKey = KeyCode::JoystickButton7;

    // Whoever wants to go back presses the back key or a pad's menu button.
    static bool GetBackDown() { return Input::KeyDown(KeyCode::Escape) || Input::KeyDown(MenuKey); }
    // Nobody else goes back in this frame any more.
    static void ConsumeBack() {
        Input::Consume(KeyCode::Escape);
        Input::Consume(MenuKey);
    }

    // The button that clicks.
    static bool GetCursorDown() { return Input::KeyDown(CursorKey); }
    static bool GetCursorPress() { return Input::KeyHeld(CursorKey); }
    static bool GetCursorUp() { return Input::KeyUp(CursorKey); }

    // Where the sticks are pushed: right and up are positive.
    static glm::vec2 GetCursorDirection() {
        return {Input::Axis("JoyStick_LeftStick_Horizontal_Cursor"),
                Input::Axis("JoyStick_LeftStick_Vertical_Cursor")};
    }
    static glm::vec2 GetCombatCursorDirection() {
        return {Input::Axis("JoyStick_LeftStick_Horizontal_Combat"),
                Input::Axis("JoyStick_LeftStick_Vertical_Combat")};
    }
    static glm::vec2 GetRightStickDirection() {
        return {Input::Axis("JoyStick_RightStick_Horizontal"), Input::Axis("JoyStick_RightStick_Vertical")};
    }
};
