#pragma once

#include "engine/base/Log.h"
#include "ui/UIBase.h"

// The stores, tab by tab.
class UIStore final : public UIBase {
public:
    void Show(const UIOptions& /*options*/) override { NOT_BUILT(); }
    // Lists the goods of the selected store anew and restarts its countdown.
    void RefreshSelectedStore() { NOT_BUILT(); }
};
