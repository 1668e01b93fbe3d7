#pragma once

#include "core/Singleton.h"

// Turns keys, pads and touches into what the player wants to do.
class InputManager : public Singleton<InputManager> {
public:
    void SetEnableInput(bool enable);
    // Input is free again, however often it was taken.
    void InitEnableCount();
    void SetIsCombat(bool isCombat);
};
