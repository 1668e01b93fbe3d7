#pragma once

#include "engine/base/Log.h"

// The player's mailbox.
class PostInfo {
public:
    // Asks the server for mail that was written to all players.
    void CheckCustomPost() { NOT_BUILT(); }
};
