#pragma once

#include "engine/base/Log.h"
#include "ui/UIBase.h"

// What a won stage has brought.
class UIResult final : public UIBase {
public:
    void Show(const UIOptions& /*options*/) override { NOT_BUILT(); }
};
