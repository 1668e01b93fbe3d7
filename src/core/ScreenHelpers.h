#pragma once

#include "engine/input/KeyCode.h"

#include <glm/vec4.hpp>

#include <string>

// What is special about the player's device: its screen, its keys and its id.
namespace ExtensionMethod {

// What the screen shows for a key, and how many letters wide that is.
struct KeyLabel {
    int size;
    std::string label;
};
KeyLabel GetConvertKeyCode(KeyCode keyCode);

}  // namespace ExtensionMethod

namespace Utils {

// Where widgets may be: left, bottom, width and height in pixels. In battles wide screens keep some room at
// the left, for the thumb. `cacheData` takes what the last turn of the device gave.
glm::vec4 GetSafeArea(bool cacheData, bool isCombat);

std::string GetDeviceID();

}  // namespace Utils
