#pragma once

#include "engine/base/Log.h"
#include "ui/UIBase.h"

// What the player learns of a stage before he enters it.
class UIStageInfo final : public UIBase {
public:
    void Show(const UIOptions&) override { NOT_BUILT(); }
    // The player has another amount of what the stage costs.
    void RefreshCombatButton() { NOT_BUILT(); }
};
