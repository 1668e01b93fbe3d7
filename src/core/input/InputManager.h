#pragma once

#include "core/Singleton.h"

// Turns keys, pads and touches into what the player wants to do.
class InputManager : public Singleton<InputManager> {
public:
    void SetEnableInput(bool enable);
};
