#pragma once

#include "engine/base/Log.h"

#include <functional>

// The player's attempt at the raid on the great boss.
class TotalInfo {
public:
    // Whether the time of the running attempt is over.
    bool IsExpired() const {
        NOT_BUILT();
        return false;
    }
    void GiveUp(const std::function<void()>& ended) {
        NOT_BUILT();
        if (ended) ended();
    }
};
