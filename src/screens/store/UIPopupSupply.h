#pragma once

#include "engine/base/Log.h"
#include "ui/UIBase.h"

// The supplies that have piled up.
class UIPopupSupply final : public UIBase {
public:
    void Show(const UIOptions& /*options*/) override { NOT_BUILT(); }
    // Shows them anew.
    void SetSupplyItemsUI() { NOT_BUILT(); }
};
