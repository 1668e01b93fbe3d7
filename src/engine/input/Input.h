#pragma once

#include "engine/input/KeyCode.h"

#include <glm/vec2.hpp>

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

enum class TouchPhase { Began, Moved, Resting, Ended };

struct Touch {
    int id = 0;
    glm::vec2 position{0};
    glm::vec2 moved{0};  // since the last frame
    TouchPhase phase = TouchPhase::Began;
    bool isNew = true;  // began in this frame, and may have ended in it, too
};

// One step of typing: letters, or a key that was pressed between them.
struct Typing {
    std::string text;
    bool isComposed = false;  // by an input method, such as a Korean syllable: the next text takes its place
    KeyCode key = KeyCode::None;
    bool withShift = false;
    bool withControl = false;  // or the command key of a Mac
};

// What the player presses, types and points at. Everything stands still during a frame: what happens
// meanwhile counts from the next frame on. Positions are screen pixels from the bottom left.
class Input {
public:
    static bool KeyDown(KeyCode key);  // went down in this frame
    static bool KeyHeld(KeyCode key);
    static bool KeyUp(KeyCode key);  // went up in this frame
    // Nobody else sees the key go down in this frame any more.
    static void Consume(KeyCode key);

    // Asks for text, which a field does in every frame while it is typed into. Without it the keys belong to
    // the battle, and no input method takes them for its own. The field's corners in screen pixels say where
    // an input method may show its choices, and what a phone's keyboard must not cover.
    static void AskForText(glm::vec2 lowerLeft, glm::vec2 upperRight);
    // The next step of typing. What no field has taken waits for the one that asks in the next frame.
    static std::optional<Typing> TakeTyping();
    // The field has taken what was composed up to now, so it isn't typed once more.
    static void EndComposition();

    // The mouse; while fingers touch the screen, the first of them moves it and presses its left button.
    static glm::vec2 MousePosition();
    static bool MouseDown(int button);
    static bool MouseHeld(int button);
    static bool MouseUp(int button);
    // Where the mouse was when the button last went down or up. In a slow frame it has moved on since.
    static glm::vec2 MouseDownPosition(int button);
    static glm::vec2 MouseUpPosition(int button);
    static float Wheel();  // notches in this frame, positive away from the player

    static std::span<const Touch> Touches();
    // With it off, only the first finger counts.
    static void SetMultiTouch(bool on);
    static bool MultiTouch();

    // One name for each place that a pad can have; a place without a pad has an empty one.
    static const std::vector<std::string>& JoystickNames();
    // One of the pad's named axes from -1 to 1, right and up being positive; an unknown name reads 0. The raw
    // value is exactly 0 at rest and exactly 1 or -1 at the ends; the other follows it smoothly and comes to
    // rest, too.
    static float RawAxis(std::string_view name);
    static float Axis(std::string_view name);
    // Shakes the pads with their heavy left and their light right motor, at strengths from 0 to 1.
    static void ShakePads(float left, float right, float seconds);

    // Whether the player looks at the game. Without a window he always does.
    static bool Focused();
    // Another window has taken the keyboard in this frame, and whatever was pressed counts as let go.
    static bool FocusLost();
};

// What happened, as the window reports it and as tests make it up.
class InputEvents {
public:
    enum class PadAxis { LeftX, LeftY, RightX, RightY, LeftTrigger, RightTrigger, DirectionX, DirectionY };

    static void Key(KeyCode key, bool down);  // also mouse and pad buttons
    static void Text(std::string_view typed);
    static void Composed(std::string_view text);  // empty when that ends
    static void Mouse(glm::vec2 position);
    static void Wheel(float notches);
    static void TouchDown(int finger, glm::vec2 position);
    static void TouchMoved(int finger, glm::vec2 position);
    static void TouchUp(int finger);
    // An empty name takes the pad out of its place.
    static void Pad(int place, std::string name);
    static void Axis(PadAxis axis, float value, int place = 0);
    static void Focus(bool focused);

    // What a field asked for in this frame, if one did.
    struct TextRequest {
        glm::vec2 lowerLeft{0};
        glm::vec2 upperRight{0};
        bool endsComposition = false;  // the input method has to begin anew
    };
    static const std::optional<TextRequest>& AskedText();

    // What the game asked of the pads since the last call.
    struct PadShake {
        float left = 0;
        float right = 0;
        float seconds = 0;
    };
    static std::optional<PadShake> TakePadShake();
};
