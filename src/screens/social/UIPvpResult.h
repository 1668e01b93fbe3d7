#pragma once

#include "engine/base/Log.h"
#include "ui/UIBase.h"

// How a battle of the arena has ended. Options: Data (a PvPResultInfo), Action (runs back in the lobby).
class UIPvpResult final : public UIBase {
public:
    void Show(const UIOptions& /*options*/) override { NOT_BUILT(); }
};
