#pragma once

#include "engine/base/Log.h"
#include "ui/UIBase.h"

// The arena: the player's rank and the list of opponents.
class UIPvP : public UIBase {
public:
    void Show(const UIOptions& /*options*/) override { NOT_BUILT(); }

    // Shows the opponents as they are now.
    void UpdatePvPList() { NOT_BUILT(); }
};
