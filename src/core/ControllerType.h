#pragma once

#include "engine/base/Enum.h"

// What the player steers with.
ENUM(ControllerType, Keyboard = 0, Mouse = 1, MouseNav = 2, KeyboardMouse = 3, XBoxPad = 4, Mobile = 5)
