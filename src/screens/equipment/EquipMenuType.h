#pragma once

#include "engine/base/Enum.h"

// What can be done with a piece on its own screen.
ENUM(EquipMenuType, Reinforce = 0, Awaken = 1, Engrave = 2, Info = 99, Rebalance = 100)
// The kinds of results that `UIEquipReinforceResultUI` shows.
ENUM(EquipUIType, Reinforce, Awaken, Rebalance, Engrave)
