#pragma once

#include "engine/base/Enum.h"

#include <optional>
#include <string_view>

// Keys, mouse buttons and pad buttons share one numbering: a key that types a character has that character's
// code. Joystick8Button6 to 15 are no buttons but the ends of a pad's axes: the left stick up, left, right
// and down, the left and the right trigger, and the direction pad up, left, right and down.
ENUM(KeyCode, None = 0, Backspace = 8, Tab = 9, Clear = 12, Return = 13, Pause = 19, Escape = 27, Space = 32,
     Exclaim = 33, DoubleQuote = 34, Hash = 35, Dollar = 36, Percent = 37, Ampersand = 38, Quote = 39,
     LeftParen = 40, RightParen = 41, Asterisk = 42, Plus = 43, Comma = 44, Minus = 45, Period = 46,
     Slash = 47, Alpha0 = 48, Alpha1, Alpha2, Alpha3, Alpha4, Alpha5, Alpha6, Alpha7, Alpha8, Alpha9,
     Colon = 58, Semicolon = 59, Less = 60, Equals = 61, Greater = 62, Question = 63, At = 64,
     LeftBracket = 91, Backslash = 92, RightBracket = 93, Caret = 94, Underscore = 95, BackQuote = 96, A = 97,
     B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z, LeftCurlyBracket = 123,
     Pipe = 124, RightCurlyBracket = 125, Tilde = 126, Delete = 127, Keypad0 = 256, Keypad1, Keypad2, Keypad3,
     Keypad4, Keypad5, Keypad6, Keypad7, Keypad8, Keypad9, KeypadPeriod = 266, KeypadDivide, KeypadMultiply,
     KeypadMinus, KeypadPlus, KeypadEnter, KeypadEquals, UpArrow = 273, DownArrow, RightArrow, LeftArrow,
     Insert = 277, Home, End, PageUp, PageDown, F1 = 282, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12, F13,
     F14, F15, Numlock = 300, CapsLock, ScrollLock, RightShift, LeftShift, RightControl, LeftControl,
     RightAlt, LeftAlt, RightMeta, LeftMeta, AltGr = 313, Help = 315, Print, SysReq, Break, Menu,
     Mouse0 = 323, Mouse1, Mouse2, Mouse3, Mouse4, Mouse5, Mouse6, JoystickButton0 = 330, JoystickButton1,
     JoystickButton2, JoystickButton3, JoystickButton4, JoystickButton5, JoystickButton6, JoystickButton7,
     JoystickButton8, JoystickButton9, JoystickButton10, JoystickButton11, JoystickButton12, JoystickButton13,
     JoystickButton14, JoystickButton15, JoystickButton16, JoystickButton17, JoystickButton18,
     JoystickButton19, Joystick8Button6 = 496, Joystick8Button7, Joystick8Button8, Joystick8Button9,
     Joystick8Button10, Joystick8Button11, Joystick8Button12, Joystick8Button13, Joystick8Button14,
     Joystick8Button15)

// Reads a key's name, whatever its case, or its decimal number.
std::optional<KeyCode> ParseKeyCode(std::string_view text);
