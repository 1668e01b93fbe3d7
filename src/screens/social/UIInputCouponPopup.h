#pragma once

#include "engine/base/Log.h"
#include "engine/object/Component.h"

// Takes the code of a coupon, on the options screen.
class UIInputCouponPopup final : public Component {
public:
    void Show() { NOT_BUILT(); }
    void Close() { SetActive(false); }
};
