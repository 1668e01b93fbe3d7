#pragma once

#include "engine/base/Enum.h"

// How a team fights: all on the field, one with the others called in for a strike, or one at a time.
ENUM(PlayType, Squad, Striker, Swarp)
