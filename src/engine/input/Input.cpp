/*
 * Turns what the platform reports into answers that hold still for a whole frame. The InputEvents
 * functions that report something only queue closures; the first question of a frame, or the Input
 * phase, clears what belonged to the last frame and then runs them in order on InputState. Mouse
 * buttons, the first finger and the ends of the pads' axes go through SetKey like keys, so Input's
 * key functions serve them too. What is reported after that moment waits for the next frame.
 */
#include "engine/input/Input.h"

#include "engine/base/Clock.h"
#include "engine/base/Numbers.h"
#include "engine/object/World.h"

#include <algorithm>
#include <array>
#include <bitset>
#include <deque>
#include <functional>
#include <utility>

namespace {

using PadAxis = InputEvents::PadAxis;

struct NamedAxis {
    std::string_view name;
    PadAxis source;
};
constexpr std::array<NamedAxis, 10> NamedAxes{{
    {"JoyStick_LeftStick_Horizontal_Combat", PadAxis::LeftX},
    {"JoyStick_LeftStick_Vertical_Combat", PadAxis::LeftY},
    {"JoyStick_LeftStick_Horizontal_Cursor", PadAxis::LeftX},
    {"JoyStick_LeftStick_Vertical_Cursor", PadAxis::LeftY},
    {"JoyStick_LeftTrigger", PadAxis::LeftTrigger},
    {"JoyStick_RightTrigger", PadAxis::RightTrigger},
    {"JoyStick_DPad_Horizontal", PadAxis::DirectionX},
    {"JoyStick_DPad_Vertical", PadAxis::DirectionY},
    {"JoyStick_RightStick_Horizontal", PadAxis::RightX},
    {"JoyStick_RightStick_Vertical", PadAxis::RightY},
}};

struct AxisValue {
    float raw = 0;
    float smooth = 0;
};

// The ends of the axes are keys, too.
struct AxisEnd {
    KeyCode key;
    PadAxis axis;
    // 1 or -1. Multiplied by the axis it gives 1 at this end, whichever side that lies on.
    float value;
};
constexpr AxisEnd AxisEnds[] = {
    {KeyCode::Joystick8Button6, PadAxis::LeftY, 1},
    {KeyCode::Joystick8Button7, PadAxis::LeftX, -1},
    {KeyCode::Joystick8Button8, PadAxis::LeftX, 1},
    {KeyCode::Joystick8Button9, PadAxis::LeftY, -1},
    {KeyCode::Joystick8Button10, PadAxis::LeftTrigger, 1},
    {KeyCode::Joystick8Button11, PadAxis::RightTrigger, 1},
    {KeyCode::Joystick8Button12, PadAxis::DirectionY, 1},
    {KeyCode::Joystick8Button13, PadAxis::DirectionX, -1},
    {KeyCode::Joystick8Button14, PadAxis::DirectionX, 1},
    {KeyCode::Joystick8Button15, PadAxis::DirectionY, -1},
};

// Worn sticks neither rest at 0 nor reach their ends: near both they count as being there.
float Settle(float value) {
    // The stretch between them is spread over 0 to 1: 0.5 gives 0.3 / 0.75 = 0.4, 0.1 gives 0 and
    // -0.97 gives -1. SetAxis relies on 0 and 1 being reached exactly.
    constexpr float rest = 0.2f;
    constexpr float full = 0.95f;
    const float size = Clamp01((std::abs(value) - rest) / (full - rest));
    return value < 0 ? -size : size;
}

struct InputState final : FrameSystem {
    static InputState& Current() {
        auto& state = World::Current().System<InputState>();
        state.Advance();
        return state;
    }
    static void Add(std::function<void(InputState&)> event) {
        // Does not advance the frame, so an event can come in at any time without changing answers
        // already given.
        World::Current().System<InputState>()._events.push_back(std::move(event));
    }

    void OnPhase(FramePhase phase) override {
        // Takes over the events also in frames in which nobody asks, so that presses are not put
        // off until someone does.
        if (phase == FramePhase::Input) Advance();
    }

