/*
 * Turns raw facts about the device into what the game uses: a key into a short label, the safe
 * area into the room for widgets, and the device's id into one with check characters. The
 * functions share no state.
 */
#include "core/ScreenHelpers.h"

#include "core/DeviceRotateChecker.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/base/Utf8.h"
#include "engine/device/Device.h"

#include <fmt/format.h>

#include <algorithm>

ExtensionMethod::KeyLabel ExtensionMethod::GetConvertKeyCode(KeyCode keyCode) {
    using enum KeyCode;
    // The size counts the letters shown, not the bytes: an arrow is 1 although UTF-8 takes three
    // bytes for it.
    static const std::pair<KeyCode, KeyLabel> labels[] = {
        {Space, {3, "SPC"}},
        {Escape, {3, "Esc"}},
        {Mouse0, {2, "LM"}},
        {Mouse1, {2, "RM"}},
        {JoystickButton0, {1, "A"}},
        {JoystickButton1, {1, "B"}},
        {JoystickButton2, {1, "X"}},
        {JoystickButton3, {1, "Y"}},
        {JoystickButton4, {2, "LB"}},
        {JoystickButton5, {2, "RB"}},
        {JoystickButton6, {4, "View"}},
        {JoystickButton7, {4, "Menu"}},
        {JoystickButton8, {2, "L3"}},
        {JoystickButton9, {2, "R3"}},
        {Joystick8Button10, {2, "LT"}},
        {Joystick8Button11, {2, "RT"}},
        {Joystick8Button12, {1, "↑"}},
        {Joystick8Button13, {1, "←"}},
        {Joystick8Button14, {1, "→"}},
        {Joystick8Button15, {1, "↓"}},
    };
    for (const auto& [code, label] : labels)
        if (code == keyCode) return label;
    // This relies on the digits having consecutive codes: Alpha7 gives "7".
    if (keyCode >= Alpha0 && keyCode <= Alpha9) return {1, ToText(::ToInt(keyCode) - ::ToInt(Alpha0))};
    return {1, NameOf(keyCode)};
}

glm::vec4 Utils::GetSafeArea(bool cacheData, bool isCombat) {
    const DeviceRotateChecker* checker = DeviceRotateChecker::Instance();
    // The cached area is returned as it is, whatever `isCombat` says; without a checker the device
    // is asked instead.
    if (cacheData && checker) return checker->GetCacheSafeArea();
    glm::vec4 area = Device::SafeArea();
    if (!isCombat) return area;
    // Nothing at 4:3, all of it from 16:9 on.
    constexpr float narrow = 4.0f / 3, wide = 16.0f / 9;
    // An area of 1920 by 1080 gives 0.03 * 1920 = 57.6 pixels of room.
    const float room = 0.03f * area.z * Clamp01((area.z / area.w - narrow) / (wide - narrow));
    if (area.x < room) {
        // The width shrinks by as much as the left edge moves, so the right edge stays where it
        // was.
        area.z -= room - area.x;
        area.x = room;
    }
    return area;
}

// The id of the device between two characters by which the server can tell that it was copied whole.
std::string Utils::GetDeviceID() {
    std::string id = Device::UniqueId();
    std::erase(id, '-');
    id += ToText(ToInt(Device::Platform()));
    const bool hasUpper = std::ranges::any_of(id, [](char c) { return c >= 'A' && c <= 'Z'; });
    // A short id gives its last character instead of reading past the end; the platform's number
    // keeps it from being empty.
    const auto code = [&](std::size_t place) {
        return int{static_cast<unsigned char>(id[std::min(place, id.size() - 1)])};
    };
    // For "abc7" the sum is 97 + 99 + 55 = 251, in hex fb, and the result "babc7f": the last digit
    // goes in front, the one before it behind. Of a sum above 255 the first of the three digits is
    // left out.
    const std::string sum = fmt::format("{:02x}", code(0) + code(2) + code(id.size() - 1));
    const std::string check = hasUpper ? ToUpper(sum) : sum;
    return check.back() + id + check[check.size() - 2];
}
