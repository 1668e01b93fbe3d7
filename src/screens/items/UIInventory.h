#pragma once

#include "engine/base/Log.h"
#include "ui/UIBase.h"

// The player's items and equipment.
class UIInventory final : public UIBase {
public:
    void Show(const UIOptions& /*options*/) override { NOT_BUILT(); }
    // Lists the open tab anew.
    void RefreshTab() { NOT_BUILT(); }
};