    void SetKey(int key, bool hold) {
        // Keys outside 1 to 511 are ignored, and so is a press of a key that is held already, so
        // repeats from the platform don't count as new presses.
        if (key <= 0 || key >= static_cast<int>(held.size()) || held[key] == hold) return;
        // The sets for the frame are added to, not replaced: a key pressed and let go within one
        // frame ends up not held, but is in both down and up.
        held[key] = hold;
        (hold ? down : up)[key] = true;
        // The position is the one known so far, so it has to be reported before the button.
        const int button = key - ToInt(KeyCode::Mouse0);
        if (button >= 0 && button < std::ssize(pressedAt)) (hold ? pressedAt : releasedAt)[button] = mouse;
    }
    void TypeKey(KeyCode key) {
        using enum KeyCode;
        // Only a held Backspace repeats.
        if (Is(held, key) && key != Backspace) return;
        const auto either = [&](KeyCode left, KeyCode right) { return Is(held, left) || Is(held, right); };
        // Together with "Alt", "Ctrl" types the third letter of a key.
        const bool withControl =
            (either(LeftControl, RightControl) || either(LeftMeta, RightMeta)) && !either(LeftAlt, RightAlt);
        typing.push_back(
            {.key = key, .withShift = either(LeftShift, RightShift), .withControl = withControl});
    }
    bool Is(const std::bitset<512>& keys, KeyCode key) const {
        return ToInt(key) > 0 && ToInt(key) < static_cast<int>(keys.size()) && keys[ToInt(key)];
    }

    // Of several pads the one that is pushed farthest counts, as the others may lie on a table and are never
    // quite still. The end of an axis goes down as a key at the very end, and up at rest or beyond.
    void SetAxis(int pad, PadAxis axis, float pushed) {
        const auto index = static_cast<std::size_t>(axis);
        if (std::ssize(pushes) <= pad) pushes.resize(pad + 1);
        pushes[pad][index] = pushed;
        float value = 0;
        for (const auto& one : pushes)
            if (std::abs(one[index]) > std::abs(value)) value = one[index];
        axes[index].raw = value;
        for (const AxisEnd& end : AxisEnds) {
            if (end.axis != axis) continue;
            // Between 0 and 1 the key stays as it was, so it doesn't flicker near the end: at 1 it
            // goes down, at 0.5 it is still held, at 0 it goes up. For the opposite end the
            // product is negative, which lets that key go.
            if (value * end.value >= 1) SetKey(ToInt(end.key), true);
            if (value * end.value <= 0) SetKey(ToInt(end.key), false);
        }
    }

    void StartTouch(int finger, glm::vec2 position) {
        // Fingers that were lifted in this frame are still listed.
        const bool isFirst =
            std::ranges::all_of(touches, [](const Touch& touch) { return touch.phase == TouchPhase::Ended; });
        // A finger refused here is not listed, so its moves and its end find no touch.
        if (!multiTouch && !isFirst) return;
        if (isFirst) {
            mouse = position;
            SetKey(ToInt(KeyCode::Mouse0), true);
            mouseFinger = finger;
        }
        touches.push_back({finger, position, glm::vec2(0), TouchPhase::Began});
    }
    void MoveTouch(int finger, glm::vec2 position) {
        Touch* touch = FindTouch(finger);
        if (!touch) return;
        // Added up over the frame, and before the position is overwritten: from 10 by way of 13 to
        // 18 gives 3 + 5 = 8.
        touch->moved += position - touch->position;
        touch->position = position;
        // A new touch stays Began for its first frame, even if it moves in it.
        if (touch->phase != TouchPhase::Began) touch->phase = TouchPhase::Moved;
        if (finger == mouseFinger) mouse = position;
    }
    void EndTouch(int finger) {
        Touch* touch = FindTouch(finger);
        if (!touch) return;
        touch->phase = TouchPhase::Ended;
        if (finger == mouseFinger) SetKey(ToInt(KeyCode::Mouse0), false);
    }

    void SetPad(int place, const std::string& name) {
        if (std::ssize(pads) <= place) pads.resize(place + 1);
        pads[place] = name;
        if (!name.empty()) return;
        // Without this a stick held while its pad is pulled out would stay pushed. Going through
        // SetAxis lets another pad's push take over.
        for (std::size_t axis = 0; axis < axes.size(); ++axis) SetAxis(place, static_cast<PadAxis>(axis), 0);
        // Buttons are not kept by pad, so they can be let go only when no pad is left.
        if (!std::ranges::all_of(pads, &std::string::empty)) return;
        for (int key = ToInt(KeyCode::JoystickButton0); key <= ToInt(KeyCode::JoystickButton19); ++key)
            SetKey(key, false);
    }

