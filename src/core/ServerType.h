#pragma once

#include "engine/base/Enum.h"

// The game-server environments, as the preference "serverType" stores them.
ENUM(ServerType, Local = 0, Test = 1, QA = 2, Live = 3, ForceLocal = 4, Morvek = 5, KQ = 6, TempLive = 7,
     External = 8)

// Whether real players are there.
constexpr bool IsLive(ServerType type) {
    return type == ServerType::Live || type == ServerType::TempLive || type == ServerType::External;
}

// How an account signs in.
ENUM(LoginType, GOOGLE = 0, FACEBOOK = 1, APPLE = 2, GUEST = 3, ADMIN = 4, EMAIL = 5, Cheat = 6)
