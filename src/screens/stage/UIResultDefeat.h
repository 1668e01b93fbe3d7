#pragma once

#include "engine/base/Log.h"
#include "ui/UIBase.h"

// What can be done after a lost stage.
class UIResultDefeat final : public UIBase {
public:
    void Show(const UIOptions& /*options*/) override { NOT_BUILT(); }
};
