#pragma once

#include "engine/base/Log.h"
#include "ui/UIBase.h"

// The player's items and equipment.
class UIInventory final : public UIBase {
public:
    void Show(const UIOptions& /*options*/) override { NOT_BUILT(); }
    // Lists the open tab anew.
    void RefreshTab() { NOT_BUILT(); }
    // The place of an entry in the open list, by its own id or that of its row; -1 when it isn't there.
    int GetSelectDataIndex(const std::string& /*uid*/, bool /*isUid*/) {
        NOT_BUILT();
        return -1;
    }
    // Picks an entry to be taken apart, or takes it out of the selection.
    void SelectDecompositionItems(const std::string& /*tid*/, int /*index*/, bool /*isBatches*/) {
        NOT_BUILT();
    }
};
