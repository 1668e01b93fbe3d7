#pragma once

#include "engine/base/Enum.h"

// How a battle has ended. The server is told the name.
ENUM(ResultType, Defeat, Victory, GiveUp, Sweep, TimeOut)
