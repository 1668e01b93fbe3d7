#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

// The lobby's button for the offers that are open.
class HotdealButton final : public Component {
public:
    void Show() { NOT_BUILT(); }
};

// Shows the newest offer that the player has not seen.
class HotdealPopupChecker {
public:
    static Routine Check() {
        NOT_BUILT();
        co_return;
    }
};

// The lobby's button for the supplies that have piled up.
class UISuppliesButtonObj final : public Component {
public:
    void Init() { NOT_BUILT(); }
};
