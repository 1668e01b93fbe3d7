#pragma once

#include "core/input/InputManager.h"

#include <utility>

// Keeps the game's own keys quiet, the back key too, for as long as a screen with keys of its own is open.
class InputHold {
public:
    InputHold() = default;
    InputHold(const InputHold&) = delete;
    InputHold& operator=(const InputHold&) = delete;
    ~InputHold() { Release(); }

    void Take() {
        if (!std::exchange(_isHeld, true)) Enable(false);
    }
    void Release() {
        if (std::exchange(_isHeld, false)) Enable(true);
    }

private:
    static void Enable(bool on) {
        if (InputManager::IsInstance()) InputManager::Instance()->SetEnableInput(on);
    }

    bool _isHeld = false;
};
