#pragma once

#include "engine/base/Fields.h"
#include "engine/object/Component.h"
#include "net/RestRequest.h"

class InputField;

// Takes the code of a coupon, whose reward comes by mail. It stays open for another code.
class UIInputCouponPopup final : public Component {
public:
    void Show();
    void Close() { SetActive(false); }

    void OnClickUseCoupon();
    void OnclickClose() { Close(); }

    FIELDS(UIInputCouponPopup, _couponcodeInput)
    OPERATIONS(UIInputCouponPopup, OnClickUseCoupon, OnclickClose)

private:
    // Says why a code gives nothing, by the numbers of the server.
    static void ShowAlert(std::int64_t code);

    Ref<InputField> _couponcodeInput;
    RestRequest _request;
};