    std::bitset<512> held, down, up;
    std::deque<Typing> typing;
    bool isTyping = false;  // a field takes it
    std::optional<InputEvents::TextRequest> textRequest;
    std::string composed;  // as far as it was taken
    std::string leftOver;  // what a field has taken before its input method was done
    glm::vec2 mouse{0};
    std::array<glm::vec2, 3> pressedAt{}, releasedAt{};  // by the mouse's buttons
    float wheel = 0;
    std::vector<Touch> touches;
    int mouseFinger = -1;
    bool multiTouch = true;
    std::vector<std::string> pads;
    // Indexed by PadAxis, as are the rows of pushes: another axis needs both to grow.
    std::array<AxisValue, 8> axes;
    std::vector<std::array<float, 8>> pushes;  // of the axes, by the pad's place
    std::optional<InputEvents::PadShake> shake;
    bool focused = true;
    bool focusLost = false;

private:
    // The first question of a frame takes over what has happened, so that nobody depends on who asks first.
    void Advance() {
        if (_frame == Clock::FrameCount()) return;
        _frame = Clock::FrameCount();
        down.reset();
        up.reset();
        textRequest.reset();
        // If no field called TakeTyping in the last frame, what was typed is dropped, so that keys
        // pressed in play don't turn up in a field opened later. Otherwise the rest stays in the
        // queue.
        if (!std::exchange(isTyping, false)) typing.clear();
        wheel = 0;
        focusLost = false;
        std::erase_if(touches, [](const Touch& touch) { return touch.phase == TouchPhase::Ended; });
        for (Touch& touch : touches) {
            touch.phase = TouchPhase::Resting;
            touch.isNew = false;
            touch.moved = glm::vec2(0);
        }
        // Runs after the clearing, which would wipe out what the events set. The queue is emptied
        // first, so that an event added meanwhile waits for the next frame.
        for (const auto& event : std::exchange(_events, {})) event(*this);

        constexpr float travelsPerSecond = 12;
        // At 60 frames a second a step is 0.2, so smooth takes five frames from 0 to 1.
        const float step = travelsPerSecond * Clock::UnscaledDeltaTime();
        for (AxisValue& axis : axes) axis.smooth += std::clamp(axis.raw - axis.smooth, -step, step);
    }

    Touch* FindTouch(int finger) {
        // A finger lifted and put down again in one frame is listed twice; just the entry that
        // hasn't ended counts.
        const auto found = std::ranges::find_if(
            touches, [&](const Touch& one) { return one.id == finger && one.phase != TouchPhase::Ended; });
        return found == touches.end() ? nullptr : &*found;
    }

    std::uint64_t _frame = 0;
    std::vector<std::function<void(InputState&)>> _events;
};

AxisValue AxisNamed(std::string_view name) {
    const auto found = std::ranges::find(NamedAxes, name, &NamedAxis::name);
    if (found == NamedAxes.end()) return {};
    return InputState::Current().axes[static_cast<std::size_t>(found->source)];
}

KeyCode MouseButton(int button) { return static_cast<KeyCode>(ToInt(KeyCode::Mouse0) + button); }

}  // namespace

bool Input::KeyDown(KeyCode key) {
    const auto& state = InputState::Current();
    return state.Is(state.down, key);
}
bool Input::KeyHeld(KeyCode key) {
    const auto& state = InputState::Current();
    return state.Is(state.held, key);
}
bool Input::KeyUp(KeyCode key) {
    const auto& state = InputState::Current();
    return state.Is(state.up, key);
}
void Input::Consume(KeyCode key) {
    auto& state = InputState::Current();
    // Hides the press from those who ask later in this frame; the key still counts as held.
    if (state.Is(state.down, key)) state.down[ToInt(key)] = false;
}
void Input::AskForText(glm::vec2 lowerLeft, glm::vec2 upperRight) {
    auto& request = InputState::Current().textRequest;
    // The old request is read before it is replaced, so that an EndComposition from earlier in the
    // frame isn't lost.
    request = {lowerLeft, upperRight, request && request->endsComposition};
}
std::optional<Typing> Input::TakeTyping() {
    auto& state = InputState::Current();
    state.isTyping = true;
    while (!state.typing.empty()) {
        Typing next = std::move(state.typing.front());
        state.typing.pop_front();
        if (next.key != KeyCode::None) return next;
        // Remembered so that EndComposition knows what the field has taken so far; committed text
        // clears it.
        state.composed = next.isComposed ? next.text : "";
        // Empty text is returned before leftOver is touched, as the committed text may still
        // follow.
        if (next.text.empty()) return next;
        const std::string leftOver = std::exchange(state.leftOver, {});
        // After EndComposition with "abc" taken, the input method may still commit "abc", which
        // the field has already. That is swallowed and the loop goes on; other text is passed on,
        // and "abc" is forgotten either way.
        if (next.isComposed || next.text != leftOver) return next;
    }
    return std::nullopt;
}
void Input::EndComposition() {
    auto& state = InputState::Current();
    state.leftOver = std::exchange(state.composed, {});
    if (state.textRequest) state.textRequest->endsComposition = true;
}

