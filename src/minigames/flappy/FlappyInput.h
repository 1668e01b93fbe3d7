#pragma once

#include "engine/base/Enum.h"

// What the player of the flight game presses.
ENUM(FlappyInputEvent, Jump = 0)
