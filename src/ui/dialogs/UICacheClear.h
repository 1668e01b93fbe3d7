#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"

// Lets a developer wipe what the game keeps on the device.
class UICacheClear final : public Component {
public:
    // Deletes the saved progress and all preferences, and ends the game.
    void OnClick();
    // Only the preferences.
    void OnClickClear();
    void OnClose() { SetActive(false); }

    OPERATIONS(UICacheClear, OnClick, OnClose)
    OPTIONAL_OPERATIONS(UICacheClear, OnClickClear)
};