glm::vec2 Input::MousePosition() { return InputState::Current().mouse; }
bool Input::MouseDown(int button) { return KeyDown(MouseButton(button)); }
bool Input::MouseHeld(int button) { return KeyHeld(MouseButton(button)); }
bool Input::MouseUp(int button) { return KeyUp(MouseButton(button)); }
// Throws std::out_of_range for a button beyond 0 to 2.
glm::vec2 Input::MouseDownPosition(int button) { return InputState::Current().pressedAt.at(button); }
glm::vec2 Input::MouseUpPosition(int button) { return InputState::Current().releasedAt.at(button); }
float Input::Wheel() { return InputState::Current().wheel; }

// The span shows the list itself, which changes with the next frame, so it must not be kept.
std::span<const Touch> Input::Touches() { return InputState::Current().touches; }
void Input::SetMultiTouch(bool on) { InputState::Current().multiTouch = on; }
bool Input::MultiTouch() { return InputState::Current().multiTouch; }

const std::vector<std::string>& Input::JoystickNames() { return InputState::Current().pads; }
float Input::RawAxis(std::string_view name) { return AxisNamed(name).raw; }
float Input::Axis(std::string_view name) { return AxisNamed(name).smooth; }

void Input::ShakePads(float left, float right, float seconds) {
    InputState::Current().shake = {left, right, seconds};
}

bool Input::Focused() { return InputState::Current().focused; }
bool Input::FocusLost() { return InputState::Current().focusLost; }

void InputEvents::Key(KeyCode key, bool down) {
    InputState::Add([=](InputState& state) {
        // Has to come before SetKey, or the key would already count as held and be taken for a
        // repeat.
        if (down) state.TypeKey(key);
        state.SetKey(ToInt(key), down);
    });
}
void InputEvents::Text(std::string_view typed) {
    InputState::Add([typed = std::string(typed)](InputState& state) {
        // Where a keyboard has no Latin letters, "Ctrl" doesn't keep the others from being typed.
        if (!state.typing.empty() && state.typing.back().withControl) return;
        state.typing.push_back({.text = typed});
    });
}
void InputEvents::Composed(std::string_view text) {
    InputState::Add([text = std::string(text)](InputState& state) {
        state.typing.push_back({.text = text, .isComposed = true});
    });
}
void InputEvents::Mouse(glm::vec2 position) {
    InputState::Add([=](InputState& state) { state.mouse = position; });
}
void InputEvents::Wheel(float notches) {
    InputState::Add([=](InputState& state) { state.wheel += notches; });
}
void InputEvents::TouchDown(int finger, glm::vec2 position) {
    InputState::Add([=](InputState& state) { state.StartTouch(finger, position); });
}
void InputEvents::TouchMoved(int finger, glm::vec2 position) {
    InputState::Add([=](InputState& state) { state.MoveTouch(finger, position); });
}
void InputEvents::TouchUp(int finger) {
    InputState::Add([=](InputState& state) { state.EndTouch(finger); });
}
void InputEvents::Pad(int place, std::string name) {
    InputState::Add([place, name = std::move(name)](InputState& state) { state.SetPad(place, name); });
}
void InputEvents::Axis(PadAxis axis, float value, int place) {
    InputState::Add([=](InputState& state) { state.SetAxis(place, axis, Settle(value)); });
}
void InputEvents::Focus(bool focused) {
    InputState::Add([=](InputState& state) {
        // Stays true for the frame even if the focus is back before its end.
        state.focusLost |= state.focused && !focused;
        state.focused = focused;
        if (focused) return;
        // Nobody tells of a button that is let go over another window.
        for (const int button : {0, 1, 2}) state.SetKey(ToInt(MouseButton(button)), false);
    });
}
const std::optional<InputEvents::TextRequest>& InputEvents::AskedText() {
    return InputState::Current().textRequest;
}
std::optional<InputEvents::PadShake> InputEvents::TakePadShake() {
    // Emptied while reading, so each shake is handed out once.
    return std::exchange(InputState::Current().shake, std::nullopt);
}
