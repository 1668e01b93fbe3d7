#pragma once

#include "engine/base/Log.h"
#include "ui/UIBase.h"

// The player's own clan.
class UIClanInfo final : public UIBase {
public:
    void Show(const UIOptions& /*options*/) override { NOT_BUILT(); }
    // Reads the player's rank anew, and shows the buttons that it allows.
    void UpdateUserClanInfo() { NOT_BUILT(); }
    void SetMemberGradeUI() { NOT_BUILT(); }
};
