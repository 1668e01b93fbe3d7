#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"
#include "ui/UIManager.h"

// Takes the code of a coupon, on the options screen.
class UIInputCouponPopup final : public Component {
public:
    void Show() {
        NOT_BUILT();
        UIManager::Instance()->ShowToastNotImplement();
    }
    void Close() { SetActive(false); }
};
