#pragma once

#include <utility>

// Runs a callback if there is one. It runs a copy, so the callback may take itself out or put another in its
// place.
template <class Callback, class... Args>
void Call(Callback callback, Args&&... args) {
    if (callback) callback(std::forward<Args>(args)...);
}
